import { currentShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import { findInPagedList } from '@/api/pagedLists'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { getCTerminalSunCode } from '@/areas/shell/api/app'
import type { Code } from '@/common/codes'
import type { IssuedCoupon } from '../records/coupon'
import type { CouponPayload, NamedGoods } from '../records/couponDraft'

/** The current shop's coupons: with 1 those in effect, with 0 the void ones. */
export const getPage = (
  params: Page & { descs: 'create_time'; enabled: 0 | 1 },
): Promise<ReplyEnvelope<PagedReply<IssuedCoupon>>> =>
  restRequest({ url: '/mall/coupon/new/page', params, shop: currentShopId })

export const getCouponDetail = (id: string): Promise<IssuedCoupon | null> =>
  findInPagedList(id, (page) =>
    restRequest<PagedReply<IssuedCoupon> | null>({ url: '/mall/coupon/new/page', params: { id, ...page } }),
  )

/** The number of a shop's coupons that are valid (status 1) or void. */
interface CouponCount {
  status: Code
  count: Code
}

export const listCount = (shopId: string): Promise<ReplyEnvelope<CouponCount[] | null>> =>
  restRequest({ url: '/mall/coupon/new/stat', params: { belongId: shopId } })

export const enableCoupon = (data: { id: string; enabled: 0 }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/coupon/new/enableOrDisable', method: 'POST', data })

/** What is saved comes back. */
export const addCoupon = (data: CouponPayload): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/coupon/new/add', method: 'POST', data })

export const editCoupon = (data: CouponPayload): Promise<ReplyEnvelope<unknown>> =>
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
export const getwxcode = (appId: string, couponId: string): Promise<ReplyEnvelope<string | null>> =>
  getCTerminalSunCode({ appId, scene: couponId, page: 'shopPackage/pages/coupon/coupon-list/index' })
