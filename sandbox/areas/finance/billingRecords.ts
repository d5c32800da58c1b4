import type { EndpointGroup } from '../../api.ts'
import { paginate, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { cancelledStatus, isPaidAndKept, isPaidWithMemberCard } from '../orders/order.ts'
import { cancelOrder } from '../orders/trade.ts'
import type { Order } from './figures.ts'
import { isPaidOutToShop } from './settlements.ts'

/**
 * Maps order types to billing types. Billing types are 1: goods, 2: services, 3: cards, 4: amounts billed without goods or
 * services.
 */
const kinds: Record<number, string> = { 2: '2', 5: '2', 8: '3', 14: '4' }
const billingType = ({ orderType }: Order) => kinds[orderType] ?? '1'

/**
 * Maps an order's payment type to the payment code of billing records. Billing records have no code for cash, so cash becomes 0
 * (线下转账, offline transfer).
 */
const payments: Record<string, number> = { 1: 1, 2: 2, 3: 0, 4: 11, 5: 11 }
const paymentCode = (order: Order) => (isPaidWithMemberCard(order) ? 4 : payments[order.paymentType])

/** Values of `isPay` and `status` that mark an order as paid at the counter. */
const paidStatus = { isPay: '1', status: [1, 3] }
const canCancel = (order: Order) =>
  isPaidAndKept(order) && paidStatus.status.includes(order.status) && !isPaidOutToShop(order)

/** Endpoints for orders that were billed and paid at the counter, including cancelled ones. */
export const billingRecordEndpoints: EndpointGroup = (api, store) => {
  const { cards, orders, users } = store

  const toBillingRecord = (order: Order) => ({
    orderId: order.id,
    orderNo: order.orderNo,
    nickName: order.userName,
    realName: '',
    userPhone: order.userPhone,
    operate: users.rows.find(({ id }) => id === order.billedBy)?.nickName,
    content: order.listOrderItem.map(({ spuName }) => spuName).join('、'),
    amount: order.paymentPrice,
    createTime: order.createTime,
    paymentType: paymentCode(order),
    allowCancel: canCancel(order),
    status: order.status === cancelledStatus(order) ? 5 : order.status,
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
      billingType(order) === type &&
      (!cardType || String(cards.get(order.listOrderItem[0]!.spuId).cardType) === cardType)
    const found = filterAndSort(orders.rows, { shopId, descs: 'create_time' }).filter(isWanted)
    const page = paginate(found, { current, size })
    return { ...page, records: page.records.map(toBillingRecord) }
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
    if (isPaidOutToShop(order)) refuse('该订单已结算，不能取消')
    cancelOrder(store, orderId, paidStatus, '该订单不能取消')
  })
}
