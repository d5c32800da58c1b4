import type { Page, Route } from 'playwright-core'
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

const salon = '1512740000000000002'

async function scan(page: Page, code: object) {
  await page.getByRole('button', { name: '扫码' }).click()
  await page.getByPlaceholder('输入或粘贴码的内容').fill(JSON.stringify({ shop_id: salon, ...code }))
  await page.keyboard.press('Enter')
}

/** Collects the payloads of all successful requests to an address. */
function requestsOf(page: Page, address: RegExp) {
  const taken: unknown[] = []
  page.on('response', async (response) => {
    if (address.test(response.url()) && (await response.json()).code === 0)
      taken.push(response.request().postDataJSON())
  })
  return taken
}

async function refused(page: Page, text: string) {
  await userActions(page).answer(text)
  await page.getByRole('button', { name: '扫码' }).waitFor()
}

test('completes a scanned appointment with the chosen worker, but only once', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('salon') })
  const { shown, press, pick, expectToast } = userActions(page)
  const done = requestsOf(page, /writeOff$/)
  const code = { order_id: '1143853000000000001', user_id: '7' }
  const withoutStaff = async (route: Route) => {
    const { data, ...reply } = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, data: { ...data, shopStaffId: null, shopStaff: null } } })
  }
  await page.route('**/appointOrder/detail*', withoutStaff, { times: 1 })
  await scan(page, code)
  await press('核销预约')
  await expectToast('请先选择店员')
  await page.reload()
  const staff = shown.getByRole('button', { name: '预约店员' })
  await expect(staff).toContainText('陈思思')
  await staff.click()
  await pick('周子涵')
  await expect(staff).toContainText('周子涵')
  await press('核销预约')
  await expectToast('核销成功')
  await scan(page, code)
  await refused(page, '该订单已取消或者不可用！')
  expect(done).toEqual([{ orderId: code.order_id, writeOffUserId: expect.stringMatching(/13$/) }])
})

test('completes an order for goods or a service only once if its QR code is scanned twice', async () => {
  const page = await openApp(inject('app'), {
    stored: await loginStorageOf('salon'),
    expected: lostAnswerError,
  })
  const { shown, press, pick, expectToast } = userActions(page)
  const service = { type: 2, isReserve: false, orderId: '1595388000000000104' }
  await scan(page, service)
  await pick('陈思思')
  await expect(shown).toContainText('深层补水护理 60分钟')
  await shown.getByRole('button', { name: '选择店员' }).click()
  await pick('周子涵')
  await press('核销商品')
  await expectToast('核销成功')
  await scan(page, service)
  await refused(page, '已核销，不能再次核销！')

  // The back end completes the order, but the response is lost.
  await loseNextAnswer(page, '**/takegoods/*')
  const goods = { type: 1, orderId: '1595388000000000259', afhalenId: '1073399000000000001' }
  await scan(page, goods)
  await expect(shown).toContainText('北海道风味吐司')
  await press('核销商品')
  await expectToast('核销成功')
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await scan(page, goods)
  await refused(page, '已核销，不能再次核销！')
})

const card = 'businessPackage/pages/salescardOrder/detail?id=1836985000000000026&cardId=1855907000000000026'

