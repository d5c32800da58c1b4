import { requireSingleShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import { findInPagedList } from '@/api/pagedLists'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { getCTerminalSunCode } from '@/areas/shell/api/app'
import type { Code } from '@/common/codes'
import type { IssuedCoupon } from '../records/coupon'
import type { CouponPayload, NamedGoods } from '../records/couponDraft'

/** Fetches the coupons of the current shop. `enabled` 0: void coupons, 1: valid coupons. */
export const getPage = (
  params: Page & { descs: 'create_time'; enabled: 0 | 1 },
): Promise<ReplyEnvelope<PagedReply<IssuedCoupon>>> =>
  restRequest({ url: '/mall/coupon/new/page', params, shop: requireSingleShopId })

export const getCouponDetail = (id: string): Promise<IssuedCoupon | null> =>
  findInPagedList(id, (page) =>
    restRequest<PagedReply<IssuedCoupon> | null>({ url: '/mall/coupon/new/page', params: { id, ...page } }),
  )

/** Number of a shop's coupons by status. 0: void, 1: valid. */
interface CouponCount {
  status: Code
  count: Code
}

export const listCount = (shopId: string): Promise<ReplyEnvelope<CouponCount[] | null>> =>
  restRequest({ url: '/mall/coupon/new/stat', params: { belongId: shopId } })

export const enableCoupon = (data: { id: string; enabled: 0 }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/coupon/new/enableOrDisable', method: 'POST', data })

export const addCoupon = (data: CouponPayload): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/coupon/new/add', method: 'POST', data })

export const editCoupon = (data: CouponPayload): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/coupon/new/edit', method: 'POST', data })

/** Fetches the goods for which a coupon is valid. */
export const couponSpu = (
  params: { couponId: string } & Page,
): Promise<ReplyEnvelope<PagedReply<NamedGoods> | null>> =>
  restRequest({ url: '/mall/coupon/new/spu/page', params })

/** Fetches the mini programs (small apps inside a messenger) in which customers use the shop. */
export const getwxapp = (): Promise<ReplyEnvelope<{ id: string }[] | null>> =>
  restRequest({ url: '/weixin/wxapp/listBak', params: { appType: '1' } })

/** Fetches the QR code with which customers open the coupon in the mini program. */
export const getwxcode = (appId: string, couponId: string): Promise<ReplyEnvelope<string | null>> =>
  getCTerminalSunCode({ appId, scene: couponId, page: 'shopPackage/pages/coupon/coupon-list/index' })
