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

/** Loads the categories that are shown as tabs of the customer lists. */
export const getUserType = (): Promise<ReplyEnvelope<CustomerCategory[] | null>> =>
  restRequest({ url: '/mall/userinfo/category' })

export const getUserinfoCategory = getUserType

/** Loads the customers of a category. `querySearch` is a query string that starts with "?". */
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

/** Loads a page of the searchable customer list. */
export const getPageNew = (
  params: Page & QueryValues,
): Promise<ReplyEnvelope<PagedReply<ListedCustomer> | null>> =>
  restRequest({ url: '/mall/users/search/my', params })

/** Searches the customers registered in the tenant's mall by a part of their name. */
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

/** A coupon that a customer owns. */
export interface HeldCoupon {
  id: string
  /** 0: unused, 1: used, other values: expired. */
  status: Code
  expireTime?: string | null
  couponInfoNewVo?: Pick<Coupon, 'name' | 'belongFlag' | 'suitType'> | null
}

/** Loads the coupons of a customer. `params` is a query string that starts with "?". */
export const getCouponRecord = (params: string): Promise<ReplyEnvelope<PagedReply<HeldCoupon> | null>> =>
  restRequest({ url: '/mall/coupon/new/page/user', params })

/** A card with a stored balance that the shop sells. Customers can get it in exchange for their current card. */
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

/**
 * Replaces a customer's card. `cardId` and `oldCardId` are the ids of the card types that the shop sells, not of the customer's
 * own cards.
 */
export const openCard = (data: { cardId: string; shopId: string; userId: string; oldCardId: string }) =>
  restRequest({ url: '/mall/rechargecard/user', method: 'POST', data })
