/*
 * Drives the order detail page of the mall through a real browser: sending goods, correcting
 * waybills, reviewing bank transfers, changing prices and printing pictures. `openOrder` logs in
 * as the owner, asks the back end for an order that fits the test and opens it with `openDetail`;
 * `tap` and `orderTag` then act on the visible page. The tests really change the orders that they
 * find, so a later search by the same status gives another order. A second page in the same
 * browser context plays a colleague, and intercepted requests play refusals and lost responses.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  pickInSheet,
  loginStorageOf,
  topPage,
} from '../browser'

setUpTestBrowser()

/**
 * Waits for the heading, so that callers can use the page at once. It also serves to load the
 * order again after a change, because the tag may still show the previous status.
 */
async function openDetail(page: Page, id: string) {
  await page.goto(`${inject('app')}/#/adminPackage/pages/mall/order/detail?id=${id}`)
  await topPage(page).getByRole('heading', { name: '订单详情' }).waitFor()
}

/** Opens an order of the owner's shop with this status. `name` is a part of the first product's name. */
async function openOrder(status: number, name = '', minItems = 1) {
  const stored = await loginStorageOf('owner')
  const page = await openApp('about:blank', { stored, expected: lostAnswerError })
  // The wait has to start before the navigation, otherwise a quick response could be missed.
  // Awaiting this promise twice below gives the same response.
  const listing = page.waitForResponse(/orderinfo\/countAll/)
  await page.goto(inject('app'))
  const { shopId } = Object.fromEntries(new URL((await listing).url()).searchParams)
  // Borrows the login header from the app's own request, so that the test can query the back end
  // directly for the same shop.
  const { authorization } = await (await listing).request().allHeaders()
  const answer = await page.request.get(`${inject('app')}/mall/orderinfo/page`, {
    params: { shopId: shopId!, status, orderType: 1, deliveryWay: 1, size: 100 },
    headers: { authorization: authorization! },
  })
  // At most 100 orders are searched, the `size` of the request.
  const { records } = (await answer.json()).data as {
    records: {
      id: string
      noGoodsType: number
      listOrderItem: { spuName: string; isRefunded: boolean }[]
    }[]
  }
  // Skips orders with a truthy `noGoodsType` and those with too few items that aren't refunded.
  // With `minItems` of at least 1, an order without items fails that check before `items[0]` is
  // read. If nothing matches, the destructuring throws and the test ends here.
  const { id } = records.find(
    ({ noGoodsType, listOrderItem: items }) =>
      !noGoodsType &&
      items.filter((item) => !item.isRefunded).length >= minItems &&
      items[0]!.spuName.includes(name),
  )!
  await openDetail(page, id)
  return { page, id, shopId }
}

const tap = (page: Page, name: string) => topPage(page).getByRole('button', { name, exact: true }).click()
const orderTag = (page: Page) => topPage(page).locator('.head > .tag')

test('asks which goods to send if a colleague has already sent the selected goods', async () => {
  // Two items are needed, so that one is still unsent after the colleague has sent the other.
  const { page } = await openOrder(1, '', 2)
  await tap(page, '发货')
  // Both pages load the order before either sends anything, so the second one works with outdated
  // data.
  const colleague = await page.context().newPage()
  await colleague.goto(page.url())
  for (const phone of [colleague, page]) {
    // The goods are selected at first, so this tap clears the selection, and the next one selects
    // a single item. Both phones therefore choose the same item.
    await topPage(phone).getByRole('checkbox', { name: '全选' }).click()
    await topPage(phone).getByRole('checkbox').first().click()
    await tap(phone, '提交')
    const sheet = phone.getByRole('dialog', { name: '订单发货' })
    await sheet.getByLabel('编号').fill('SF1001')
    await sheet.getByRole('button', { name: '物流公司' }).click()
    await pickInSheet(phone, '顺丰')
    await sheet.getByRole('button', { name: '确认发货' }).click()
    // The colleague comes first in the loop and succeeds. The same steps on `page` must then be
    // refused.
    await phone.getByText(phone === page ? '所选商品已发货或已退款' : '发货成功').waitFor()
  }
  // The refusal must also drop the old selection. The remaining item isn't selected in its place,
  // so the user has to choose again.
  await tap(page, '提交')
  await page.getByText('请选择商品').waitFor()
})

