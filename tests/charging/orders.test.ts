/*
 * Checks the filters of two order lists by the requests they send as well as by the rows they
 * show. openOrders opens a list and returns an asked function, which performs an action and gives
 * back the query parameters of the request it causes. Filters add up across the steps, so each
 * expectation depends on the ones before it.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const openOrders = async (route: string) => {
  const address = `${inject('app')}/#/iotChargingPilePackage/pages/${route}`
  const actions = userActions(await openApp(address, { stored: await loginStorageOf('site') }))
  const asked = async (deed: () => Promise<void>) => {
    // Starts waiting before the action runs, since a request sent at once would otherwise be
    // missed.
    const [request] = await Promise.all([actions.page.waitForRequest(/OrderInfo\/page/), deed()])
    return Object.fromEntries(new URL(request.url()).searchParams)
  }
  return { ...actions, asked }
}
/**
 * A changed filter must start again from the first page.
 */
const first = { current: '1', size: '10' }

test('filters charging orders by status and order number', async () => {
  const siteId = '1512740000000000005'
  const { rows, press, field, tab, asked } = await openOrders(`chargeOrder/index?siteId=${siteId}`)
  await expect(rows.first()).toContainText(/订单编号：\d+.*充电地点： 城东新能源充电站.*\d+\.\d\d 元/s)

  expect(await asked(() => tab('充电中'))).toEqual({ ...first, siteId, status: '0' })
  expect(await asked(() => tab('充电异常'))).toEqual({ ...first, siteId, status: '2' })
  // Takes the second matching row, so that a search that merely returns the top row would fail.
  const wanted = rows.filter({ hasText: '充电异常' }).nth(1)
  const orderNo = /\d{15,}/.exec((await wanted.textContent())!)![0]
  // Numbers that are copied from a chat may have spaces around them.
  await field('输入订单号搜索').fill(` ${orderNo} `)
  expect(await asked(() => press('搜索'))).toEqual({ ...first, siteId, orderNo, status: '2' })
  await expect(rows).toHaveCount(1)
  await expect(rows).toContainText(orderNo)

  // Showing all orders drops the status but keeps the order number. Clearing the field then
  // removes orderNo from the request altogether instead of sending it empty.
  expect(await asked(() => tab('全部'))).toEqual({ ...first, siteId, orderNo })
  await field('输入订单号搜索').fill('')
  expect(await asked(() => press('搜索'))).toEqual({ ...first, siteId })
})

test('lists unpaid overstay fees for cars that have finished charging', async () => {
  const { rows, tab, asked } = await openOrders('occupyOrder/index')
  await expect(rows.filter({ hasText: '已支付' }).first()).toContainText(
    /超时时间：\d+分钟.*占枪费用：\d+\.\d\d 元/s,
  )
  expect(await asked(() => tab('未支付'))).toEqual({ ...first, status: '0' })
  await expect(rows.filter({ hasText: '已支付' })).toHaveCount(0)
  await expect(rows.first()).toContainText('未支付')
})
