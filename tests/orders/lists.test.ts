/*
 * Tests the order lists of the mall for goods, services and pickup points, as an owner and as an
 * agent. `openList` opens a list and returns functions that share the same `rows` and the log
 * `asked` of list requests. A typical test switches with `tab`, performs an action with `take`,
 * and checks through the returned row whether the order has left the list. The log shows which
 * filters the app sent to the back end.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import type { Config } from '@/config'
import { defaultSettings } from '../../sandbox/settings.ts'
import {
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
  topPage,
} from '../browser'

setUpTestBrowser()

/** Opens a list of orders and returns functions for using it. */
async function openList(route: string, username = 'owner', settings?: Partial<Config>) {
  // Queries of the list requests, oldest first. `asked[0]` is the first load, and `asked.at(-1)`
  // the latest one.
  const asked: string[] = []
  const page = await openApp('about:blank', {
    stored: await loginStorageOf(username),
    settings,
    expected: lostAnswerError,
  })
  // Registered before the navigation, so the first load is recorded too.
  page.on('request', (request) => {
    const [path, query = ''] = request.url().split('?')
    // Replaces the id of the shop, which the tests don't fix, but keeps the parameter's name. A
    // query without any shop thus remains distinguishable, as the agent's test needs.
    if (path!.endsWith('/page')) asked.push(query.replace(/shopId=\d+/, 'shopId'))
  })
  await page.goto(`${inject('app')}/#/adminPackage/pages/mall/${route}`)
  // Matches no rows while the list is marked as busy, so actions wait for loaded rows.
  const rows = topPage(page).locator('.list:not([aria-busy]) > li')
  return {
    page,
    asked,
    rows,
    row: (text: string) => rows.filter({ hasText: text }),
    async tab(name: string) {
      await page.getByRole('tab', { name, exact: true }).click()
      // The rows of the previous tab stay until the new rows have loaded.
      await expect(page.locator('.is-old')).toHaveCount(0)
    },
    /** Taps a button in the first row that contains this button, and returns the row. */
    async take(button: string, { confirmed = false } = {}) {
      // The exact name matters, because a button with a longer name could contain the same words.
      const first = rows.filter({ has: page.getByRole('button', { name: button, exact: true }) }).first()
      // After the action, the first row with this button may be another order. The digits of the
      // order number keep the returned locator on the same order, even on another tab.
      const number = (await first.locator('.order-no').textContent())!.replace(/\D/g, '')
      await first.getByRole('button', { name: button, exact: true }).click()
      if (confirmed) await userActions(page).answer('是否确认')
      return rows.filter({ hasText: number })
    },
  }
}

const says = (page: Page, text: string) => page.locator('.toast', { hasText: text }).waitFor()

test('changes, cancels and hands over goods orders in the order list, and finds an order by its number', async () => {
  const { page, asked, rows, row, tab, take } = await openList('order/list?status=0')
  const first = rows.first()
  await first.getByRole('button', { name: '改价' }).first().click()
  const price = page.getByRole('textbox', { name: '价格' })
  await price.fill('99999')
  await page.getByRole('dialog').getByRole('button', { name: '改价' }).click()
  await says(page, '改价不能超过原价的两倍')
  await expect(price).toHaveValue('99999')
  await price.fill('')
  await page.getByRole('dialog').getByRole('button', { name: '改价' }).click()
  await says(page, '价格必须填写')
  await price.fill('12.5')
  await page.getByRole('dialog').getByRole('button', { name: '改价' }).click()
  await says(page, '操作成功')
  // Unlike the refused 99999, which stays in the open sheet, the accepted price closes it.
  await expect(price).toBeHidden()
  await expect(first.locator('.order-sum')).toContainText('12.5')

  const cancelled = await take('取消', { confirmed: true })
  await expect(cancelled).toHaveCount(0)
  await tab('待发货')
  const fetched = await take('提货', { confirmed: true })
  await expect(fetched).toHaveCount(0)

  await tab('全部')
  // Takes the last row, so that finding it as the single result can't be due to the unchanged top
  // of the list.
  const number = (await rows.last().locator('.order-no').textContent())!.replace(/\D/g, '')
  await page.getByPlaceholder('输入订单号搜索').fill(number)
  await page.getByRole('button', { name: '搜索' }).click()
  await expect(rows).toHaveCount(1)
  await row(number).waitFor()
  expect(asked[0]).toBe('current=1&size=10&descs=create_time&status=0&orderType=1&shopId')
  // Neither the tab for all orders nor the search adds a `status`. The comparison is exact, so the
  // order of the parameters counts too.
  expect(asked.at(-1)).toBe(`current=1&size=10&descs=create_time&orderNo=${number}&orderType=1&shopId`)
})

