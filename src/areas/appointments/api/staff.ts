import { request } from '@/api/layers'
import type { Page } from '@/api/reply'
import type { Code } from '@/common/codes'
import type { ShopUser } from '@/areas/customers/records/shopuser'

/** How well somebody serves. */
export interface ServiceLevel {
  type: Code
  name: string
}

/** The service levels that staff can have. */
export const getAdminLevelStaff = () =>
  request<ServiceLevel[] | null>({
    url: '/dis/admin/site/level/staff',
    header: { 'client-type': 'admin' },
  })

export interface Role {
  id: string
  name: string
}

/** What staff may be at the back office, "admin", or in this app. The answer is the bare list. */
export const getRoleShopRoles = (params: Page & { clientType: 'admin' | 'tenant-app'; type: 2 }) =>
  request<never, Role[]>({ url: '/upms/role/shop/roles', params })

export const postShopuserStaff = (data: ShopUser) =>
  request({ url: '/upms/shopuser', method: 'POST', data, showLoading: true })

export const putShopuserStaff = (data: ShopUser) =>
  request({ url: '/upms/shopuser', method: 'PUT', data, showLoading: true })
