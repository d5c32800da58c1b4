/*
 * Runs the counter's requests against a back end started for the tests, and checks prices, orders,
 * payments and cards by what it returns. Before each test the owner signs in, and `user` supplies
 * the customer and shop ids. Within a test the steps share the state of the back end: an order
 * must exist before it is reduced or paid, and a later check relies on the payments, coupons and
 * balances that earlier steps left behind.
 */
import { beforeEach, expect, test } from 'vitest'
import { startBackEnd, findGoods, loadRecords } from '../../../../tests/backend'

const back = startBackEnd()

let user: Awaited<ReturnType<typeof back.signIn>>
beforeEach(async () => void (user = await back.signIn('owner')))

test('calculates the price of a cart with a card discount and coupons, and orders a freely entered amount', async () => {
  const { computePrice } = await import('./pricing')
  const { createOrder } = await import('./quickCash')
  const { getUserCoupon } = await import('./buyers')
  const [grapes, apples] = [await findGoods('阳光玫瑰葡萄'), await findGoods('洛川苹果')]
  const userId = user.userId!
  const shopId = user.shopId!
  const [card] = await loadRecords<{ id: string }>('/mall/rechargecard/user/page', { userId })
  // Returns the ids in `couponUser`, which belong to the customer's own copies. Pricing expects
  // these, not the ids of the coupons themselves.
  const coupons = async (belongFlag: 1 | 2, belongId: string) => {
    const asked = { current: 1, size: 50, descs: 'create_time', belongFlag, belongId, userId }
    const spus = [{ spuId: grapes.id, marketId: card!.id }]
    const { records } = (await getUserCoupon({ ...asked, spus })).data
    return records.filter((coupon) => coupon.premiseAmount === 200).map((coupon) => coupon.couponUser.id)
  }
  const [ofShop, ofPlatform] = [await coupons(2, shopId), await coupons(1, user.tenantId)]

  const cart = {
    userId,
    skuItems: [
      { spuId: grapes.id, skuId: grapes.skus[2]!.id, num: 2, marketId: card!.id },
      { spuId: apples.id, skuId: apples.skus[0]!.id, num: 1 },
    ],
  }
  // Two grapes at the card price and one pack of apples: 2 × 132.05 + 59.9 = 324. The card price
  // doesn't count as a discount, so `totalDisAmount` stays 0.
  expect((await computePrice(cart)).data).toMatchObject({ payAmount: 324, totalDisAmount: 0 })
  const { data: price } = await computePrice({
    ...cart,
    userShopCouponId: ofShop,
    userPlatformCouponId: ofPlatform[0],
  })
  expect(price).toMatchObject({
    payAmount: 300,
    totalDisAmount: 24,
    userShopCouponId: ofShop,
    skuItems: [{ salePrice: 132.05 }, { salePrice: 59.9 }],
  })
  // Another customer gets neither the card price nor the coupon, although the cart names both: 2 ×
  // 139 + 59.9 = 337.9.
  const stranger = await computePrice({ ...cart, userId: '1', userShopCouponId: ofShop })
  expect(stranger.data).toMatchObject({ payAmount: 337.9, userShopCouponId: [] })
  // The coupon discount is spread over the items, so their amounts must add up to the total. The
  // sum is compared with a tolerance because of floating-point rounding.
  expect(price.skuItems[0]!.payAmount + price.skuItems[1]!.payAmount).toBeCloseTo(300, 5)

  const sale = (payAmount: string) =>
    createOrder({
      paymentPrice: payAmount,
      name: '快速收银订单',
      orderType: 14,
      orderTypeName: '快速收银',
      userId,
      orderRemark: '',
      items: [
        {
          relationId: userId,
          shopId,
          itemName: '快速收银',
          payAmount,
          costAmount: 0,
          num: 1,
          orderRemark: '',
        },
      ],
    })
  const { data: order } = await sale(String(price.payAmount))
  expect(order).toMatchObject({ userId, paymentPrice: 300, orderName: '快速收银订单' })
  expect(await loadRecords('/mall/orderinfo/page', { shopId, orderNo: order.outTradeNo })).toMatchObject([
    { id: order.id, paymentPrice: 300, statusDesc: '待付款' },
  ])
  expect(await sale('十元')).toMatchObject({ code: 1, msg: '请输入正确的金额' })
})

