import type { EndpointGroup } from '../../api.ts'
import { type Query, paginate, filterAndSort } from '../../framework/createTable.ts'
import { sumAmounts } from '../../framework/statistics.ts'
import { isPaidAndKept, isPaidDirectlyToShop } from '../orders/order.ts'
import type { Order } from './figures.ts'

/** Returns the settlement status of an order. The status is "0" until the order is delivered. */
const settlementStatusNow = ({ status, settlementStatus }: Order) =>
  status === 3 || status === 4 ? settlementStatus : '0'

/** Whether the platform has paid the shop its money for the order. */
export const isPaidOutToShop = (order: Order): boolean => settlementStatusNow(order) === '3'

/**
 * Returns the paid orders with the given settlement status, e.g. "1" for orders that the platform still has to settle with the
 * shop.
 */
export const ordersWithSettlementStatus = (status: string, orders: Order[]): Order[] =>
  orders.filter(
    (order) => isPaidAndKept(order) && !isPaidDirectlyToShop(order) && settlementStatusNow(order) === status,
  )

export const sumSettlementAmounts = (orders: Order[]): number =>
  sumAmounts(orders, (order) => order.settlementAmount)

export const settlementEndpoints: EndpointGroup = (api, { orders }) => {
  const findOrders = ({ shopId, settlementStatus = '', searchKey = '' }: Query) =>
    ordersWithSettlementStatus(
      settlementStatus,
      filterAndSort(orders.rows, { shopId, descs: 'create_time' }),
    ).filter(({ orderNo, userPhone, userName }) =>
      [orderNo, userPhone, userName].join(' ').includes(searchKey),
    )

  api.get('/mall/orderinfo/orderSettlementInfos', ({ query }) => {
    const { current, size, settlementStatus } = query
    const page = paginate(findOrders(query), { current, size })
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
  api.get('/mall/orderinfo/orderSettlementInfosSum', ({ query }) => sumSettlementAmounts(findOrders(query)))
}