test("keeps a colleague's corrected waybill number, and sends goods only once after a lost response", async () => {
  const { page } = await openOrder(1, '', 2)
  await tap(page, '发货')
  const { shown, answer, expectToast } = userActions(page)
  const sheet = (phone: Page, name: string) => phone.getByRole('dialog', { name })
  const confirm = (phone: Page, name: string) =>
    sheet(phone, name).getByRole('button', { name: '确认发货' }).click()
  await tap(page, '提交')
  await sheet(page, '订单发货').getByLabel('编号').fill('SF1111')
  await sheet(page, '订单发货').getByRole('button', { name: '物流公司' }).click()
  await pickInSheet(page, '顺丰')

  // The parcel is stored, but the response and all following requests for the order get lost.
  const requests: string[] = []
  await page.route(/sendGoods/, async (route) => {
    // `route.fetch()` passes the POST on to the back end, which stores the parcel, and the abort
    // then hides the answer from the app. Other matching requests are aborted without being passed
    // on, so the app can't find out what happened.
    if (route.request().method() === 'POST') requests.push((await route.fetch()).statusText())
    await route.abort()
  })
  await confirm(page, '订单发货')
  await answer('没有收到答复')
  await page.unrouteAll()
  // Counts a further attempt to send, but lets it through. The `$` keeps addresses with something
  // after `sendGoods` out of the count.
  await page.route(/sendGoods$/, (route) => (requests.push('again'), route.continue()))
  await confirm(page, '订单发货')
  await expectToast('发货成功')
  // The one entry comes from the first POST. If the second confirmation had sent the goods again,
  // 'again' would be the second entry.
  expect(requests).toHaveLength(1)

  const colleague = await page.context().newPage()
  await colleague.goto(page.url())
  // Both sheets open before either is saved, so the sheet on `page` still holds SF1111 when the
  // colleague stores SF2222.
  for (const phone of [page, colleague]) await tap(phone, '修改单号')
  await sheet(colleague, '修改单号').getByLabel('编号').fill('SF2222')
  await confirm(colleague, '修改单号')
  await topPage(colleague).getByText('编号：SF2222').waitFor()
  // Changes the remark and leaves the outdated number alone. Saving must send the change without
  // putting SF1111 back, so both SF2222 and the new remark have to appear below.
  await sheet(page, '修改单号').getByLabel('发货备注').fill('轻放')
  await confirm(page, '修改单号')
  await expectToast('success')
  await expect(shown).toContainText('编号：SF2222')
  await expect(shown).toContainText('轻放')
})

