import type { Part } from '../../app.ts'
import { total } from '../../frame/figures.ts'
import { type Query, paged, select } from '../../frame/rows.ts'
import { isDeal, isOnCard } from '../orders/order.ts'
import type { Order } from './figures.ts'

const DAY = 86_400_000

/** 0 the shop has still to deliver, 1 the customer can still complain, 2 the money is on its way, 3 the shop has it. */
function settlementStatus({ status, paymentTime }: Order) {
  if (status !== 3 && status !== 4) return '0'
  const days = (Date.now() - Date.parse(paymentTime)) / DAY
  return days < 7 ? '1' : days < 9 ? '2' : '3'
}

export const isSettled = (order: Order) => settlementStatus(order) === '3'

/**
 * The orders whose money stands at one of these. What the data board calls "待结算金额" is the sum of those at 1, which the
 * settlement centre calls "待结算", too. A card has been settled when it was sold, not each time that it is used.
 */
export const settledAs = (status: string, orders: Order[]) =>
  orders.filter((order) => isDeal(order) && !isOnCard(order) && settlementStatus(order) === status)

export const sumOf = (orders: Order[]) => total(orders, (order) => order.settlementAmount)

export const settlements: Part = (api, { orders }) => {
  const find = ({ shopId, settlementStatus = '', searchKey = '' }: Query) =>
    settledAs(settlementStatus, select(orders.rows, { shopId, descs: 'create_time' })).filter(
      ({ orderNo, userPhone, userName }) => [orderNo, userPhone, userName].join(' ').includes(searchKey),
    )

  api.get('/mall/orderinfo/orderSettlementInfos', ({ query }) => {
    const { current, size, settlementStatus } = query
    const page = paged(find(query), { current, size })
    const records = page.records.map((order) => ({
      id: order.id,
      shopId: order.shopId,
      orderNo: order.orderNo,
      settlementAmount: order.settlementAmount,
      listOrderItem: order.listOrderItem.map(({ id, picUrl }) => ({ id, picUrl })),
      paymentPrice: order.paymentPrice,
      nickName: order.userName,
      userPhone: order.userPhone,
      orderType: String(order.orderType),
      settlementStatus,
      paymentTime: order.paymentTime,
    }))
    return { ...page, records }
  })
  api.get('/mall/orderinfo/orderSettlementInfosSum', ({ query }) => sumOf(find(query)))
}
