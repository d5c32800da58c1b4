import type { EndpointGroup } from '../../api.ts'
import type { Row } from '../../framework/createTable.ts'
import { type Order, groupMeal, kinds } from './order.ts'
import { paidOrderNotice } from './paidOrderNotice.ts'
import { cancelOrder, markOrderPaid } from './trade.ts'

/** Value of an order's `deliveryWay` for home delivery. */
export const homeDelivery = 1

const meal = groupMeal.orderType

/**
 * Whether the simulated customer can pay for the order. Unpaid sample orders for goods and services are treated as forgotten: the
 * customer only pays after the shop has changed them, e.g. reduced the price.
 */
const isPayableByCustomer = ({ status, orderType, billedBy, updateTime }: Order & Row) =>
  status === 0 &&
  !billedBy &&
  (orderType === meal ||
    Boolean(updateTime && [kinds[1]!.orderType, kinds[2]!.orderType].includes(orderType)))

interface Answer {
  text: string
  act: () => void
}

/** Lets the simulated customer pay for or cancel orders, and confirm that a meal has arrived. */
export const offerOrderActionsToCustomer: EndpointGroup = (_, store) => {
  const { customerPhone, messages, orders } = store

  function customerActions(order: Order): Record<string, Answer> | undefined {
    const { id, status, orderType, deliveryWay } = order
    if (isPayableByCustomer(order))
      return {
        pay: {
          text: '付款',
          act: () =>
            void messages.add(paidOrderNotice(markOrderPaid(store, id, { status: 1, paymentType: '1' }))),
        },
        refuse: { text: '不要了', act: () => cancelOrder(store, id, { status: 0 }, '该订单不能取消') },
      }
    if (status === 2 && orderType === meal && deliveryWay === homeDelivery)
      return { got: { text: '已收到', act: () => void orders.changeIf(id, { status: 2 }, { status: 4 }) } }
    return undefined
  }

  customerPhone.offer(() =>
    [...orders.rows].reverse().flatMap((order) => {
      const answers = customerActions(order)
      const { id, listOrderItem, orderNo, paymentPrice, statusDesc } = order
      const title = `${listOrderItem[0]!.spuName} ￥${paymentPrice}`
      return answers ? [{ id, about: () => ({ title, note: `${statusDesc} ${orderNo}` }), answers }] : []
    }),
  )
}
