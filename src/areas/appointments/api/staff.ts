import { restRequest } from '@/api/clients/rest'
import type { Page } from '@/api/reply'
import type { ShopUser } from '@/areas/customers/records/shopuser'
import type { Code } from '@/common/codes'

export { getServiceListList as getServiceList } from '@/areas/goods/api/goods'

/** What a shop can make bookable. */
export interface Bookable {
  id: string
  name: string
}

/** The staff whom customers cannot book yet. */
export const getShopuserStaff = (params: { shopId: string }) =>
  restRequest<(Bookable & { phone?: string })[] | null>({ url: '/upms/shopuser/staff/noAppoint', params })

/** A device service: it has another spelling for the shop. */
export const getDevicesList = (params: Page & { shopID: string }) =>
  restRequest<Bookable[] | null>({ url: '/iot/devices/list', params })

/** How well somebody serves. */
interface ServiceLevel {
  type: Code
  name: string
}

/** The service levels that staff can have. */
export const getAdminLevelStaff = () =>
  restRequest<ServiceLevel[] | null>({
    url: '/dis/admin/site/level/staff',
    header: { 'client-type': 'admin' },
  })

interface Role {
  id: string
  name: string
}

/** What staff may be at the back office, "admin", or in this app. The answer is the bare list. */
export const getRoleShopRoles = (params: Page & { clientType: 'admin' | 'tenant-app'; type: 2 }) =>
  restRequest<never, Role[]>({ url: '/upms/role/shop/roles', params })

export const postShopuserStaff = (data: ShopUser) =>
  restRequest({ url: '/upms/shopuser', method: 'POST', data })

export const putShopuserStaff = (data: ShopUser) =>
  restRequest({ url: '/upms/shopuser', method: 'PUT', data })
