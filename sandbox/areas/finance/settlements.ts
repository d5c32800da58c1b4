import type { Part } from '../../app.ts'
import { total } from '../../frame/figures.ts'
import { type Query, paged, select } from '../../frame/rows.ts'
import { isDeal, isWithShop } from '../orders/order.ts'
import type { Order } from './figures.ts'

/** With 0 the shop has still to deliver. */
const statusOf = ({ status, settlementStatus }: Order) =>
  status === 3 || status === 4 ? settlementStatus : '0'

export const isSettled = (order: Order) => statusOf(order) === '3'

/**
 * The orders whose money stands at one of these. What the data board calls "待结算金额" is the sum of those at 1, which the
 * settlement centre calls "待结算", too.
 */
export const settledAs = (status: string, orders: Order[]) =>
  orders.filter((order) => isDeal(order) && !isWithShop(order) && statusOf(order) === status)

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
