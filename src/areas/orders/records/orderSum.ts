import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { OrderInfo } from './orderInfo'

interface SumLine {
  label: string
  /** What the amount does to the price. */
  sign?: '+' | '-'
  amount?: Code | null
}

/** How an order comes to another sum than the price of its goods, line by line. */
export function sumLines(order: OrderInfo): SumLine[] {
  const besides: SumLine[] = [
    { label: '打包费：', amount: order.packagingAmount },
    { label: '运费金额：', sign: '+', amount: order.freightPrice },
    { label: '优惠券抵扣金额：', sign: '-', amount: order.paymentCouponPrice },
    { label: '积分抵扣金额：', sign: '-', amount: order.paymentPointsPrice },
    { label: '平台优惠金额：', sign: '-', amount: order.platformDiscountAmount },
    { label: '支付积分：', amount: order.paymentPoints },
    { label: '加料费：', amount: order.orderMaterialPrice },
  ]
  const some = besides.filter(({ amount }) => Number(amount))
  if (!some.length && Number(order.salesPrice) === Number(order.paymentPrice)) return []
  return [
    { label: '商品价格：', amount: order.salesPrice },
    ...some,
    { label: '支付金额：', amount: order.paymentPrice },
  ]
}

const payments: Record<string, string> = { 1: '微信', 2: '支付宝' }

/** Sales at the counter have `paymentWay` 2, too: of cash and cards it says nothing. */
export function paymentOf({ paymentType, paymentWay }: OrderInfo) {
  const payment = payments[String(paymentType)]
  if (!payment && !isEmpty(paymentType)) return ''
  return `${payment ?? ''}${is(paymentWay, 2) ? '(在线支付)' : ''}`
}
