/*
 * Runs the app's own endpoint functions against a test back end and checks the replies they
 * return. The owner is signed in before each test, and the API modules are imported inside the
 * tests and helpers, so none of them is requested here before that sign-in. The helpers look up
 * products and orders by query, because later calls need their ids. Two tests also follow a state
 * change: a priced cart becomes an unpaid order, and an appointment goes from open to written off.
 */
import { beforeEach, expect, test } from 'vitest'
import { idsOf } from '../../sandbox/frame/values'
import { backEnd } from '../../tests/backend'

const back = backEnd()

let user: Awaited<ReturnType<typeof back.signIn>>
beforeEach(async () => void (user = await back.signIn('owner')))

/**
 * Queries a paged list directly through the request layer and unwraps its records. A search
 * without matches gives an empty array, so callers that take the first entry get undefined.
 */
async function list<Row>(url: string, params: object): Promise<Row[]> {
  const { request } = await import('@/api/layers')
  return (await request<{ records: Row[] }>({ url, params })).data.records
}

const goodsNamed = async (name: string) =>
  (await list<{ id: string; skus: { id: string }[] }>('/mall/goodsspu/page', { name }))[0]!

// toMatchObject compares arrays by length too, so each empty object stands for one more entry
// whose content doesn't matter.
test('every endpoint is answered', async () => {
  const { goodsGet, goodsSpecGet } = await import('./goods/api/goods')
  const { getMotormanInfo, orderlogistics } = await import('./orders/api/delivery')
  const { serviceOrderList } = await import('./orders/api/consultations')
  const { getShopReduce } = await import('./counter/api/pricing')
  const { pointsConfigGet, userInfoGet } = await import('./customers/api/customers')
  const { getCustomCode, getCustomList } = await import('./customers/api/enterpriseMessenger')
  const { getInvestList } = await import('./finance/api/recharge')
  const { getFormDetail } = await import('./workOrders/api/forms')

  const { id } = await goodsNamed('阳光玫瑰葡萄')
  const [delivered] = await list<{ deliveryOrderSn: string }>('/mall/orderinfo/page', {
    orderType: 7,
    status: 2,
  })
  // Signing in the worker doesn't change `user`, which still holds the owner's ids for the calls
  // below.
  const technician = await back.signIn('worker')
  const questions = { technician_user_id: technician.id, page: 2, limit: 10 }

  // All requests start while this array is built, and the loop then awaits them one by one. They
  // must therefore not depend on each other's effects. The question list has 13 entries at 10 per
  // page, so page 2 holds 3.
  for (const [call, data] of [
    [goodsGet(id), { id, skus: [{ salesPrice: '39' }, { salesPrice: '76' }, { salesPrice: '139' }] }],
    [goodsSpecGet({ spuId: id }), [{ value: '规格', leaf: [{ value: '1串' }, {}, {}] }]],
    [orderlogistics(), expect.arrayContaining([expect.objectContaining({ companyCode: 'SF' })])],
    [serviceOrderList(questions), { count: 13, list: [{ id: expect.stringMatching(/^\d{19}$/) }, {}, {}] }],
    [getShopReduce(), true],
    [userInfoGet(user.userId!), { id: user.userId, point: expect.any(Number) }],
    [pointsConfigGet(), {}],
    [getCustomList(), []],
    [getCustomCode({ code: '1' }), {}],
    [getInvestList({ current: 1, size: 10 }), { records: [{ amount: 100 }, {}, {}, {}] }],
    [getFormDetail(idsOf('remarkgroupuserecord')()), [{ name: '紧急程度', type: 4 }, {}, {}, {}]],
  ] as const)
    expect(await call).toMatchObject({ code: 0, data })
  // This call is outside the loop because its reply reports success in `status` instead of `code`.
  expect(await getMotormanInfo({ order_sn: delivered!.deliveryOrderSn })).toMatchObject({
    status: 0,
    data: { phone: '13800000005' },
  })
})

