import { currentShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import { findListed } from '@/api/findListed'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { getCTerminalSunCode } from '@/areas/shell/api/app'
import type { Code } from '@/common/codes'
import type { IssuedCoupon } from '../records/coupon'
import type { CouponToSave, NamedGoods } from '../records/couponDraft'

export interface Coupon {
  id: string
  name: string
  /** 1 takes off an amount, 2 a share, 4 takes off freight. */
  type: number
  premiseAmount: number
  reduceAmount?: number
  /** What is left to pay, in tenths. */
  discount?: number
  /** 0 if it cannot be combined with the prices of members. */
  canUseMarketId?: number
  /** 1 the platform's, 2 a shop's own. */
  belongFlag?: Code
  /** 1 for all goods, 2 for some. */
  suitType?: Code
  /** Under which id the user has taken it, if he has; `status` 1 is used up. */
  couponUser?: { id: string; status: number }
}

/** A shop's coupons on offer as a bare list, without an envelope. */
export const getCouponinfoList = (shopId: string | undefined): Promise<Coupon[] | null> =>
  restRequest({
    url: '/mall/coupon/new/list',
    params: { publishChannelActivity: 1, enabled: 1, belongId: shopId, belongFlag: 2 },
  })

/** Gives a customer so many of each coupon. */
export const giveCoupon = (data: {
  publishCouponToSpecUserDtos: { couponId: string; count: Code }[]
  userId: string
}) => restRequest({ url: '/mall/CouponUserNew/publishCouponsToSpecUser', method: 'POST', data })

/** The current shop's coupons: with 1 those in effect, with 0 the void ones. */
export const getPage = (
  params: Page & { descs: 'create_time'; enabled: 0 | 1 },
): Promise<ReplyEnvelope<PagedReply<IssuedCoupon>>> =>
  restRequest({ url: '/mall/coupon/new/page', params, shop: currentShopId })

export const getCouponDetail = (id: string): Promise<IssuedCoupon | null> =>
  findListed(id, (page) =>
    restRequest<PagedReply<IssuedCoupon> | null>({ url: '/mall/coupon/new/page', params: { id, ...page } }),
  )

/** How many coupons of a shop are in effect (1), and how many are void. */
export const listCount = (shopId: string): Promise<ReplyEnvelope<{ status: Code; count: Code }[] | null>> =>
  restRequest({ url: '/mall/coupon/new/stat', params: { belongId: shopId } })

export const enableCoupon = (data: { id: string; enabled: 0 }) =>
  restRequest({ url: '/mall/coupon/new/enableOrDisable', method: 'POST', data })

/** What is saved comes back. */
export const addCoupon = (data: CouponToSave) =>
  restRequest({ url: '/mall/coupon/new/add', method: 'POST', data })

export const editCoupon = (data: CouponToSave) =>
  restRequest({ url: '/mall/coupon/new/edit', method: 'POST', data })

/** The goods that a coupon is for. */
export const couponSpu = (
  params: { couponId: string } & Page,
): Promise<ReplyEnvelope<PagedReply<NamedGoods> | null>> =>
  restRequest({ url: '/mall/coupon/new/spu/page', params })

/** The mini programs in which customers find the shop. */
export const getwxapp = (): Promise<ReplyEnvelope<{ id: string }[] | null>> =>
  restRequest({ url: '/weixin/wxapp/listBak', params: { appType: '1' } })

/** The code with which customers get a coupon there. */
export const getwxcode = (appId: string, couponId: string) =>
  getCTerminalSunCode({ appId, scene: couponId, page: 'shopPackage/pages/coupon/coupon-list/index' })
