import { refuse } from '../../framework/refusal.ts'
import { roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { type Goods, skuSpecText } from '../goods/goods.ts'
import { isCouponUsableToday, couponReduction, isCouponForGoods } from '../marketing/coupons.ts'
import { findCartReductions } from '../marketing/promotions.ts'
import { usableCards } from './cardServices.ts'

export interface Cart {
  skuItems: {
    spuId: string
    skuId: string
    num: number
    /**
     * Id of the card or member level that gives the customer a discount. The local back end only checks whether this id is set,
     * and always uses the customer's best discount.
     */
    marketId?: string
  }[]
  userId?: string | null
  /** Ids of the customer's shop coupons that are used for the cart. */
  userShopCouponId?: string[]
  userPlatformCouponId?: string
  enablePoint?: boolean
}

const sumMoney = (amounts: number[]) => roundMoney(amounts.reduce((sum, amount) => sum + amount, 0))

/** Splits `total` in proportion to the amounts. The sum of the parts is exactly `total`. */
export function splitProportionally(total: number, amounts: number[]): number[] {
  const upTo = (count: number) =>
    roundMoney((total * sumMoney(amounts.slice(0, count))) / (sumMoney(amounts) || 1))
  return amounts.map((_, place) => roundMoney(upTo(place + 1) - upTo(place)))
}

/** Returns the discounts that a customer has in a shop through cards and the member level. */
function customerDiscounts(store: Store, userId: string | null | undefined, shopId: string) {
  const levelId = store.customers.rows.find(({ id }) => id === userId)?.userLevelId
  const level = store.levels.rows.find((one) => one.id === levelId && one.shopId === shopId)
  const levelRights = level?.ris.filter(({ risType }) => risType === 4).flatMap(({ rights }) => rights)
  return [
    ...usableCards(store, userId, shopId).map(({ id, discountRights }) => ({ id, rights: discountRights })),
    ...(level ? [{ id: level.id, rights: levelRights ?? [] }] : []),
  ]
}
type Discounts = ReturnType<typeof customerDiscounts>[number]

/** Returns the price of a product after the discount of one card or member level. */
function discountedPrice(discounts: Discounts | undefined, spuId: string, salesPrice: string): number {
  const right = discounts?.rights.find(({ rightId }) => Number(rightId) === -1 || rightId === spuId)
  return roundMoney((Number(salesPrice) * Number(right?.discount ?? 10)) / 10)
}

/** Returns the SKUs of a product, each with the lowest price that the customer can get. */
export function skusWithBestPrice(
  { id: spuId, shopId, skus }: Goods,
  userId: string | undefined,
  store: Store,
) {
  const discounts = customerDiscounts(store, userId, shopId)
  return skus.map((sku) => {
    const salesPrice = Number(sku.salesPrice)
    const [best] = discounts
      .map((one) => ({ marketId: one.id, marketPrice: discountedPrice(one, spuId, sku.salesPrice) }))
      .filter(({ marketPrice }) => marketPrice < salesPrice)
      .sort((one, other) => one.marketPrice - other.marketPrice)
    return {
      spuId,
      skuId: sku.id,
      skuName: skuSpecText(sku),
      stock: Number(sku.stock),
      salesPrice,
      ...best,
    }
  })
}

/** Calculates the price of a cart without delivery costs. Promotions are subtracted first, then coupons, then points. */
export function calculateCartPrice(cart: Cart, store: Store) {
  const { coupons, couponUsers, customers, goods } = store
  const lines = cart.skuItems.map(({ spuId, skuId, num, marketId }) => {
    const { shopId, skus } = goods.get(spuId)
    const sku = skus.find((one) => one.id === skuId) ?? refuse('商品规格不存在')
    if (!(num > 0)) refuse('请输入正确的数量')
    const discounts = marketId ? customerDiscounts(store, cart.userId, shopId) : []
    const salePrice = Math.min(
      ...[undefined, ...discounts].map((one) => discountedPrice(one, spuId, sku.salesPrice)),
    )
    return {
      spuId,
      skuId,
      shopId,
      num,
      salePrice,
      freightTemplateId: '',
      freightPrice: 0,
      paymentPoints: 0,
      paymentPointPrice: 0,
      shopFullDecrement: 0,
      platformFullDecrement: 0,
      orderMaterials: [],
      shopDiscountAmount: 0,
      platformDiscountAmount: 0,
      payAmount: roundMoney(salePrice * num),
    }
  })

  type Line = (typeof lines)[number]
  type Discount = 'shopFullDecrement' | 'shopDiscountAmount' | 'platformDiscountAmount'
  function distributeDiscount(off: number, some: Line[], discount: Discount): void {
    const amounts = some.map((line) => line.payAmount)
    splitProportionally(Math.min(off, sumMoney(amounts)), amounts).forEach((part, place) => {
      const line = some[place]!
      line[discount] = roundMoney(line[discount] + part)
      line.payAmount = roundMoney(line.payAmount - part)
    })
  }

  const reductions = findCartReductions(store, lines)
  for (const { off, lines: reduced } of reductions) distributeDiscount(off, reduced, 'shopFullDecrement')
  const takesCoupons = (line: Line) =>
    reductions.every(({ activity, lines: reduced }) => activity.useRule?.coupon || !reduced.includes(line))

  /** Subtracts a coupon from the prices of the cart. Returns whether the coupon lowers the price. */
  function redeem(id: string, discount: Discount): boolean {
    const taken = couponUsers.get(id)
    const coupon = coupons.get(taken.couponId)
    const suited = lines.filter((line) => isCouponForGoods(coupon, line) && takesCoupons(line))
    const worth = sumMoney(suited.map((line) => line.payAmount))
    const off = couponReduction(coupon, id, worth, suited[0]?.salePrice ?? 0)
    if (taken.userId !== cart.userId || !isCouponUsableToday(coupon, taken)) return false
    if (worth < coupon.premiseAmount || !worth || !off) return false
    distributeDiscount(off, suited, discount)
    return true
  }

  const { userShopCouponId = [], userPlatformCouponId: platform } = cart
  const redeemed = {
    userShopCouponId: userShopCouponId.filter((id) => redeem(id, 'shopDiscountAmount')),
    userPlatformCouponId: platform && redeem(platform, 'platformDiscountAmount') ? platform : '',
  }

  let points = (cart.enablePoint && customers.rows.find(({ id }) => id === cart.userId)?.pointsCurrent) || 0
  for (const line of lines) {
    const { pointsDeductSwitch, pointsDeductScale = 0, pointsDeductAmount: worth = 0 } = goods.get(line.spuId)
    if (Number(pointsDeductSwitch) !== 1 || !(worth > 0)) continue
    const most = roundMoney((line.payAmount * pointsDeductScale) / 100)
    line.paymentPoints = Math.min(points, Math.floor(roundMoney(most / worth)))
    line.paymentPointPrice = roundMoney(line.paymentPoints * worth)
    line.payAmount = roundMoney(line.payAmount - line.paymentPointPrice)
    points -= line.paymentPoints
  }

  const shopDiscountAmount = sumMoney(lines.map((line) => line.shopDiscountAmount))
  const platformDiscountAmount = sumMoney(lines.map((line) => line.platformDiscountAmount))
  const shopFullDecrement = sumMoney(lines.map((line) => line.shopFullDecrement))
  return {
    ...redeemed,
    skuItems: lines,
    payAmount: sumMoney(lines.map((line) => line.payAmount)),
    totalDisAmount: roundMoney(shopDiscountAmount + platformDiscountAmount + shopFullDecrement),
    shopDiscountAmount,
    platformDiscountAmount,
    integralDiscountAmount: sumMoney(lines.map((line) => line.paymentPointPrice)),
    shopFullDecrement,
    platformFullDecrement: 0,
  }
}
