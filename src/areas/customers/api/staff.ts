import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import type { StaffAccount } from '../records/staffAccount'

/** Loads the accounts of a shop's staff. `keyword` is a part of a name or phone number. With `type` 10, only loads assistants. */
export const getShopuser = (
  params: Page & { shopId?: string; keyword?: string; type?: 10 },
): Promise<ReplyEnvelope<PagedReply<StaffAccount> | null>> =>
  restRequest({ url: '/upms/shopuser/page', params })

/** Skill level of service staff. */
interface ServiceLevel {
  type: Code
  name: string
}

/** Loads the skill levels that service staff can have. */
export const getAdminLevelStaff = (): Promise<ReplyEnvelope<ServiceLevel[] | null>> =>
  restRequest({
    url: '/dis/admin/site/level/staff',
    header: { 'client-type': 'admin' },
  })

interface Role {
  id: string
  name: string
}

/**
 * Loads the roles that staff can have in the back office ("admin") or in this app ("tenant-app"). The response is a plain list,
 * not an object with `code` and `data`.
 */
export const getRoleShopRoles = (
  params: Page & { clientType: 'admin' | 'tenant-app'; type: 2 },
): Promise<Role[]> => restRequest<never, Role[]>({ url: '/upms/role/shop/roles', params })

export const postShopuserStaff = (data: StaffAccount) =>
  restRequest({ url: '/upms/shopuser', method: 'POST', data })

export const putShopuserStaff = (data: StaffAccount) =>
  restRequest({ url: '/upms/shopuser', method: 'PUT', data })
