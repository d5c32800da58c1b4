/*
 * Registers the endpoints that price a cart, charge an amount without goods and report one shop
 * setting. A charge becomes an order whose items have empty goods ids and the entered amounts as
 * prices, and it is stored after its total has been checked.
 */
import type { Area } from '../app.ts'
import { refuse } from '../frame/refusal.ts'
import { timeText } from '../frame/values.ts'
import { placedOrder } from './orders.samples.ts'
import { type Cart, priceOf } from './pricing.ts'

/** An amount that is paid for no goods of the shop. */
interface QuickCash {
  name: string
  orderType: number
  orderTypeName: string
  orderRemark: string
  userId: string
  items: { itemName: string; shopId: string; payAmount: string; num: number }[]
}

export const counter: Area = (api, store) => {
  const { customers, orders } = store

  // `body` is spread last, so a `userId` sent with the cart takes precedence over the one from the
  // session.
  api.post<Cart>('/mall/orderinfo/computePrice', ({ user, body }) =>
    priceOf({ userId: user.userId, ...body }, store),
  )

  api.post<QuickCash>('/mall/orderinfo/createOrder', ({ body, shopId }) => {
    const { name: orderName, orderType, orderTypeName, orderRemark, userId, items } = body
    const order = placedOrder({
      kind: { orderType, orderTypeDesc: orderTypeName },
      shopId: items[0]?.shopId ?? shopId,
      buyer: customers.get(userId),
      bought: items.map(({ itemName, payAmount, num }) => ({
        spuId: '',
        skuId: '',
        spuName: itemName,
        specInfo: '',
        picUrl: '',
        salesPrice: Number(payAmount),
        quantity: num,
      })),
      createTime: timeText(),
    })
    // An amount that isn't a number can make the total NaN. `NaN > 0` is false, so the negated
    // test refuses it too, whereas `<= 0` would let it through.
    if (!(order.paymentPrice > 0)) refuse('请输入正确的金额')
    return orders.add({ ...order, outTradeNo: order.orderNo, orderName, orderRemark })
  })

  /** Whether the shop may lower the amount of an order by hand. */
  api.get('/mall/tenantCenterConfig/shopReduce', () => true)
}