test('calculates the price of goods at the counter, then orders and pays for the goods', async () => {
  const { getCheapPrice, getGoodsSku } = await import('./pricing')
  const { agentOrder, editTotalPayPrice } = await import('./orders')
  const { commonPayOrder, doQuery, getPayType } = await import('./payment')
  const { getSysDefault, getUserCoupon } = await import('./buyers')
  const { getUserInfoById } = await import('./cards')
  const { grantRechargecard } = await import('./cardProducts')
  const { getCouponinfoList } = await import('@/api/coupons')
  const userId = user.userId!
  const shopId = user.shopId!

  const grapes = await findGoods('阳光玫瑰葡萄')
  const { data: member } = await getGoodsSku({ spuid: grapes.id, userId })
  const { skuId, marketId, marketPrice } = member.spuSpecVos![2]!
  expect(member.spuSpecVos![2]).toMatchObject({ skuName: '4串家庭装', salesPrice: 139, marketPrice: 132.05 })
  expect((await getGoodsSku({ spuid: grapes.id })).data.spuSpecVos![2]).not.toHaveProperty('marketId')
  expect((await getCheapPrice({ skuIds: [skuId], userId })).data).toMatchObject([
    { id: skuId, spuId: grapes.id, activityPrice: 132.05, marketId },
  ])
  expect(await getCouponinfoList(shopId)).toContainEqual(expect.objectContaining({ name: '新年随机立减券' }))

  // Loads the list anew on each call, so that a coupon used by an order can be seen to disappear.
  const usable = async () => {
    const page = { current: 1, size: 50, descs: 'create_time' }
    const spus = [{ spuId: grapes.id, marketId: marketId! }]
    const { data } = await getUserCoupon({ ...page, belongFlag: 2, belongId: shopId, userId, spus })
    return data.records
  }
  const coupon = (await usable()).find((one) => one.premiseAmount === 200)!
  // Sends 0 as the payment price, so the amounts checked below are calculated by the back end.
  // Only orders of more than one piece use the coupon, because a single piece costs less than 200.
  const order = async (buyer: string, quantity: number) => {
    const line = { spuId: grapes.id, skuId, shopId, quantity, salePrice: 132.05, freightPrice: 0 }
    return agentOrder({
      userId: buyer,
      skus: [{ ...line, parentId: '', paymentPrice: 0, marketId: marketId!, marketPrice: marketPrice! }],
      paymentPrice: 0,
      paymentWay: 2,
      deliveryWay: 2,
      userAddressId: '',
      parentId: '',
      staging: false,
      userMessage: '',
      exitMember: buyer === userId,
      userShopCouponId: quantity > 1 ? [coupon.couponUser.id] : [],
    })
  }
  const placed = (await order(userId, 2)).data.data
  // 2 × 132.05 = 264.1, less 12 for the coupon.
  expect(placed).toMatchObject({ userId, paymentPrice: 252.1, name: '阳光玫瑰葡萄 礼盒装' })
  // The coupon is used up as soon as the order is placed, before any payment.
  expect(await usable()).not.toContainEqual(expect.objectContaining({ id: coupon.id }))
  expect(await order(userId, -2)).toMatchObject({ code: 1, msg: '请输入正确的数量' })

  const reduce = (discountAmount: string) =>
    editTotalPayPrice({ orderInfoParentId: placed.id, discountAmount })
  // 300 is more than the 252.1 to be paid. Of the next two reductions only the last one counts:
  // 252.1 - 2.1 = 250, not 240.
  expect(await reduce('300')).toMatchObject({ code: 1 })
  await reduce('10')
  expect(await reduce('2.1')).toMatchObject({ code: 0 })

  // Without `investCard`, the stored-value card could be absent from the list, and `pay` would
  // fail when it looks up "INVEST_CARD".
  const types = (await getPayType({ investCard: true, shopId })).data!
  const pay = ({ orderNo, paymentPrice }: typeof placed, tradeType: string, more?: object) =>
    commonPayOrder({
      userId,
      outTradeNo: orderNo,
      amount: paymentPrice,
      body: '葡萄',
      payType: types.find((one) => one.tradeType === tradeType)!.paymentTypeValue,
      tradeType,
      scene: 'ORDER',
      quitUrl: '127.0.0.1',
      ...more,
    })
  // `placed` still holds 252.1 from before the reduction. The back end compares the amount with
  // the current 250 and refuses.
  expect(await pay(placed, 'W_C_B')).toMatchObject({ code: 1, msg: '订单金额已变动，请重新选择收款方式' })
  const reduced = { ...placed, paymentPrice: 250 }
  expect(await pay(reduced, 'B_C', { authCode: '你好' })).toMatchObject({ code: 1 })
  const { codeUrl } = (await pay(reduced, 'W_C_B')).data!
  expect((await doQuery(placed.orderNo)).data).toBe(false)
  // Plays the customer who scans the QR code and confirms. Until then `doQuery` returns false.
  await fetch(codeUrl!, { method: 'POST', body: new URLSearchParams({ answer: 'pay' }) })
  expect((await doQuery(placed.orderNo)).data).toBe(true)
  expect(await loadRecords('/mall/orderinfo/page', { orderNo: placed.orderNo })).toMatchObject([
    { paymentPrice: 250, statusDesc: '已完成', paymentType: '1' },
  ])

  // Keeps the balance from before the payments, for the comparison further down.
  const [card] = (await getUserInfoById(userId)).data!
  const second = (await order(userId, 1)).data.data
  // The following cards belong to other shops, so only the admin can give them to the customer.
  await back.signIn('admin')
  for (const [cardId, msg] of [
    ['1124663000000000008', '只有充值卡可以付款'],
    ['1124663000000000005', '该卡仅限售卡门店使用'],
  ] as const) {
    await grantRechargecard({ cardId, shopId, userId })
    // Both payments are refused and leave the order unpaid, so it can still be paid with the
    // owner's card afterwards.
    expect(await pay(second, 'INVEST_CARD', { relationId: cardId })).toMatchObject({ code: 1, msg })
  }
  await back.signIn('owner')
  // `relationId` takes the `cardId` of the card product, not the `id` of the customer's card.
  expect(await pay(second, 'INVEST_CARD', { relationId: card!.cardId })).toMatchObject({ code: 0 })
  expect((await getUserInfoById(userId)).data![0]!.remainAmount).toBeCloseTo(
    Number(card!.remainAmount) - 132.05,
    5,
  )
  expect(await pay(second, 'CASH')).toMatchObject({ code: 1, msg: '订单已支付' })

  const walkIn = (await getSysDefault()).data!
  expect((await getSysDefault()).data).toMatchObject({ id: walkIn.id })
  const third = (await order(walkIn.id, 1)).data.data
  // The order line contains the member price and `marketId`, but this customer still pays the full
  // 139.
  expect(third).toMatchObject({ userId: walkIn.id, paymentPrice: 139 })
  expect(await pay(third, 'B_C', { authCode: '134567890123456789' })).toMatchObject({ code: 0 })
  expect((await doQuery(third.orderNo)).data).toBe(true)
})

