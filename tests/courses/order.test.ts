/*
 * Checks the page that confirms an order, from the price calculation to the stored result. The
 * page reads its goods from local storage, so goodsFor first builds them from real products and
 * openOrder stores them before opening the route. openOrder also records the body of each order
 * request, which lets the tests count orders as well as inspect them. Variations such as a pickup
 * point or an enterprise are passed in as extra storage entries.
 */
import { inject, test } from 'vitest'
import {
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

const route = 'microClass/pages/order/order-confirm/index'

interface Goods {
  id: string
  name: string
  skus: { id: string; salesPrice: string }[]
  pointsDeductSwitch: number
}

/** Returns the goods that another page leaves for the order page: two products of the user's school, the second one twice. */
async function goodsFor(stored: Record<string, string>) {
  // A page of its own is opened for this, because the request needs the access token and the shop
  // id that the app keeps in local storage.
  const page = await openApp(inject('app'), { stored })
  const lines = await page.evaluate(async () => {
    const headers = { Authorization: `Bearer ${localStorage.CLOUD_ACCESS_TOKEN}` }
    const { id } = JSON.parse(localStorage.shopId!)
    const { data } = await (await fetch(`/mall/goodsspu/page?shopId=${id}&size=2`, { headers })).json()
    // The position sets the quantity, so the first product is ordered once and the second 1 + 1 =
    // 2 times.
    return (data.records as Goods[]).map(({ id: spuId, name: spuName, skus, pointsDeductSwitch }, at) => ({
      spuId,
      skuId: skus[0]!.id,
      quantity: 1 + at,
      salesPrice: skus[0]!.salesPrice,
      spuName,
      shopInfo: { id },
      pointsDeductSwitch: String(pointsDeductSwitch),
    }))
  })
  return { 'param-orderConfirm': JSON.stringify(lines) }
}

/**
 * Entries in more are spread last and therefore replace stored login data or goods with the same
 * key.
 */
async function openOrder(query = '', more: Record<string, string> = {}) {
  const stored = await loginStorageOf('coach')
  const goods = await goodsFor(stored)
  const page = await openApp(`${inject('app')}/#/${route}${query}`, {
    stored: { ...stored, ...goods, ...more },
    expected: lostAnswerError,
  })
  // Attempts are recorded when they are sent, so an order whose response gets lost is counted too.
  const orders: Record<string, unknown>[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('/mallapi/orderinfo/new')) orders.push(request.postDataJSON())
  })
  return { ...userActions(page), orders, submit: page.getByRole('button', { name: '提交订单' }) }
}

test('places an order for goods only once if the response is lost', async () => {
  const { page, shown, orders, submit, answer } = await openOrder()
  const points = shown.getByRole('checkbox', { name: '积分抵扣' })
  await expect(points).toContainText('共1520，可用抵扣')
  await expect(submit).toBeEnabled()

  // Delays the price calculation, to check that the order can't be submitted in the meantime.
  let price = () => {}
  // The promise runs its callback immediately, so price already refers to resolve when the route
  // below is set up. Calling it lets the held request continue.
  const waiting = new Promise<void>((resolve) => (price = resolve))
  await page.route('**/orderinfo/computePrice', async (one) => waiting.then(() => one.continue()), {
    times: 1,
  })
  await points.click()
  await expect(submit).toBeDisabled()
  price()
  // The 1520 points shown above are worth 15.2 yuan, that is, 100 points for each yuan.
  await expect(points).toContainText('抵扣：-15.2元')

  // The response to the order is lost, and the request that checks the latest orders fails as well.
  await loseNextAnswer(page, '**/mallapi/orderinfo/new')
  // Only the second lookup of the orders fails. The first one and those after the reload get
  // through.
  let looks = 0
  await page.route('**/mall/orderinfo/page?**', (one) => (++looks === 2 ? one.abort() : one.continue()))
  await submit.click()
  await answer('没有收到答复')
  await page.reload()
  // This tap must find the order that was placed before the reload. The check of orders below
  // fails if a second request is sent.
  await submit.click()
  await expect(shown.getByText('订单已提交')).toBeVisible()
  await expect(submit).toBeDisabled()
  expect(orders).toHaveLength(1)
  expect(orders[0]).toMatchObject({
    orderTag: 4,
    deliveryWay: 2,
    userAddressId: null,
    enablePoint: true,
    skus: [{ quantity: 1 }, { quantity: 2 }],
  })
  // An order without enterprise data must leave the property out altogether.
  expect(orders[0]).not.toHaveProperty('enterpriseId')
  await page.reload()
  await expect(shown.getByText('没有待确认的商品')).toBeVisible()
})

test('requires a phone number for an order that the customer picks up', async () => {
  // The id of this point has to reappear in the order as afhalenId.
  const point = {
    id: '77',
    name: '狮山菜场',
    city: '苏州市',
    longitude: 120.5,
    latitude: 31.3,
    distance: 1.2,
  }
  const more = { MicroShopInfo: JSON.stringify(point) }
  const { page, shown, field, expectToast, orders, submit } = await openOrder('?Micro=1', more)
  await expect(shown.getByText('距离1.2km')).toBeVisible()
  await submit.click()
  await expectToast('请输入您的手机号')
  // Copied phone numbers often contain spaces. The field only allows eleven characters, so the spaces have to be removed first.
  await field('联系方式').click()
  // The text arrives in one piece, as with pasting, and not key by key. It has 13 characters with
  // the two spaces and 11 without them.
  await page.keyboard.insertText('138 0000 1111')
  await submit.click()
  await expect(shown.getByText('订单已提交')).toBeVisible()
  // The array must match in length as well, so the earlier tap without a phone number may not have
  // sent an order.
  expect(orders).toMatchObject([{ afhalenId: '77', buyersPhone: '13800001111' }])
})

test('lets an employee order goods for the enterprise or for themselves', async () => {
  const more = { firm_info: '{"id":"9"}', TabsNum: '1' }
  const one = await openOrder('', more)
  await one.press('企业下单')
  await expect(one.shown.getByText('订单已提交')).toBeVisible()
  expect(one.orders).toMatchObject([{ enterpriseId: '9' }])

  // Starts again with the same enterprise data, but uses the ordinary button. The order must then
  // be free of the enterprise id.
  const other = await openOrder('', more)
  await other.submit.click()
  await expect(other.shown.getByText('订单已提交')).toBeVisible()
  expect(other.orders[0]).not.toHaveProperty('enterpriseId')
  // The enterprise data must be gone after the order, so that it can't affect a later one.
  expect(await other.page.evaluate(() => localStorage.firm_info)).toBeUndefined()
})