test('sends an order in two parcels, corrects a waybill and tracks the parcels until they arrive', async () => {
  const { page, id } = await openOrder(1, '', 2)
  await expect(orderTag(page)).toHaveText('待发货')
  await tap(page, '发货')

  // Locators are evaluated anew at each use, so these stay valid when the goods list changes after
  // a parcel. `items` also matches the box for selecting all, which is a checkbox too.
  const items = topPage(page).getByRole('checkbox')
  const all = topPage(page).getByRole('checkbox', { name: '全选' })
  await expect(all).toBeChecked()
  await all.click()
  await tap(page, '提交')
  await page.getByText('请选择商品').waitFor()
  await items.first().click()
  await tap(page, '提交')
  const sheet = page.getByRole('dialog', { name: '订单发货' })
  const send = sheet.getByRole('button', { name: '确认发货' })
  // The number is checked before the company: the first attempt complains about the number, and
  // the second, with a number, about the company.
  await send.click()
  await expect(page.locator('.toast')).toHaveText('请填写物流单号')
  await sheet.getByLabel('编号').fill('SF1001')
  await send.click()
  await expect(page.locator('.toast')).toHaveText('请选择物流公司')
  await sheet.getByRole('button', { name: '物流公司' }).click()
  await pickInSheet(page, '顺丰')
  await sheet.getByLabel('发货备注').fill('轻放')
  const refusal = { code: 1, msg: '快递单号已存在', data: null }
  // Answers one request with a refusal and leaves the next to the back end. The second tap on
  // `send` works without filling in anything again, so the sheet must stay open with its data.
  await page.route('**/sendGoods', (route) => route.fulfill({ json: refusal }), { times: 1 })
  await send.click()
  await page.getByText('快递单号已存在').waitFor()
  const sending = page.waitForRequest(/orderinfo\/sendGoods$/)
  await send.click()
  // The ids have 19 digits and must remain strings, because a JavaScript number is exact only up
  // to about 16 digits. One id in the list shows that the other item isn't sent along.
  expect((await sending).postDataJSON()).toEqual({
    orderId: id,
    orderItemIds: [expect.stringMatching(/^\d{19}$/)],
    logisticsCode: 'SF',
    logisticsName: '顺丰速运',
    logisticsNo: 'SF1001',
    remark: '轻放',
  })
  await page.getByText('发货成功').waitFor()

  await tap(page, '修改单号')
  const correction = page.getByRole('dialog', { name: '修改单号' })
  // The spaces must be removed before sending: 'SF 20 02 ' arrives as 'SF2002' in the request
  // below.
  await correction.getByLabel('编号').fill('SF 20 02 ')
  const correcting = page.waitForRequest(/updateGoodsLogisticsNo/)
  await correction.getByRole('button', { name: '确认发货' }).click()
  // Company and remark weren't entered again, so the sheet has to start with the values of the
  // stored parcel.
  expect((await correcting).postDataJSON()).toEqual({
    logisticsOrderId: expect.stringMatching(/^\d{19}$/),
    logisticsCode: 'SF',
    logisticsName: '顺丰速运',
    logisticsNo: 'SF2002',
    remark: '轻放',
  })
  await topPage(page).getByText('编号：SF2002').waitFor()
  // After the first parcel, the goods that are left are selected by default, so the second parcel
  // needs no tap on a checkbox.
  await expect(all).toBeChecked()
  await tap(page, '提交')
  await expect(sheet.getByLabel('编号')).toHaveValue('')
  await sheet.getByLabel('编号').fill('SF3003')
  await sheet.getByRole('button', { name: '物流公司' }).click()
  await pickInSheet(page)
  // The response gets lost. The app must not show an error, because the user would send the goods again.
  await loseNextAnswer(page, '**/sendGoods')
  await send.click()
  await page.getByText('发货成功').waitFor()
  // With both items sent, nothing is left to select, and the box for selecting all is gone as
  // well.
  await expect(items).toHaveCount(0)
  await tap(page, '返回')
  await expect(orderTag(page)).toHaveText('待收货')

  await page.goto(`${inject('app')}/#/adminPackage/pages/mall/order/logistics?id=${id}`)
  await topPage(page).getByText('共2个包裹').waitFor()
  const track = page.getByRole('dialog', { name: '物流信息' })
  for (const parcel of [0, 1]) {
    const look = async () => {
      await topPage(page).getByRole('button', { name: '查看详情' }).nth(parcel).click()
      await track.waitFor()
    }
    await look()
    await track.getByText('暂无物流信息').waitFor()
    // The local back end advances a parcel by one stop at each look. The first look is empty and
    // the next four show one new stop each, with the newest at the top. The sheet must be closed
    // before each look to reach the button below it.
    for (const stop of ['已揽收', '已到达', '正在派送', '已签收']) {
      await track.getByRole('button', { name: '关闭' }).click()
      await look()
      await expect(track.getByRole('listitem').first()).toContainText(stop)
    }
    await track.getByRole('button', { name: '关闭' }).click()
  }
  // When the tracking events of a delivered parcel are loaded again, the local back end marks the order as completed.
  await topPage(page).getByRole('button', { name: '查看详情' }).first().click()
  await track.getByRole('button', { name: '关闭' }).click()
  await openDetail(page, id)
  await expect(orderTag(page)).toHaveText('已完成')
})

test("doesn't select goods with a refund request when an order is sent", async () => {
  // The order is found by the name of its first product, the one with the refund request.
  const { page } = await openOrder(1, '洛川苹果')
  await tap(page, '发货')
  const item = topPage(page).getByRole('checkbox', { name: /洛川苹果/ })
  await expect(item).toContainText('退款申请中')
  await expect(item).not.toBeChecked()
})

