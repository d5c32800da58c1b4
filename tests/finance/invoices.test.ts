/*
 * Opens the invoice page in a browser and checks both the total of selected orders and the kind of
 * invoice list that the page requests. `open` logs in as the owner, adds an optional query and
 * stored values, and returns the page together with its user actions. The first test replaces the
 * order list with fixed amounts. The second reads the query parameters of the requests that a
 * change of tab causes.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const open = async (query = '', stored = {}) =>
  userActions(
    await openApp(`${inject('app')}/#/assetPackage/pages/invoiceManager/invoiceManager${query}`, {
      stored: { ...(await loginStorageOf('owner')), ...stored },
    }),
  )

test('calculates the exact total of the orders that the user selects for an invoice', async () => {
  const { page, shown, rows, press, expectToast, answer } = await open()
  const answerWith = (...amounts: string[]) =>
    page.route('**/newapi/index.php?app=order&act=list*', (route) => {
      // The index of each amount becomes its order id, so '0.10' belongs to order 0 with the
      // number D0.
      const list = amounts.map((order_amount, order_id) => ({
        order_id,
        order_sn: `D${order_id}`,
        order_amount,
      }))
      // The field `resulet` holds JSON text, not an object, so the list is serialized here and
      // once more with the whole response.
      return route.fulfill({ json: { resulet: JSON.stringify({ status: 0, data: { list } }) } })
    })
  await answerWith('0.10', '0.20', '0.00')
  await press('申请发票')
  const order = (at: number) => rows.nth(at).getByRole('checkbox')
  const asked = shown.locator('.foot')

  // The third order costs 0.00. It must be refused on the tap itself and stay unchecked, so it
  // can't take part in the total below.
  await order(2).click()
  await expectToast('发票申请金额不能为0')
  await expect(order(2)).not.toBeChecked()
  await order(0).click()
  await order(1).click()
  // With plain floating-point addition, 0.10 + 0.20 gives 0.30000000000000004, and this text
  // wouldn't match.
  await expect(asked).toContainText('￥0.3申请开票')
  await press('申请开票')
  await expectToast('功能开发中，敬请期待')

  // A second tap on each order clears the selection, which must bring the total back to zero and
  // block the request.
  await order(0).click()
  await order(1).click()
  await expect(asked).toContainText('￥0.00')
  await press('申请开票')
  await answer('请至少选择一个可申请的发票且申请金额大于0')
})

test("shows either the invoices that a shop has to issue, or the user's own invoice applications", async () => {
  const shop = await open('?type=1&shop_id=1512740000000000001')
  await shop.tab('待开发票')
  await expect(shop.rows.nth(1)).toContainText('处理发票')
  await expect(shop.shown.getByText('已开票')).toHaveCount(0)
  await expect(shop.shown.getByRole('button', { name: '申请发票' })).toHaveCount(0)

  // Call this before the tap that causes the request, as the `Promise.all` calls do. A wait that
  // starts later could miss it.
  const asked = (page = shop.page) =>
    page.waitForRequest(/act=list/).then((one) => new URL(one.url()).searchParams)
  const [issued] = await Promise.all([asked(), shop.tab('已开发票')])
  expect([issued.get('target_user_id'), issued.get('status')]).toEqual([null, '1'])

  const customer = await open()
  const [bound] = await Promise.all([asked(customer.page), customer.tab('待开发票')])
  expect(bound.get('target_user_id')).toMatch(/^\d{19}$/)

  // Stored values are spread after those of the login, so this `userData` takes precedence. Both
  // ids in the request must then be 77.
  const own = await open('', { userData: JSON.stringify({ user_id: '77' }) })
  const [somebody] = await Promise.all([asked(own.page), own.tab('待开发票')])
  expect([somebody.get('user_id'), somebody.get('target_user_id')]).toEqual(['77', '77'])
  await expect(own.shown.getByText('没有发票！')).toBeVisible()
})
