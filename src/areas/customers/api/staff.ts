import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import type { StaffAccount } from '../records/staffAccount'

/** The accounts of a shop's staff; `keyword` is a part of a name or a phone number. The type 10 is an assistant. */
export const getShopuser = (
  params: Page & { shopId?: string; keyword?: string; type?: 10 },
): Promise<ReplyEnvelope<PagedReply<StaffAccount> | null>> =>
  restRequest({ url: '/upms/shopuser/page', params })

/** How well somebody serves. */
interface ServiceLevel {
  type: Code
  name: string
}

/** The service levels that staff can have. */
export const getAdminLevelStaff = (): Promise<ReplyEnvelope<ServiceLevel[] | null>> =>
  restRequest({
    url: '/dis/admin/site/level/staff',
    header: { 'client-type': 'admin' },
  })

interface Role {
  id: string
  name: string
}

/** What staff may be at the back office, "admin", or in this app. The answer is the bare list. */
export const getRoleShopRoles = (
  params: Page & { clientType: 'admin' | 'tenant-app'; type: 2 },
): Promise<Role[]> => restRequest<never, Role[]>({ url: '/upms/role/shop/roles', params })

export const postShopuserStaff = (data: StaffAccount) =>
  restRequest({ url: '/upms/shopuser', method: 'POST', data })

export const putShopuserStaff = (data: StaffAccount) =>
  restRequest({ url: '/upms/shopuser', method: 'PUT', data })
