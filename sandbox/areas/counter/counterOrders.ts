import type { EndpointGroup } from '../../api.ts'
import { runAs } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText, roundMoney } from '../../framework/values.ts'
import { skuSpecText } from '../goods/goods.ts'
import { kinds, buildOrder } from '../orders/order.ts'
import { placeOrder } from '../orders/trade.ts'
import { type Cart, skusWithBestPrice, calculateCartPrice } from './pricing.ts'

/** Order for a freely entered amount, without goods. */
interface QuickCash {
  name: string
  orderType: number
  orderTypeName: string
  orderRemark: string
  userId: string
  items: { itemName: string; shopId: string; payAmount: string; num: number }[]
}

interface CounterOrder {
  userId: string
  /** Ordered items. If an item has a `packageId`, it is a service that is paid with one use from the customer's card. */
  skus: { spuId?: string; skuId: string; quantity: number; marketId?: string; packageId?: string }[]
  userMessage?: string
  userShopCouponId?: string[]
  platformCouponId?: string
}

interface OwnOrder {
  skus?: { spuId: string; skuId: string; quantity: number; paymentPrice: number }[]
  enablePoint?: boolean
  userMessage?: string
  /** Id of the pickup point. */
  afhalenId?: string
}

export const counterOrderEndpoints: EndpointGroup = (api, store) => {
  const { customers, goods, orders } = store

  /** Returns the prices of a product for a customer. */
  api.get('/mall/consignment/goodsSpu/:id{[0-9]+}', ({ params, query }) => {
    const spuSpecVos = skusWithBestPrice(goods.get(params.id), query.userId, store)
    return { salesPrice: spuSpecVos[0]!.salesPrice, spuSpecVos }
  })
  api.post<{ skuIds: string[]; userId?: string }>('/mall/goodssku/getCheapPrice', ({ body }) =>
    goods.rows
      .flatMap((spu) => skusWithBestPrice(spu, body.userId, store))
      .filter(({ skuId }) => body.skuIds.includes(skuId))
      .map(({ skuId: id, spuId, salesPrice, marketId, marketPrice }) => ({
        id,
        spuId,
        salesPrice,
        activityPrice: marketPrice ?? salesPrice,
        marketId,
        marketPrice,
      })),
  )

  api.post<Cart>('/mall/orderinfo/computePrice', ({ user, body }) =>
    calculateCartPrice({ userId: user.userId, ...body }, store),
  )

  /** Builds the order items from the calculated price of a cart. */
  const orderedItems = ({ skuItems }: ReturnType<typeof calculateCartPrice>) =>
    skuItems.map((line) => {
      const { name, picUrls, skus } = goods.get(line.spuId)
      return {
        spuId: line.spuId,
        skuId: line.skuId,
        spuName: name,
        specInfo: skuSpecText(skus.find((one) => one.id === line.skuId)!),
        picUrl: picUrls[0]!,
        salesPrice: line.salePrice,
        quantity: line.num,
        couponPrice: roundMoney(line.shopDiscountAmount + line.platformDiscountAmount),
        reduction: roundMoney(line.shopFullDecrement + line.paymentPointPrice),
      }
    })
  const kindOf = ({ skuItems }: ReturnType<typeof calculateCartPrice>) =>
    kinds[goods.get(skuItems[0]!.spuId).goodsType]!

  const spuOf = (skuId: string) =>
    goods.rows.find((spu) => spu.skus.some((sku) => sku.id === skuId))?.id ?? refuse('商品规格不存在')

  // The response contains the order in `data.data` instead of `data`.
  api.post<CounterOrder>('/mall/orderinfo/agentOrder', ({ user, body, shopId }) => {
    const { userId, skus, userMessage, userShopCouponId, platformCouponId } = body
    if (!skus.length) refuse('请选择商品！')
    const price = calculateCartPrice(
      {
        userId,
        skuItems: skus.map((sku) => ({ ...sku, spuId: sku.spuId ?? spuOf(sku.skuId), num: sku.quantity })),
        userShopCouponId,
        userPlatformCouponId: platformCouponId,
      },
      store,
    )
    if (price.skuItems.some((line) => line.shopId !== shopId)) refuse('只能开本店商品的订单')
    // The order is refused if a coupon has been used in the meantime, because the customer would pay more than the displayed
    // price.
    const named = [...(userShopCouponId ?? []), platformCouponId]
    if (named.some((id) => id && store.couponUsers.get(id).status)) refuse('优惠券已使用，请重新确认')
    // Purchased coupons and service bundles are stored in the customer's account, so the customer must be registered.
    const buyer = customers.get(userId)
    if (!buyer.phone && price.skuItems.some((line) => [3, 5].includes(goods.get(line.spuId).goodsType)))
      refuse('请选择会员')
    const bought = orderedItems(price)
    const order = buildOrder({
      kind: kindOf(price),
      shopId,
      buyer,
      bought,
      createTime: timeText(),
      billedBy: user.id,
    })
    const name = bought.map((one) => one.spuName).join('、')
    const data = placeOrder(store, { ...order, packageId: skus[0]!.packageId ?? '', name, userMessage }, [
      ...price.userShopCouponId,
      ...(price.userPlatformCouponId ? [price.userPlatformCouponId] : []),
    ])
    return { data: { ...data, orderIds: [data.id] } }
  })

  /** Places an order in which the signed-in user is the customer. */
  api.post<OwnOrder>('/mallapi/orderinfo/new', ({ user, body }) => {
    const { skus, enablePoint, userMessage, afhalenId } = body
    if (!skus?.length) refuse('请选择商品！')
    const buyer = customers.get(user.userId)
    const skuItems = skus.map((sku) => ({ ...sku, num: sku.quantity }))
    const price = calculateCartPrice({ userId: buyer.id, skuItems, enablePoint }, store)
    if (price.payAmount !== roundMoney(skus.reduce((sum, sku) => sum + sku.paymentPrice, 0)))
      refuse('商品价格已变动，请重新确认')
    const bought = orderedItems(price)
    const shopId = price.skuItems[0]!.shopId
    const order = buildOrder({ kind: kindOf(price), shopId, buyer, bought, createTime: timeText() })
    const name = bought.map((one) => one.spuName).join('、')
    const placed = {
      ...order,
      name,
      userMessage,
      ...(afhalenId && { afhalenId }),
      paymentPoints: price.skuItems.reduce((sum, line) => sum + line.paymentPoints, 0),
      paymentPointsPrice: price.integralDiscountAmount,
    }
    // Users can buy in any shop, so the order is saved without checking the user's access to the shop.
    return runAs(undefined, () => placeOrder(store, placed, []))
  })

  api.post<QuickCash>('/mall/orderinfo/createOrder', ({ user, body, shopId }) => {
    const { name: orderName, orderType, orderTypeName, orderRemark, userId, items } = body
    const order = buildOrder({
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
      billedBy: user.id,
    })
    if (!(order.paymentPrice > 0)) refuse('请输入正确的金额')
    return orders.add({ ...order, orderName, orderRemark })
  })

  /** Returns whether the shop is allowed to lower the amount of an order by hand. */
  api.get('/mall/tenantCenterConfig/shopReduce', () => true)
}
