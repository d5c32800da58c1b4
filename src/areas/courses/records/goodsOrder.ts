import type { Price, PricingPayload } from '@/areas/counter/api/pricing'
import { accAdd, toTwoDecimals } from '@/common/amounts'
import { is } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'

/** Goods that somebody is about to order. */
export interface GoodsLine {
  spuId: string
  skuId: string
  quantity: number
  salesPrice?: Code | null
  spuName?: string | null
  specInfo?: string | null
  picUrl?: string | null
  shopInfo: { id: string }
  /** Whether points may pay for a part. */
  pointsDeductSwitch?: Switch
  /** On the first one alone: the goods of which the shop takes something off full carts. */
  market?: { fullList?: object[] } | null
  /** The same: what all of them cost in points, where points buy them. */
  exchangePoints?: Code | null
}

/** The goods of each shop, in the order in which the shops come first. */
export function groupLinesByShop(lines: readonly GoodsLine[]): { id: string; goodsList: GoodsLine[] }[] {
  const shops = new Map<string, GoodsLine[]>()
  for (const line of lines) shops.set(line.shopInfo.id, [...(shops.get(line.shopInfo.id) ?? []), line])
  return [...shops].map(([id, goodsList]) => ({ id, goodsList }))
}

export const isAnyLinePayableWithPoints = (lines: readonly GoodsLine[]): boolean =>
  lines.some((line) => is(line.pointsDeductSwitch, 1))

interface PointOptions {
  /** Points buy the goods. */
  isExchange: boolean
  /** Points pay for what they may. */
  enablePoint: boolean
}

const fullReductionFields = ([first]: readonly GoodsLine[]) =>
  first?.market ? { shopFullReductionSpu: first.market.fullList } : {}

/** Nothing is sent to anybody, so there is no freight. */
export const toGoodsPricingPayload = (
  lines: readonly GoodsLine[],
  { isExchange, enablePoint }: PointOptions,
  user_id: string | undefined,
): PricingPayload => ({
  skuItems: lines.map(({ skuId, spuId, quantity, shopInfo }) => ({
    skuId,
    spuId,
    num: quantity,
    shopId: shopInfo.id,
    freightTemplateId: '',
  })),
  userShopCouponId: [],
  userPlatformCouponId: '',
  isIntegralOrder: isExchange,
  ...fullReductionFields(lines),
  enablePoint,
  user_id,
})

export const totalQuantity = ({ skuItems }: Pick<Price, 'skuItems'>): number =>
  (skuItems ?? []).reduce((count, { num }) => accAdd(count, num), 0)

/** All that has been taken off. */
export const totalDiscount = (price: Price): string =>
  toTwoDecimals(
    [
      price.shopDiscountAmount,
      price.platformDiscountAmount,
      price.integralDiscountAmount,
      price.platformFullDecrement,
      price.shopFullDecrement,
    ].reduce(accAdd, 0),
  )

/** Who picks the goods up, and where; and for which enterprise they are bought. */
interface BuyerFields {
  afhalenId?: string
  buyersPhone?: string
  enterpriseId?: string
}

export const toGoodsOrderPayload = (
  price: Price,
  lines: readonly GoodsLine[],
  { isExchange, enablePoint }: PointOptions,
  buying: BuyerFields,
) => ({
  orderTag: 4,
  deliveryWay: 2,
  userAddressId: null,
  skus: (price.skuItems ?? []).map((item) => ({
    spuId: item.spuId,
    skuId: item.skuId,
    shopId: item.shopId,
    salePrice: item.salePrice,
    quantity: item.num,
    paymentPointsPrice: item.paymentPointPrice,
    paymentPoints: item.paymentPoints,
    paymentCouponPrice: item.shopDiscountAmount,
    platformAmount: item.platformDiscountAmount,
    freightTemplateId: item.freightTemplateId,
    freightPrice: item.freightPrice,
    paymentPrice: item.payAmount,
    orderMaterials: item.orderMaterials,
    shopFullDecrement: item.shopFullDecrement,
    platformFullDecrement: item.platformFullDecrement,
  })),
  userShopCouponId: price.userShopCouponId,
  platformCouponId: price.userPlatformCouponId,
  platformAmount: price.platformDiscountAmount,
  userMessage: '',
  enablePoint,
  shopFullDecrement: price.shopFullDecrement,
  platformFullDecrement: price.platformFullDecrement,
  ...fullReductionFields(lines),
  ...(isExchange && { orderMarketType: '4' }),
  ...buying,
})

export type GoodsOrder = ReturnType<typeof toGoodsOrderPayload>

/** Which goods, and how many: orders of the same ones are equal. */
export const orderedGoodsKey = (
  items: readonly { skuId?: string; quantity?: Code }[] | null | undefined,
): string =>
  (items ?? [])
    .map(({ skuId, quantity }) => `${skuId}×${quantity}`)
    .sort()
    .join()
