import { guestRequest } from '@/api/clients/guest'
import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { config } from '@/config'
import type { toCompanyPayload } from '../records/company'
import type { CompanyShopApplication } from '../records/companyShopApplication'
import type { PersonalShopApplication } from '../records/personalShopApplication'

export { shopList as getShopLevel } from '@/api/shopInfo'

/**
 * Sends an application. After a lost response, the applicant can send it again without a question, because he has no account yet and
 * can't check whether the first one has arrived.
 */
const submitApplication = <Data>(url: string, data: object) =>
  guestRequest<ReplyEnvelope<Data>>({ url, method: 'POST', data, loadingText: '提交中...' })

/** Adds a company. Its `id` is needed to apply for the company's shop. */
export const postEnterprise = (
  data: ReturnType<typeof toCompanyPayload>,
): Promise<ReplyEnvelope<{ id: string } | null>> =>
  submitApplication<{ id: string } | null>('/mall/enterprise', data)

export const postShopapply = (data: CompanyShopApplication): Promise<ReplyEnvelope<unknown>> =>
  submitApplication('/mall/shopapply', data)

export const postShopInofAddShop = (data: PersonalShopApplication): Promise<ReplyEnvelope<unknown>> =>
  submitApplication('/mall/shopinfo/inside/addShop', data)

/** Loads the top-level goods categories. */
export const getGoodsCategory = (
  params: { tenantId: string } = { tenantId: config.tenant_id },
): Promise<ReplyEnvelope<{ id: string; name: string }[]>> =>
  restRequest({ url: '/mall/goodscategory/tree/open', params })
