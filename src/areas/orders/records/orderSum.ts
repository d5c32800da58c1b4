import { accAdd, accSub } from '@/common/amounts'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { OrderInfo } from './orderInfo'

interface PriceLine {
  label: string
  /** Whether the amount is added to the price or subtracted. */
  sign?: '+' | '-'
  amount?: Code | null
}

/** Returns the amounts that are added to the price of an order's goods or subtracted. */
const surchargesAndDiscounts = (order: OrderInfo): PriceLine[] => [
  { label: '打包费：', amount: order.packagingAmount },
  { label: '运费金额：', sign: '+', amount: order.freightPrice },
  { label: '加料费：', amount: order.orderMaterialPrice },
  { label: '优惠券抵扣金额：', sign: '-', amount: order.paymentCouponPrice },
  { label: '积分抵扣金额：', sign: '-', amount: order.paymentPointsPrice },
  { label: '平台优惠金额：', sign: '-', amount: order.platformDiscountAmount },
]

/**
 * Returns by how much promotions and the shop's staff have changed the price of an order. The order doesn't tell them apart.
 * Returns 0 if the amount can't be calculated, because the value of the used points is unknown.
 */
export function promotionOrPriceChange(order: OrderInfo): number {
  const { salesPrice, paymentPrice, paymentPoints, paymentPointsPrice } = order
  if (isEmpty(salesPrice) || isEmpty(paymentPrice)) return 0
  if (Number(paymentPoints) && !Number(paymentPointsPrice)) return 0
  const listed = surchargesAndDiscounts(order).reduce(
    (sum, { sign, amount }) => (sign === '-' ? accSub(sum, amount) : accAdd(sum, amount)),
    Number(salesPrice),
  )
  return accSub(paymentPrice, listed)
}

/**
 * Returns the lines that explain the price of an order. Empty if nothing was added to the price of the goods or subtracted from
 * it.
 */
export function orderPriceLines(order: OrderInfo): PriceLine[] {
  const change = promotionOrPriceChange(order)
  const lines: PriceLine[] = [
    ...surchargesAndDiscounts(order),
    { label: '优惠或改价：', sign: change < 0 ? '-' : '+', amount: Math.abs(change) },
    { label: '支付积分：', amount: order.paymentPoints },
  ]
  const some = lines.filter(({ amount }) => Number(amount))
  if (!some.length) return []
  return [
    { label: '商品价格：', amount: order.salesPrice },
    ...some,
    { label: '支付金额：', amount: order.paymentPrice },
  ]
}

const paymentMethods: Record<string, string> = { 1: '微信', 2: '支付宝' }

/**
 * Returns the payment method, or an empty text for cash and cards. The back end wrongly marks cash and card payments as paid
 * online (`paymentWay` 2).
 */
export function paymentMethodText({ paymentType, paymentWay }: OrderInfo): string {
  const payment = paymentMethods[String(paymentType)]
  if (!payment && !isEmpty(paymentType)) return ''
  return `${payment ?? ''}${is(paymentWay, 2) ? '(在线支付)' : ''}`
}
