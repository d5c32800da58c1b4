import type { Row } from '../../frame/rows.ts'
import { idsOf } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { returnNotice } from '../lease/returnNotice.ts'

interface Message extends Row {
  shopId: string
  categoryCode: string
  eventCode: string
  eventName: string
  messageContent: string
  /** The page that it is about. */
  extras: { page: string }
}

export function sampleMessages({ leaseOrders, orders }: Store): Message[] {
  const id = idsOf('message')
  const waiting = orders.rows.filter((order) => order.status === 1).slice(0, 40)
  const sold = waiting.map((order) => ({
    id: id(),
    shopId: order.shopId,
    categoryCode: 'order',
    eventCode: 'order_paid',
    eventName: '新订单提醒',
    messageContent: `${order.userName}支付了${order.paymentPrice}元，请尽快发货。`,
    extras: { page: `/adminPackage/pages/mall/order/detail?id=${order.id}` },
    createTime: order.createTime,
  }))
  const returned = leaseOrders.rows
    .filter((order) => order.returns.some(({ status }) => status === 0))
    .map((order) => ({ ...returnNotice(order), id: id(), createTime: order.use.start_time }))
  return [...sold, ...returned]
}

export const completeMessage = (message: Message) => ({ ...message, createdTime: message.createTime ?? '' })
