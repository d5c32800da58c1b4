import { hasSpecs } from '@/areas/goods/records/goodsSpu'
import { is } from '@/common/codes'
import type { Buyer } from '../api/buyers'
import type { CounterOrder } from '../api/orders'
import type { Price, PricingPayload } from '../api/pricing'
import { toPricingItems, toOrderLines, findSoldOutRow } from './cart'
import type { Cart } from './cart'
import { excludesMemberPrices } from './usableCoupon'
import type { UsableCoupon } from './usableCoupon'

/** Who buys, and on what terms. */
export interface Billing {
  /** Whether a member buys. */
  exitMember: boolean
  /** The member, also while somebody without membership is served in between. */
  buyer?: Buyer
  shopCoupon?: UsableCoupon
  platformCoupon?: UsableCoupon
  /** The card that pays. */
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

/** The chosen coupons that do nothing for a price: it doesn't name them, and nothing is off for their sort. */
export function ineffectiveCouponFields(billing: Billing, price: Price): ('shopCoupon' | 'platformCoupon')[] {
  const counting = [price.userShopCouponId, price.userPlatformCouponId].flat()
  const off = { shopCoupon: price.shopDiscountAmount, platformCoupon: price.platformDiscountAmount }
  return (['shopCoupon', 'platformCoupon'] as const).filter((owner) => {
    const id = billing[owner]?.couponId
    return id && Number(off[owner]) === 0 && !counting.includes(id)
  })
}

/** `userId` is the member, or the one in whose name the shop sells to everybody else. */
export const toPricingPayload = (billing: Billing, cart: Cart, userId?: string): PricingPayload => ({
  skuItems: toPricingItems(cart, buyingMember(billing)?.id, allowsMemberPrices(billing)),
  userId,
  userAddressId: '',
  userShopCouponId: couponIds(billing.shopCoupon),
  userPlatformCouponId: billing.platformCoupon?.couponId ?? '',
})

/** Why nothing can be ordered, if so. */
export function billingError(billing: Billing, cart: Cart): string | undefined {
  if (!cart.length) return '请选择商品！'
  if (billing.exitMember && !billing.buyer) return '请选择会员'
  // All whom the shop doesn't know have one account: nobody would ever have the coupons or the card that he has paid for.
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

/** What the shop takes off by hand, to the cent: of a typed text what makes an amount. */
export function cleanPriceReductionInput(typedText: string): string {
  const [amount] = /^\d*\.?\d{0,2}/.exec(typedText.trim())!
  return Number(amount) ? String(Number(amount)) : ''
}
