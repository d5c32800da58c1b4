import type { Price, PricingPayload } from '@/areas/counter/api/pricing'
import { accAdd, toTwoDecimals } from '@/common/amounts'
import { is } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'

/** Goods that the user is about to order. */
export interface GoodsLine {
  spuId: string
  skuId: string
  quantity: number
  salesPrice?: Code | null
  spuName?: string | null
  specInfo?: string | null
  picUrl?: string | null
  shopInfo: { id: string }
  /** Whether a part of the price can be paid with points. */
  pointsDeductSwitch?: Switch
  /**
   * `fullList` contains goods that become cheaper if the order exceeds a certain total. The list applies to the whole order, but
   * only the first goods contain it.
   */
  market?: { fullList?: object[] } | null
  /** Price of the whole order in points, if it is paid with points. Only the first item of an order has this field. */
  exchangePoints?: Code | null
}

/** Groups the goods by shop, in the order in which the shops first appear. */
export function groupLinesByShop(lines: readonly GoodsLine[]): { id: string; goodsList: GoodsLine[] }[] {
  const shops = new Map<string, GoodsLine[]>()
  for (const line of lines) shops.set(line.shopInfo.id, [...(shops.get(line.shopInfo.id) ?? []), line])
  return [...shops].map(([id, goodsList]) => ({ id, goodsList }))
}

export const isAnyLinePayableWithPoints = (lines: readonly GoodsLine[]): boolean =>
  lines.some((line) => is(line.pointsDeductSwitch, 1))

interface PointOptions {
  /** Whether the goods are bought with points. */
  isExchange: boolean
  /** Whether points are used to pay for a part of the price. */
  enablePoint: boolean
}

const fullReductionFields = ([first]: readonly GoodsLine[]) =>
  first?.market ? { shopFullReductionSpu: first.market.fullList } : {}

/** Builds the request for the price of an order. The goods are picked up, so there is no freight. */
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

/** Returns the sum of all discounts. */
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

/**
 * Additional data of an order. `afhalenId` is the pick-up point, `enterpriseId` the enterprise for which the goods are bought.
 */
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

/** Returns a key for comparing orders. Orders with the same goods and quantities have the same key. */
export const orderedGoodsKey = (
  items: readonly { skuId?: string; quantity?: Code }[] | null | undefined,
): string =>
  (items ?? [])
    .map(({ skuId, quantity }) => `${skuId}×${quantity}`)
    .sort()
    .join()
