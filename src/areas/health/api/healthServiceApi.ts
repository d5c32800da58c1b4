import { requireSingleShopId, shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { CustomerDemand } from '../records/customerDemand'
import type { HealthFileDetail, HealthFile } from '../records/healthFile'
import type { InspectionReport } from '../records/inspectionReport'
import type { ServiceLog } from '../records/serviceLog'
import type { ServicePlan } from '../records/servicePlan'

const service = '/health-service'

const postRequest = (url: string, data: object | null, shop?: () => string) =>
  restRequest({ url: service + url, method: 'POST', data, shop })

/** Header for requesting the records of all shops of the tenant instead of only the current shop. */
const allShopsHeader = { shopId: '', 'shop-id': '' } as const

type RecordReply<Data> = Promise<ReplyEnvelope<Data | null>>
type PageReply<Row> = RecordReply<PagedReply<Row>>

/**
 * Requests a page of records from the health service, which expects `page` and `limit` instead of `current` and `size`. The
 * header selects the shop whose records are returned.
 */
const postPageRequest = <Row>(
  url: string,
  { current: page, size: limit, ...query }: Partial<Page>,
  header?: typeof allShopsHeader,
): PageReply<Row> =>
  restRequest({
    url: service + url,
    method: 'POST',
    writes: false,
    data: { page, limit, ...query },
    header,
    shop: header ? undefined : shownShopId,
  })

/** Limits the requested records to a customer or a health file. */
interface FileFilter {
  userId?: string | null
  fileId?: string | null
}

export const getCustomerDetail = (id: string): RecordReply<HealthFileDetail> =>
  restRequest({
    url: path`/health-service/customerFile/detail/${id}`,
  })

/** Loads the health file that belongs to a consumer account. */
export const getCustomerFileDetail = (userId: string): RecordReply<HealthFileDetail> =>
  restRequest({
    url: path`/health-service/customerFile/self/${userId}`,
  })

export const getCustomerFileModifyFile = (data: HealthFile): Promise<ReplyEnvelope<unknown>> =>
  postRequest('/customerFile/modifyFile', data)

/** Loads the health files of all customers or of one customer, including files that other users manage. */
export const getCustomerPage = (
  query: Partial<Page> & { realNameLike?: string; userId?: string },
): PageReply<HealthFileDetail> => postPageRequest('/customerFile/page', query)

export const getInspectionReportDetail = (id: string): RecordReply<InspectionReport> =>
  restRequest({
    url: path`/health-service/inspectionReport/detail/${id}`,
  })

export const getInspectionReportPage = (
  query: Page & FileFilter & { fillDiagnosticLabels: true; fillSuggestGoods?: true; reportType: string },
): PageReply<InspectionReport> => postPageRequest('/inspectionReport/page', query, allShopsHeader)

export const postCustomerDemandCreate = (data: Omit<CustomerDemand, 'id'>): Promise<ReplyEnvelope<unknown>> =>
  postRequest('/customerDemand/create', data)

export const postCustomerDemandPage = (
  query: Page & FileFilter & { shopId?: string; state?: number },
  { ofEveryShop = false } = {},
): PageReply<CustomerDemand> =>
  postPageRequest('/customerDemand/page', query, ofEveryShop ? allShopsHeader : undefined)

export const putCustomerDemandModify = (data: CustomerDemand): Promise<ReplyEnvelope<unknown>> =>
  postRequest('/customerDemand/modify', data)

export const postServiceLogCreate = (data: Omit<ServiceLog, 'id'>): Promise<ReplyEnvelope<unknown>> =>
  postRequest('/serviceLog/create', data)

export const postServiceLogPage = (query: Page & FileFilter): PageReply<ServiceLog> =>
  postPageRequest('/serviceLog/page', query)

type NewOrStoredPlan = Omit<ServicePlan, 'id'> & { id?: string }

/** Saves a service plan. Without an `id`, a new plan is created. */
export const postServicePlanCreate = (data: NewOrStoredPlan): Promise<ReplyEnvelope<unknown>> =>
  postRequest('/servicePlan/save', data, data.id ? undefined : requireSingleShopId)

export const postServicePlanDetail = (id: string): RecordReply<ServicePlan> =>
  restRequest({ url: path`/health-service/servicePlan/detail/${id}` })

export const postServicePlanPage = (query: Page & FileFilter & { state: number }): PageReply<ServicePlan> =>
  postPageRequest('/servicePlan/page', query, allShopsHeader)
