import type { EndpointGroup } from '../../api.ts'
import { type Query, canAccess, paginate, filterAndSort } from '../../framework/createTable.ts'
import { addReadEndpoints } from '../../framework/endpoints.ts'
import { jsonResponse, wrappedReply } from '../../framework/replies.ts'
import { type Order, isAwaitingAcceptance } from './order.ts'

export const orderReadEndpoints: EndpointGroup = (api, { customers, orders, users }) => {
  /**
   * Returns a page of the orders that the user can access. Status 50 stands for paid orders that the shop hasn't accepted yet.
   */
  const find = (rows: Order[], { status, ...query }: Query) =>
    paginate(
      rows
        .filter(canAccess)
        .filter(
          (order) =>
            !status || (status === '50' ? isAwaitingAcceptance(order) : String(order.status) === status),
        ),
      query,
    )
  // The app's list of coupon orders sends no shop id, so the selected shop is used.
  api.get('/mall/orderinfo/page', ({ query, shopId }) =>
    find(orders.rows, query.orderType === '3' ? { shopId, descs: 'create_time', ...query } : query),
  )
  /** Returns all orders for goods and meals, except group meals. */
  const goodsAndMeals = () =>
    orders.rows.filter(({ orderTag, orderType }) => !orderTag && [1, 7].includes(orderType))
  const taggedWith = (tag: unknown) => orders.rows.filter(({ orderTag }) => !tag || String(orderTag) === tag)
  api.get('/tvxmall/foodOrderInfo/page', ({ query: { orderType, orderTag, ...query } }) =>
    find(orderType ? goodsAndMeals() : taggedWith(orderTag), query),
  )
  api.get('/mall/orderinfo/grouper/page', ({ query }) =>
    find(
      orders.rows.filter((order) => order.afhalenId),
      query,
    ),
  )
  // The customer's points may have changed since the order, so the response contains the current points.
  api.get('/mall/orderinfo/:id{[0-9]+}', ({ params }) => {
    const order = orders.get(params.id)
    const { pointsCurrent } = customers.get(order.userId)
    return { ...order, userInfo: { ...order.userInfo, pointsCurrent } }
  })
  addReadEndpoints(api, '/mall/orderinfo', orders)
  /** Returns how many orders are unpaid, to be shipped, to be received and to be reviewed. */
  const countsOf = (rows: Order[]) =>
    [0, 1, 2, 4].map((status) => rows.filter((order) => order.status === status).length)
  api.get('/mall/orderinfo/countAll', ({ query: { shopId, orderType } }) =>
    countsOf(filterAndSort(orders.rows, { shopId, orderType })),
  )
  api.get('/mall/foodOrderInfo/count', ({ query: { shopId } }) =>
    countsOf(filterAndSort(goodsAndMeals(), { shopId })),
  )
  // The back end for couriers wraps its responses in an extra object, except the error for an invalid token.
  api.get('/dispatch/api/external/getMotormanInfo', ({ query }) => {
    const order = orders.rows.find((one) => one.deliveryOrderSn === query.order_sn)
    const driver = order?.deliveryOrderSn && users.rows.find((user) => user.type === '5')
    return jsonResponse(
      driver ? wrappedReply(0, '', { phone: driver.phone }) : wrappedReply(1, '未找到配送员', null),
    )
  })
}