test('a cart is priced with card and coupons, and the amount paid becomes an order', async () => {
  const { computePrice } = await import('./counter/api/pricing')
  const { createOrder } = await import('./counter/api/quickCash')
  const { getCouponsX } = await import('./marketing/api/coupons')
  const [grapes, apples] = [await goodsNamed('阳光玫瑰葡萄'), await goodsNamed('洛川苹果')]
  const userId = user.userId!
  const shopId = user.shopId!
  const [card] = await list<{ id: string }>('/mall/rechargecard/user/page', { userId })
  // Collects the coupons with a threshold of 200, which the cart below exceeds. The ids come from
  // `couponUser`, not from the coupon itself, and these are what the pricing call takes.
  const coupons = async (belongFlag: 1 | 2, belongId: string) => {
    const page = { searchCount: false, current: 1, size: 50, descs: 'create_time' }
    const { records } = (await getCouponsX({ ...page, belongFlag, belongId })).data
    return records.filter((coupon) => coupon.premiseAmount === 200).map((coupon) => coupon.couponUser!.id)
  }
  const [ofShop, ofPlatform] = [await coupons(2, shopId), await coupons(1, user.tenantId)]

  // Only the grapes carry the card's id, so the card lowers their price but not that of the
  // apples.
  const cart = {
    userId,
    skuItems: [
      { spuId: grapes.id, skuId: grapes.skus[2]!.id, num: 2, marketId: card!.id },
      { spuId: apples.id, skuId: apples.skus[0]!.id, num: 1 },
    ],
  }
  // With the card, the grapes cost 132.05 instead of 139: 2 × 132.05 + 59.9 = 324. The card's
  // reduction isn't counted in `totalDisAmount`, which stays 0.
  expect((await computePrice(cart)).data).toMatchObject({ payAmount: 324, totalDisAmount: 0 })
  const { data: price } = await computePrice({
    ...cart,
    userShopCouponId: ofShop,
    userPlatformCouponId: ofPlatform[0],
  })
  // The coupons take off 24, and 324 − 24 = 300. They leave the unit prices alone and show up only
  // in the amounts to pay.
  expect(price).toMatchObject({
    payAmount: 300,
    totalDisAmount: 24,
    userShopCouponId: ofShop,
    skuItems: [{ salePrice: 132.05 }, { salePrice: 59.9 }],
  })
  // For another user, neither the card nor the coupons count: 2 × 139 + 59.9 = 337.9. The coupon
  // ids are dropped from the reply instead of causing an error.
  const stranger = await computePrice({ ...cart, userId: '1', userShopCouponId: ofShop })
  expect(stranger.data).toMatchObject({ payAmount: 337.9, userShopCouponId: [] })
  // The discount is spread over the two items, so their shares must add up to the total again. The
  // comparison allows for floating-point rounding.
  expect(price.skuItems[0]!.payAmount + price.skuItems[1]!.payAmount).toBeCloseTo(300, 5)

  // Uses the same amount for the order and its single item, so that the two can't differ.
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
  expect(await list('/mall/orderinfo/page', { shopId, orderNo: order.outTradeNo })).toMatchObject([
    { id: order.id, paymentPrice: 300, statusDesc: '待付款' },
  ])
  // An amount that isn't a number comes back as a reply with code 1. The promise doesn't reject.
  expect(await sale('十元')).toMatchObject({ code: 1, msg: '请输入正确的金额' })
})

test('an appointment is written off once', async () => {
  const { adminGetShopStaff, appointOrderList, phpAppQrDetail, writeoffOrder } =
    await import('./appointments/api/writeOff')
  const orderId = idsOf('appointorder')()
  const { data: appointment } = await appointOrderList({ orderId })
  expect(appointment).toMatchObject({ orderId, status: 2 })
  const { data: code } = await phpAppQrDetail({ orderId })
  expect(await (await fetch(code.url)).text()).toContain('<svg')

  const { data: staff } = await adminGetShopStaff({ shopId: appointment.shopId! })
  // A function, because each call has to send a new request. The first moves the appointment from
  // status 2 to 4, and the second must be refused.
  const writeOff = () => writeoffOrder({ orderId, writeOffUserId: staff[1]!.staffId })
  expect(await writeOff()).toMatchObject({ code: 0 })
  expect(await writeOff()).toMatchObject({ code: 1, msg: '该订单已取消或者不可用！' })
  expect((await appointOrderList({ orderId })).data).toMatchObject({
    status: 4,
    shopStaff: staff[1]!.staffName,
  })
})

test('a technician applies once, without an account', async () => {
  const { handleAppointTechnician } = await import('./onboarding/api/technicians')
  const application = { phone_tel: '13912345678' } as Parameters<typeof handleAppointTechnician>[0]
  expect(await handleAppointTechnician(application)).toMatchObject({ code: 0, message: '提交成功' })
  // A repeated application also has code 0, so only the message tells it from a new one.
  expect(await handleAppointTechnician(application)).toMatchObject({ code: 0, message: '已经提交过记录' })
})