test("takes only one use from a customer's card if its payment status and its completion are refused", async () => {
  const page = await openApp(`${inject('app')}/#/${card}`, { stored: await loginStorageOf('clerk') })
  const { shown, rows, press, tab, pick, back, expectToast, answer } = userActions(page)
  const orders = requestsOf(page, /agentOrder$/)
  const replyOnce = (address: string, json: object) =>
    page.route(address, (route) => route.fulfill({ json }), { times: 1 })
  // The payment status can't be queried, but the order shows that it is paid.
  await page.route('**/doQuery/*', (route) => route.fulfill({ json: { code: 1, msg: '查询太频繁' } }))
  await replyOnce('**/doQuery/*', { code: 0, data: false })
  await replyOnce('**/orderinfo/done/*', { code: 1, msg: '系统繁忙' })
  const writeOff = async () => {
    await shown.getByRole('button', { name: '手动核销' }).first().click()
    await press('核销卡券')
    await answer('请先选择服务店员')
    await pick('周子涵')
    await press('核销卡券')
  }

  await tab('包含服务')
  await expect(shown.locator('td:nth-child(3)')).toHaveText(['6/10', '6/10'])
  await writeOff()
  await expectToast('系统繁忙')
  await back()
  await page.reload()
  await tab('包含服务')
  await writeOff()
  await expectToast('核销成功')
  await expect(shown.locator('td:nth-child(3)')).toHaveText(['5/10', '6/10'])
  expect(orders).toMatchObject([
    {
      paymentType: 3,
      userId: '1836985000000000026',
      paymentPrice: 168,
      skus: [{ packageId: expect.stringMatching(/^\d{19}$/), quantity: 1, salePrice: '168' }],
    },
  ])
  await shown.getByRole('button', { name: '明细' }).first().click()
  await expect(rows.first()).toContainText('总监剪发造型')
  await expect(rows.first()).toContainText('周子涵')
})

test("asks before placing a second order for a customer's card if the first one can't be paid", async () => {
  const page = await openApp(`${inject('app')}/#/${card}`, { stored: await loginStorageOf('salon') })
  const { shown, press, tab, expectToast, answer } = userActions(page)
  const orders = requestsOf(page, /agentOrder$/)
  let refusals = 0
  await page.route('**/doQuery/*', (route) =>
    route.fulfill({ json: { code: 1, msg: `第${++refusals}次支付失败` } }),
  )
  await page.route('**/orderinfo/page?*', async (route) => {
    const reply = await route.fetch()
    await route.fulfill({
      response: reply,
      body: (await reply.text()).replaceAll('"isPay":"1"', '"isPay":"0"'),
    })
  })
  await tab('包含服务')
  await shown.getByRole('button', { name: '手动核销' }).first().click()
  await expect(shown.getByRole('button', { name: '服务店员' })).toContainText('许文静')
  for (const attempt of [1, 2]) {
    await press('核销卡券')
    await expectToast(`第${attempt}次支付失败`)
  }
  await press('核销卡券')
  await answer('可能已经扣除次数', '取消')
  expect(orders).toHaveLength(1)
})

test("asks before taking another use from a customer's card if the last attempt may have succeeded", async () => {
  const page = await openApp(`${inject('app')}/#/${card}`, {
    stored: await loginStorageOf('salon'),
    expected: lostAnswerError,
  })
  const { shown, press, tab, back, expectToast, answer } = userActions(page)
  const orders = requestsOf(page, /agentOrder$/)
  await page.route('**/agentOrder', (route) => route.fulfill({ json: { code: 0, data: null } }), { times: 1 })
  await tab('包含服务')
  await shown.getByRole('button', { name: '手动核销' }).first().click()
  await expect(shown.getByRole('button', { name: '服务店员' })).toContainText('许文静')
  await press('核销卡券')
  await expectToast('操作失败')
  await press('核销卡券')
  const question = page.getByRole('alertdialog')
  await expect(question).toContainText('可能已经扣除次数')
  await question.getByRole('button', { name: '取消' }).click()
  expect(orders).toHaveLength(1)
  await back()

  // The back end completes the service, but the response is lost.
  await loseNextAnswer(page, '**/orderinfo/done/*')
  await page.route('**/orderinfo/page?*', (route) => route.abort(), { times: 1 })
  await shown.getByRole('button', { name: '手动核销' }).last().click()
  await expect(shown.getByRole('button', { name: '服务店员' })).toContainText('许文静')
  await press('核销卡券')
  await answer('可能已经办好了')
  await press('核销卡券')
  await answer('这次还没有扣除次数', '取消')
  await back()
  await expect(shown.locator('td:nth-child(3)')).toHaveText(['6/10', '5/10'])
})
