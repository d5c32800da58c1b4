import { currentShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { GoodsKind, GoodsSpu } from '@/areas/goods/records/goodsSpu'
import type { DailyCoupon, DailyFigures } from '@/areas/marketing/records/dailyCoupon'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'

/**
 * A shop's settings lie in blocks, each an object that is stored whole: who saves one sends the fields that he doesn't know,
 * too. A shop that has never saved a block has none.
 */
export type SettingIdent = 'base' | 'takeOut' | 'delivery' | 'operating' | 'orderSet'

export const getShopSetting = <Block extends object>(data: { shopId: string; ident: SettingIdent }) =>
  restRequest<Block | null>({ url: '/tvxmall/foodshopset/getSetByShopIdAndType', data })

/** In the block `base`, `status` 1 says that the shop is open. */
export const getSetByShopIdAndType = (data: { ident: 'base'; shopId: string }) =>
  getShopSetting<{ status?: Code }>(data)

/** `data` is the whole block as JSON. */
export const saveOrUpdate = (data: { shopId: string; ident: SettingIdent; data: string }) =>
  restRequest({ url: '/tvxmall/foodshopset/saveOrUpdate', method: 'POST', data })

/** Opens the shop with 1 and closes it with 0. */
export const updateBusinessStatus = (data: { shopId: string; status: 0 | 1 }) =>
  restRequest({ url: '/mall/foodshopset/updateBusinessStatus', writes: true, data })

/** What can be added to a shop's dishes. */
export const getMaterial = (shopId?: string) =>
  restRequest<PagedReply<{ id: string; name: string }>>({
    url: '/tvxmall/food/material/page',
    params: { current: 1, size: 9999 },
    shop: () => shopId,
  })

/** Creates a dish, and with "put" changes it. */
export const tvxGoodsspu = (data: Partial<GoodsSpu>, method: 'post' | 'put' = 'post') =>
  restRequest({ url: '/tvxmall/food/goodsspu', method: method.toUpperCase(), data })

/** The dishes of a shop. */
export const getFoodGoodsspu = (
  params: Page & {
    descs?: string
    shopId?: string
    shelf?: 0 | 1
    verifyStatus?: 0 | 1
    goodsType?: GoodsKind
    subGoodsType?: 1
    name?: string
    goodsSpuShopCategoryId?: string
  },
) => restRequest<PagedReply<GoodsSpu>>({ url: '/tvxmall/food/goodsspu/page', params })

/** The platform's daily coupons; with a `shopId` those that the shop takes part in. */
export const getCouponDivine = (
  params: Page & { shopId?: string },
): Promise<ReplyEnvelope<PagedReply<DailyCoupon> | null>> =>
  restRequest({ url: '/mall/couponDivine/page', params, shop: currentShopId })

export const getCouponDivineDetail = (id: string): Promise<ReplyEnvelope<DailyCoupon | null>> =>
  restRequest({ url: path`/mall/couponDivine/${id}` })

/** Signs a shop up, with so many coupons of this amount. */
export const couponDivineBuss = (data: {
  couponDivineId: string
  assumedAmount?: Code
  count?: Code
  shopId?: string
  shopName?: string
}) => restRequest({ url: '/mall/couponDivineBuss', method: 'POST', data })

/** What a shop's orders with a daily coupon have come to, day by day. */
export const getCouponData = (
  params: Page & { shopId?: string; couponId: string },
): Promise<ReplyEnvelope<PagedReply<DailyFigures> | null>> =>
  restRequest({ url: '/mall/couponDivineBuss/getCouponData', params })