test('accepts a bank transfer, and cancels another order whose transfer is rejected', async () => {
  const { page, id } = await openOrder(9)
  await tap(page, '审核订单')
  await page.getByRole('radio', { name: '审核通过' }).click()
  const accepting = page.waitForRequest(/orderStatusToPay/)
  await page.getByRole('button', { name: '审核通过' }).click()
  // The accepting request carries `cancel: true` as well. What shows the acceptance is the tag 待发货
  // after loading the order again.
  expect((await accepting).postDataJSON()).toEqual({ cancel: true, id })
  await page.getByText('审核成功').waitFor()
  await openDetail(page, id)
  await expect(orderTag(page)).toHaveText('待发货')

  // The first order has left status 9 by now, so this search finds a different one.
  const other = await openOrder(9)
  await tap(other.page, '审核订单')
  // Rejection is preselected, so the button already reads 取消订单 without a tap on a radio button.
  await expect(other.page.getByRole('radio', { name: '审核驳回，取消订单' })).toBeChecked()
  await other.page.getByRole('button', { name: '取消订单' }).click()
  await other.page.getByText('取消成功').waitFor()
  await openDetail(other.page, other.id)
  await expect(orderTag(other.page)).toHaveText('已取消')
})

test('changes the price of an unpaid item, and keeps a refused price for correction', async () => {
  const { page } = await openOrder(0)
  await topPage(page).getByRole('button', { name: '改价' }).first().click()
  const price = page.getByRole('textbox', { name: '价格' })
  await price.fill('')
  await page.getByRole('dialog').getByRole('button', { name: '改价' }).click()
  await page.getByRole('alert').getByText('价格必须填写').waitFor()
  await price.fill('99999')
  await page.getByRole('dialog').getByRole('button', { name: '改价' }).click()
  await page.getByText('改价不能超过原价的两倍').waitFor()
  // The sheet stays open with the refused price, so the user can edit it. After the accepted 1.5
  // it must close.
  await expect(price).toHaveValue('99999')
  await price.fill('1.5')
  await page.getByRole('dialog').getByRole('button', { name: '改价' }).click()
  await page.getByText('修改成功').waitFor()
  await expect(price).toBeHidden()
})

test("prints a customer's picture on a long press, and only counts successful prints", async () => {
  // Needed for its ids alone. The test itself runs in a second session with another selected shop.
  const { id, shopId } = await openOrder(3, '礼盒')
  // Selects another shop than the order's shop. The picture must still be printed in the order's shop.
  const page = await openApp('about:blank', {
    stored: { ...(await loginStorageOf('owner')), shopId: '{"id":"1"}' },
  })
  const counted: string[] = []
  // Listens before the first print, so no request escapes. Counting requests are collected, and
  // print requests are checked for the shop of the order.
  page.on('request', (request) => {
    if (request.url().includes('cancelPrintTime')) counted.push(request.postDataJSON().store_id)
    else if (request.url().includes('printImg')) expect(request.url()).toContain(`shopId=${shopId}`)
  })

  const print = async (name: string, press: object) => {
    // `press` makes the click a long press: a `delay` of 700 holds the button down for 700 ms, and
    // a right click has to lead to the same question.
    await topPage(page).getByRole('button', { name }).click(press)
    await userActions(page).answer('是否要打印图片')
    await page.getByText('开始打印').waitFor()
  }
  await openDetail(page, id)
  await print('贺卡封面 1', { delay: 700 })
  // Leaves the page. The result of the print must still be shown.
  await tap(page, '首页')
  await page.getByText('打印成功').waitFor()
  await openDetail(page, id)
  await print('贺卡内页照片 3', { button: 'right' })
  await page.getByText('打印失败').waitFor()
  // Two prints were started, but the failed one must not be counted. The single entry is also the
  // shop of the order, not the selected shop with id 1.
  expect(counted).toEqual([shopId])

  const preview = page.locator('.van-image-preview')
  // A long press must not open the preview as well. The short tap below does.
  await expect(preview).toHaveCount(0)
  await topPage(page).getByRole('button', { name: '贺卡内页照片 1' }).click()
  await preview.waitFor()
})
