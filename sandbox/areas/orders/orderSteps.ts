import type { EndpointGroup } from '../../api.ts'
import { runAs } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText, roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Order } from './order.ts'
import { cancelOrder, markOrderPaid } from './trade.ts'

/**
 * Marks a customer's orders as ready after the shop has sent the pickup notice. The notice doesn't name an order, so all packed
 * orders are marked or, if there aren't any, all orders in preparation.
 */
export function markOrdersReadyForPickUp({ orders }: Store, customerPhone = ''): void {
  const own = orders.rows.filter(({ orderType, userPhone }) => orderType === 1 && userPhone === customerPhone)
  const packed = own.filter(({ isToAnnounce }) => isToAnnounce)
  for (const { id } of packed.length ? packed : own.filter(({ status }) => status === 13))
    orders.change({ id, isToAnnounce: false, ...(!packed.length && { status: 1 }) })
}

/**
 * Endpoints for processing an order step by step, e.g. accepting and packing. Each step requires the status that the previous
 * step has set.
 */
export const orderStepEndpoints: EndpointGroup = (api, store) => {
  const { orders } = store
  const unheard = '该订单不是待接单状态'
  const fresh = { isPay: '1', status: 1, deliveryStatus: '0' }

  // Accepts an order. The delivery of a meal starts at once (status 2), unless the meal was booked in advance or is picked up.
  api.get('/tvxmall/foodOrderInfo/acceptOrder/:id', ({ params }) => {
    const { id, orderType, orderTag, deliveryWay } = orders.get(params.id)
    const status = orderType === 7 && !orderTag && deliveryWay === 1 ? 2 : 1
    orders.changeIf(id, fresh, { deliveryStatus: '1', status }, unheard)
  })
  api.put('/tvxmall/orderinfo/cancel/:id', ({ params }) => cancelOrder(store, params.id, fresh, unheard))
  api.get('/tvxmall/foodOrderInfo/outMeal/:id', ({ params: { id } }) => {
    const ready = { storeMeal: 1, deliveryStatus: '20', deliveryOrderSn: `PS${id!.slice(-6)}` }
    orders.changeIf(
      id,
      { isPay: '1', storeMeal: 0, deliveryStatus: ['1', '20', '21'] },
      ready,
      '该订单不能出餐',
    )
  })

  const giveUp = (id: unknown) => cancelOrder(store, id, { status: [0, 1, 2, 9, 13] }, '该订单不能取消')
  api.put('/mall/orderinfo/cancel/:id', ({ params }) => giveUp(params.id))
  // This request contains no login, so the order is checked against the selected shop instead of the user.
  api.mall.put('/mallapi/foodorder/cancel/:id', ({ params, shopId }) =>
    runAs(Number(shopId) > 0 ? { type: '', shopIds: [shopId] } : undefined, () => giveUp(params.id)),
  )

  api.put('/mall/orderinfo/takegoods/:id', ({ params, user }) => {
    const { id, afhalenId } = orders.get(params.id)
    // Orders for a pickup point can also be handed out after the shop has sent them (status 2).
    const ready = afhalenId ? { status: [1, 2], deliveryWay: [2, 4] } : { status: 1, deliveryWay: 2 }
    const handedOut = { status: 4, verifyUserName: user.nickName, verifyTime: timeText() }
    orders.changeIf(id, ready, handedOut, '该订单不能提货')
  })
  api.put('/mall/orderinfo/prepareGoods/:id', ({ params }) => {
    orders.changeIf(params.id, { status: 13 }, { status: 1 }, '该订单已配货')
  })
  api.post('/mall/orderinfo/orderStatusToPay/:id', ({ params }) => {
    const { id } = orders.changeIf(params.id, { status: 9 }, { status: 1 }, '该订单已审核')
    markOrderPaid(store, id, { status: 1 })
  })

  // Changes the price of one item, and adjusts the total of the order.
  api.put<{ id: string; paymentPrice: unknown }>('/mall/orderinfo/editPrice', ({ body }) => {
    const itemOf = (order: Order) => order.listOrderItem.find((item) => item.id === body.id)
    const order = orders.rows.find(itemOf) ?? refuse('商品不存在')
    const price = Number(body.paymentPrice)
    if (order.isPay === '1' || order.status) refuse('订单已支付或已取消，不能改价')
    if (!(price >= 0)) refuse('请输入正确的价格')
    if (price > 2 * itemOf(order)!.spuTotalSalesPrice) refuse('改价不能超过原价的两倍')
    const paymentPrice = roundMoney(order.paymentPrice - itemOf(order)!.paymentPrice + price)
    if (paymentPrice < 0) refuse(`订单已优惠${order.discountAmount}元，改价后的金额不能小于0`)
    orders.change({
      id: order.id,
      paymentPrice,
      listOrderItem: order.listOrderItem.map((item) =>
        item.id === body.id ? { ...item, paymentPrice: roundMoney(price) } : item,
      ),
    })
  })

  /** Steps of an order that the customer collects at a pickup point: `[required statuses, new status]` */
  const atPoint = {
    readyCompleted: [[13], 1],
    delivery: [[1], 2],
    finish: [[1, 2], 3],
  } as const
  for (const [step, [from, status]] of Object.entries(atPoint))
    api.post(`/mall/orderinfo/${step}/:orderNo/:afhalenId`, ({ params: { orderNo, afhalenId } }) => {
      const order =
        orders.rows.find((one) => one.orderNo === orderNo && one.afhalenId === afhalenId) ??
        refuse('订单不存在')
      orders.changeIf(order.id, { status: from }, { status, isToAnnounce: status === 1 })
    })
}
