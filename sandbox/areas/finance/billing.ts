import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { paged, select } from '../../frame/rows.ts'
import { cancelled, isDeal, isOnCard } from '../orders/order.ts'
import { cancel } from '../orders/trade.ts'
import type { Order } from './figures.ts'
import { isSettled } from './settlements.ts'

/** The counter's ways to sell: goods are 1, services 2, cards 3 and bare amounts 4. */
const kinds: Record<number, string> = { 2: '2', 5: '2', 8: '3', 14: '4' }
const kindOf = ({ orderType }: Order) => kinds[orderType] ?? '1'

/** The records have codes of their own for what the counter was paid with: cash is "线下转账", as nothing else is nearer. */
const payments: Record<string, number> = { 1: 1, 2: 2, 3: 0, 4: 11, 5: 11 }
const paymentOf = (order: Order) => (isOnCard(order) ? 4 : payments[order.paymentType])

/** An order is in one of these once the counter has been paid for it. */
const sold = { isPay: '1', status: [1, 3] }
const canCancel = (order: Order) => isDeal(order) && sold.status.includes(order.status) && !isSettled(order)

/** What the counter has billed and was paid for, whatever became of it. */
export const billing: Part = (api, store) => {
  const { cards, orders, users } = store

  const recordOf = (order: Order) => ({
    orderId: order.id,
    orderNo: order.orderNo,
    nickName: order.userName,
    realName: '',
    userPhone: order.userPhone,
    operate: users.rows.find(({ id }) => id === order.billedBy)?.nickName,
    content: order.listOrderItem.map(({ spuName }) => spuName).join('、'),
    amount: order.paymentPrice,
    createTime: order.createTime,
    paymentType: paymentOf(order),
    allowCancel: canCancel(order),
    status: order.status === cancelled(order) ? 5 : order.status,
    relationId: order.relationId,
    items: order.listOrderItem.map(({ id, spuName: name, picUrl, salesPrice: amount, quantity: num }) => ({
      id,
      name,
      picUrl,
      amount,
      num,
    })),
  })

  api.get('/mall/order-record', ({ shopId, query: { type, cardType, current, size } }) => {
    const isWanted = (order: Order) =>
      order.billedBy &&
      order.isPay === '1' &&
      kindOf(order) === type &&
      (!cardType || String(cards.get(order.listOrderItem[0]!.spuId).cardType) === cardType)
    const found = select(orders.rows, { shopId, descs: 'create_time' }).filter(isWanted)
    const page = paged(found, { current, size })
    return { ...page, records: page.records.map(recordOf) }
  })

  interface Cancellation {
    orderId: string
    orderItems: { orderItemId: string; num: number }[]
  }
  api.post<Cancellation>('/mall/order-record/cancel', ({ body: { orderId, orderItems } }) => {
    const order = orders.get(orderId)
    const isWhole = order.listOrderItem.every(({ id, quantity }) =>
      orderItems.some(({ orderItemId, num }) => orderItemId === id && num === quantity),
    )
    if (!order.billedBy) refuse('该订单不是在收银台开的')
    if (!isWhole) refuse('只能取消整个订单')
    if (isSettled(order)) refuse('该订单已结算，不能取消')
    cancel(store, orderId, sold, '该订单不能取消')
  })
}
