import type { Order } from './order.ts'

/** Leads the shop to an order that a customer has paid. */
export const paidOrderNotice = ({ id, shopId, userName, paymentPrice }: Order) => ({
  shopId,
  categoryCode: 'order',
  eventCode: 'order_paid',
  eventName: '新订单提醒',
  messageContent: `${userName}支付了${paymentPrice}元，请尽快发货。`,
  extras: { page: `/adminPackage/pages/mall/order/detail?id=${id}` },
})