test('accepts a service order and marks it as provided, and declines another order', async () => {
  const { page, asked, rows, tab, take } = await openList('serveOrder/index')
  const accepted = await take('接单')
  await says(page, '操作成功')
  await expect(accepted).toHaveCount(0)
  await tab('待发货')
  // The hand-over is sent inside `take` after the confirmation, so the loss must be prepared
  // first. The user still has to see a success.
  await loseNextAnswer(page, '**/takegoods/*')
  const served = await take('提货', { confirmed: true })
  await says(page, '提货成功')
  await expect(served).toHaveCount(0)
  // Rows must still be listed after the hand-over, before the next one is declined on this same
  // tab.
  await expect(rows.first()).toContainText('支付金额')
  const declined = await take('拒单', { confirmed: true })
  await expect(declined).toHaveCount(0)
  expect(asked[0]).toBe('current=1&size=10&descs=create_time&orderType=2&status=50&shopId')
})

test('packs, sends and hands over an order for a pickup point', async () => {
  const { page, asked, tab, take } = await openList('order/groupHeadList')
  // Starts waiting early, because the message to the customer goes out while `take` marks the
  // order as packed.
  const notice = page.waitForRequest(/sendMsg/)
  await tab('待配货')
  const packed = await take('配货完成')
  // Checks the form of the phone number, 11 digits starting with 1, and a code of four digits.
  // Other fields may be present.
  expect((await notice).postDataJSON()).toMatchObject({
    phone: expect.stringMatching(/^1\d{10}$/),
    paramsMap: { code: expect.stringMatching(/^\d{4}$/) },
  })
  await expect(packed).toHaveCount(0)
  await tab('待发货')
  await expect(await take('发货')).toHaveCount(0)
  await tab('待收货')
  const writtenOff = await take('手动核销')
  await expect(writtenOff).toHaveCount(0)
  await tab('已完成')
  // The locator goes by order number, so it finds on this tab the order that has just left the
  // previous one.
  await writtenOff.waitFor()
  expect(asked.at(-1)).toBe(
    'current=1&size=10&descs=create_time&status=3&orderType=1&shopId&appraisesStatus=0',
  )
})

test('selects the tab for new orders by default if the shop has to accept each order', async () => {
  // Gives the setting the tenant id that the sandbox uses by default, so the app treats this shop
  // as one that has to accept each order.
  const cateringTenantId = String(defaultSettings().tenant_id)
  const { page, rows, tab, take } = await openList('order/list', 'owner', { cateringTenantId })
  await expect(page.getByRole('tab', { selected: true })).toHaveText('新订单')
  const accepted = await take('接单')
  await says(page, '操作成功')
  await expect(accepted).toHaveCount(0)
  await tab('待收货')
  const cooked = await take('出餐')
  // Here the button has to disappear, not necessarily the row, unlike after accepting an order.
  await expect(cooked.getByRole('button', { name: '出餐' })).toHaveCount(0)
  await take('联系骑手')
  await says(page, '正在拨打 13800000005')
  // Compares the complete set of buttons and their order, so a remaining 出餐 would fail.
  await expect(rows.first().getByRole('button')).toHaveText(['', '联系顾客', '联系骑手', '详情查询', '取消'])
})

test('shows an agent the orders of all shops that the agent manages', async () => {
  const { rows, asked } = await openList('order/list', 'agent')
  // Without this wait, the check for absent shops below could pass on a list that hasn't loaded
  // yet.
  await rows.first().waitFor()
  // The agent's query has no shop at all, whereas the owner's queries contain one.
  expect(asked[0]).toBe('current=1&size=10&descs=create_time&orderType=1')
  await expect(rows.filter({ hasText: /素颜坊|小桥/ })).toHaveCount(0)
})
