import { restRequest } from '@/api/clients/rest'
import type { Coupon } from '@/api/coupons'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'

interface DefaultCustomer {
  id: string
}

/** Returns the placeholder customer that is used for sales to non-members. */
export const getSysDefault = (): Promise<ReplyEnvelope<DefaultCustomer | null>> =>
  restRequest({ url: '/mall/userinfo/getSysDefault' })

export interface Buyer {
  id: string
  phone: string
  nickName: string
  /** 1: member of this shop, 2: of a joint shop, 3: of another shop, 4: new customer */
  type: 1 | 2 | 3 | 4
  shopNames?: string[] | null
}

/** Finds customers by a part of their phone number. */
export const queryUserLike = (userPhone: string): Promise<ReplyEnvelope<Buyer[] | null>> =>
  restRequest({
    url: '/mall/userinfo/queryUserLike',
    params: { userPhone },
  })

/**
 * Registers a customer. In the response, `msg` is a message for the user. The back end only accepts this request with the
 * `client-type` "H5-PC".
 */
export const quickRegister = (params: { userPhone: string }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({
    url: '/mall/userinfo/quickRegister',
    writes: true,
    params,
    header: { 'client-type': 'H5-PC' },
  })

/** Returns the customer's coupons that can be used for the given goods. */
export const getUserCoupon = (data: {
  current: number
  size: number
  descs: string
  /** 1: platform coupons (`belongId` is the tenant's id), 2: shop coupons (`belongId` is the shop's id) */
  belongFlag: 1 | 2
  belongId: string
  userId: string
  spus: { spuId: string; marketId?: string }[]
}): Promise<ReplyEnvelope<PagedReply<Coupon & { couponUser: { id: string } }>>> =>
  restRequest({
    url: '/mall/coupon/new/beforeorder/list',
    method: 'POST',
    writes: false,
    data,
  })

/** Search filter. `nickName` is a part of the customer's name or phone number. */
interface NameOrPhoneSearch {
  nickName: string
}

interface FoundCustomer {
  id: string
  nickName: string
  phone?: string | null
}

export const getUserList = (
  params: Page & NameOrPhoneSearch,
): Promise<ReplyEnvelope<PagedReply<FoundCustomer>>> =>
  restRequest({
    url: '/mall/userinfo/includeIdAndName/page',
    params,
  })
