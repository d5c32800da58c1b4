import { restRequest } from '@/api/clients/rest'
import { unwrap } from '@/api/reply'
import type { Page, PagedReply } from '@/api/reply'
import { config } from '@/config'
import type { SysUser } from '@/store/service'
import type { ShopUser } from '../records/shopuser'

/** The accounts of a shop's staff; `keyword` is a part of a name or a phone number. The type 10 is an assistant. */
export const getShopuser = (params: Page & { shopId?: string; keyword?: string; type?: 10 }) =>
  restRequest<PagedReply<ShopUser> | null>({ url: '/upms/shopuser/page', params })

/** Everybody who works in a shop. */
export const getShopuserStaff = (shopId: string) =>
  restRequest<Pick<ShopUser, 'id' | 'userId' | 'nickName' | 'username'>[] | null>({
    url: '/upms/shopuser/staff',
    params: { shopId },
  })

/** Lets the user's earnings go to the consumer account with this phone number. Code 200 is a success too. */
export const bindUser = (data: { phone: string; id: string }) =>
  restRequest({ url: '/upms/shopuser/binduser', method: 'POST', data })

/** Takes the place of the user's own record; fails when the back end refuses it. */
export const editObj = (user: SysUser, { quiet = false } = {}) =>
  unwrap(restRequest({ url: config.endpoints.editUser, method: 'PUT', data: user, quiet }))
