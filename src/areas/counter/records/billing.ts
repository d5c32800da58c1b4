import { hasSpecs } from '@/areas/goods/records/goodsSpu'
import { isMoneyOrEmpty } from '@/common/amounts'
import { is } from '@/common/codes'
import type { Buyer } from '../api/buyers'
import type { CounterOrder } from '../api/orders'
import type { Price, PricingPayload } from '../api/pricing'
import { toPricingItems, toOrderLines, findSoldOutRow } from './cart'
import type { Cart } from './cart'
import { excludesMemberPrices } from './usableCoupon'
import type { UsableCoupon } from './usableCoupon'

/** Customer, coupons and payment card of a sale. */
export interface Billing {
  /** Whether the customer is a member. */
  exitMember: boolean
  /** The selected member. Kept while a customer without membership is served in between. */
  buyer?: Buyer
  shopCoupon?: UsableCoupon
  platformCoupon?: UsableCoupon
  /** `cardId` of the card with which the member pays. */
  cardId?: string
  flowSource?: CounterOrder['flowSource']
  userMessage: string
}

export const newBilling = (): Billing => ({ exitMember: false, userMessage: '' })

export const buyingMember = ({ exitMember, buyer }: Billing): Buyer | undefined =>
  exitMember ? buyer : undefined

const couponIds = (coupon: UsableCoupon | undefined) => (coupon?.couponId ? [coupon.couponId] : [])

const allowsMemberPrices = ({ shopCoupon, platformCoupon }: Billing) =>
  !excludesMemberPrices(shopCoupon) && !excludesMemberPrices(platformCoupon)

/** Returns which of the selected coupons don't reduce the price. */
export function ineffectiveCouponFields(billing: Billing, price: Price): ('shopCoupon' | 'platformCoupon')[] {
  const counting = [price.userShopCouponId, price.userPlatformCouponId].flat()
  const off = { shopCoupon: price.shopDiscountAmount, platformCoupon: price.platformDiscountAmount }
  return (['shopCoupon', 'platformCoupon'] as const).filter((owner) => {
    const id = billing[owner]?.couponId
    return id && Number(off[owner]) === 0 && !counting.includes(id)
  })
}

/**
 * Builds the request for the price of a cart. `userId` is the id of the member, or of the placeholder customer for non-members.
 */
export const toPricingPayload = (billing: Billing, cart: Cart, userId?: string): PricingPayload => ({
  skuItems: toPricingItems(cart, buyingMember(billing)?.id, allowsMemberPrices(billing)),
  userId,
  userAddressId: '',
  userShopCouponId: couponIds(billing.shopCoupon),
  userPlatformCouponId: billing.platformCoupon?.couponId ?? '',
})

/** Returns why the cart can't be ordered, or undefined if it can. */
export function billingError(billing: Billing, cart: Cart): string | undefined {
  if (!cart.length) return '请选择商品！'
  if (billing.exitMember && !billing.buyer) return '请选择会员'
  // All non-members share one account, so they couldn't use a purchased coupon or card later.
  const owned = !billing.exitMember && cart.find(({ goods }) => is(goods.goodsType, 3, 5))
  if (owned) return `“${owned.goods.name}”要记在会员名下，请先选择会员`
  const row = findSoldOutRow(cart)
  const sku = row && hasSpecs(row.goods) && row.sku?.skuName
  return row && `商品“${row.goods.name}${sku ? ` ${sku}` : ''}”库存不足`
}

export function toOrderPayload(billing: Billing, cart: Cart, price: Price, userId?: string): CounterOrder {
  const { exitMember, buyer, flowSource, userMessage, shopCoupon, platformCoupon } = billing
  return {
    userAddressId: '',
    userId,
    parentId: '',
    staging: false,
    userMessage,
    paymentWay: 2,
    deliveryWay: 2,
    exitMember,
    flowSource,
    $shopName: buyer?.shopNames?.[0],
    skus: toOrderLines(cart, price.skuItems, buyingMember(billing)?.id, allowsMemberPrices(billing)),
    paymentPrice: price.payAmount,
    ...(exitMember && {
      userShopCouponId: couponIds(shopCoupon),
      platformCouponId: platformCoupon?.couponId ?? '',
    }),
  }
}

/**
 * Parses the entered price reduction ("3元" → "3"). Returns an empty text if there is no reduction, and undefined if the text isn't
 * an amount.
 */
export function parsePriceReduction(typedText: string): string | undefined {
  const amount = typedText.trim().replace(/元$/, '')
  if (!isMoneyOrEmpty(amount)) return undefined
  return Number(amount) ? String(Number(amount)) : ''
}
