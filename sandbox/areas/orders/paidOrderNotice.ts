import type { Order } from './order.ts'

/** Builds the notification that a customer has paid an order. Tapping the notification opens the order. */
export const paidOrderNotice = ({ id, shopId, userName, paymentPrice }: Order) => ({
  shopId,
  categoryCode: 'order',
  eventCode: 'order_paid',
  eventName: '新订单提醒',
  messageContent: `${userName}支付了${paymentPrice}元，请尽快发货。`,
  extras: { page: `/adminPackage/pages/mall/order/detail?id=${id}` },
})