test('registers a customer by phone number, then sells and recharges a card', async () => {
  const { queryUserLike, quickRegister } = await import('./buyers')
  const cards = await import('./cards')
  const { commonPayOrder } = await import('./payment')
  const phone = '13911112222'
  expect((await queryUserLike(phone)).data).toEqual([])
  expect(await quickRegister({ userPhone: '139' })).toMatchObject({ code: 1 })
  expect(await quickRegister({ userPhone: phone })).toMatchObject({ code: 0, msg: '注册成功' })
  expect(await quickRegister({ userPhone: phone })).toMatchObject({ code: 1, msg: '该手机号已注册' })
  // The search text comes from the middle of the number, so a match isn't limited to its
  // beginning.
  const [buyer] = (await queryUserLike('1111222')).data!
  expect(buyer).toMatchObject({ phone, type: 1 })
  const userId = buyer!.id

  const pay = (outTradeNo: string, amount: number) =>
    commonPayOrder({
      userId,
      outTradeNo,
      amount,
      body: '',
      payType: '3',
      tradeType: 'CASH',
      scene: 'RECHARGEABLE',
      quitUrl: '127.0.0.1',
    })
  // Lists only cards that can be recharged.
  const held = async () => (await cards.getUserInfoById(userId, { scene: 'recharge' })).data!

  const [offer] = (await cards.getCardType({ page: 1, size: 1000, type: 1 })).data.records
  expect(offer).toMatchObject({ price: 500, stock: -1, exp: { spus: [] } })
  const buy = (changePrice: string) =>
    cards.buyRechargecard({
      cardId: offer!.id,
      userId,
      changePrice,
      nickName: '沈小满',
      sex: '2',
      birthday: '1990-1-1',
      remark: '',
      phone,
    })
  // The reduction must not exceed the price of 500. With 20, the customer pays 480.
  expect(await buy('600')).toMatchObject({ code: 1 })
  const { outTradeNo } = (await buy('20')).data
  expect(await held()).toEqual([])
  await pay(outTradeNo, 480)
  const [card] = await held()
  // The balance is 550 although 480 was paid: it depends on the card, not on the reduced price.
  expect(card).toMatchObject({ cardId: offer!.id, remainAmount: 550, userInfo: { nickName: '沈小满' } })

  const options = await cards.getInvestOption({ cardId: offer!.id, size: 50, curren: 1 })
  const [option] = options.data.records
  const recharge = { userId, id: card!.id, amount: option!.giveAmount, investOptionId: option!.id }
  // Here `data` is the order number itself, while `buyRechargecard` returns an object with
  // `outTradeNo`.
  await pay((await cards.rechargecardRecharge(recharge)).data, Number(recharge.amount))
  // The same card gains 100, from 550 to 650. The recharged total of 600 leaves out the 50 by
  // which the first balance exceeded the price.
  expect(await held()).toMatchObject([{ id: card!.id, remainAmount: 650, totalRechargeAmount: 600 }])
  // The card belongs to someone other than customer "1", so the recharge is refused.
  expect(await cards.rechargecardRecharge({ ...recharge, userId: '1' })).toMatchObject({ code: 1 })
})

test('loads the services of another shop, and whether prices can be reduced by hand', async () => {
  const { getServiceList } = await import('./cards')
  const { getShopReduce } = await import('./pricing')
  const [salon] = await loadRecords<{ id: string }>('/mall/shopinfo/page', { name: '素颜坊' })
  // `as const` keeps the type of `goodsType` as the literal 2 that `getServiceList` requires. The
  // same object serves as request and as expected fields.
  const offered = { goodsType: 2, shopId: salon!.id } as const
  expect((await getServiceList(offered)).data).toContainEqual(expect.objectContaining(offered))
  expect((await getShopReduce()).data).toBe(true)
})
