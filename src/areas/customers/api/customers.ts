import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Coupon } from '@/api/coupons'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import type { QueryValues } from '@/common/query'
import { config } from '@/config'
import type {
  Customer,
  CustomerCategory,
  CustomerChanges,
  CustomerAssetsAndPurchases,
  ListedCustomer,
} from '../records/customer'

/** The tabs of the customer lists. */
export const getUserType = (): Promise<ReplyEnvelope<CustomerCategory[] | null>> =>
  restRequest({ url: '/mall/userinfo/category' })

export const getUserinfoCategory = getUserType

/** Takes a ready query, which begins with "?". */
export const getPage = ({
  category,
  querySearch,
}: {
  category: Code
  querySearch: string
}): Promise<ReplyEnvelope<PagedReply<ListedCustomer> | null>> =>
  restRequest({
    url: path`/mall/userinfo/list/byCategory/${category}`,
    params: querySearch,
  })

/** The searchable list; its many filters are the page's. */
export const getPageNew = (
  params: Page & QueryValues,
): Promise<ReplyEnvelope<PagedReply<ListedCustomer> | null>> =>
  restRequest({ url: '/mall/users/search/my', params })

/** All who have registered with the tenant's mall, by a part of their name. */
export const getMallUsers = (
  params: Page & { descs: 'create_time'; nickName?: string },
): Promise<ReplyEnvelope<PagedReply<Customer> | null>> =>
  restRequest({ url: config.endpoints.mallUsers, params })

export const getUserInfo = (id: string): Promise<ReplyEnvelope<Customer | null>> =>
  restRequest({ url: path`/mall/userinfo/byId/${id}` })

export const getUserProfile = (params: {
  id: string
}): Promise<ReplyEnvelope<CustomerAssetsAndPurchases | null>> =>
  restRequest({ url: '/mall/user/profile', params })

export const updateUserInfo = (data: CustomerChanges) =>
  restRequest({ url: '/mall/userinfo', method: 'PUT', data })

/** A coupon that a customer has taken or was given. */
export interface HeldCoupon {
  id: string
  /** 0 is to be used, 1 used, anything else expired. */
  status: Code
  expireTime?: string | null
  couponInfoNewVo?: Pick<Coupon, 'name' | 'belongFlag' | 'suitType'> | null
}

/** Takes a ready query, which begins with "?". */
export const getCouponRecord = (params: string): Promise<ReplyEnvelope<PagedReply<HeldCoupon> | null>> =>
  restRequest({ url: '/mall/coupon/new/page/user', params })

/** A card option with money on it, which can take the place of a customer's card. */
interface StoredValueCardOption {
  id: string
  name?: string
  shopId: string
  shopName?: string
}

export const getBCardList = (
  params: Page & { cardType: 1 },
): Promise<ReplyEnvelope<PagedReply<StoredValueCardOption> | null>> =>
  restRequest({
    url: '/mall/rechargecard/page',
    params,
    shop: shownShopId,
  })

/** Gives a customer a card of the option `cardId` in the place of the one that he holds of `oldCardId`. */
export const openCard = (data: { cardId: string; shopId: string; userId: string; oldCardId: string }) =>
  restRequest({ url: '/mall/rechargecard/user', method: 'POST', data })
