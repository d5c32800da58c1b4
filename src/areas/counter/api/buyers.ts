import { restRequest } from '@/api/clients/rest'
import type { Coupon } from '@/api/coupons'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'

interface DefaultCustomer {
  id: string
}

/** The customer in whose name the shop sells to people that it does not know. */
export const getSysDefault = (): Promise<ReplyEnvelope<DefaultCustomer | null>> =>
  restRequest({ url: '/mall/userinfo/getSysDefault' })

export interface Buyer {
  id: string
  phone: string
  nickName: string
  /** 1 is a member of this shop, 2 of a partner shop, 3 of another one, 4 is new. */
  type: 1 | 2 | 3 | 4
  shopNames?: string[] | null
}

/** Customers by a part of their phone number. */
export const queryUserLike = (userPhone: string): Promise<ReplyEnvelope<Buyer[] | null>> =>
  restRequest({
    url: '/mall/userinfo/queryUserLike',
    params: { userPhone },
  })

/** Registers a customer; `msg` tells how it went. The back end lets only this kind of client do it. */
export const quickRegister = (params: { userPhone: string }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({
    url: '/mall/userinfo/quickRegister',
    writes: true,
    params,
    header: { 'client-type': 'H5-PC' },
  })

/** The customer's coupons that can be used for some goods. */
export const getUserCoupon = (data: {
  current: number
  size: number
  descs: string
  /** 1 asks for the platform's coupons, by its tenant, 2 for those of a shop. */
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

/** A part of a customer's name or phone number. */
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
