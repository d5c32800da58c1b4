/*
 * Walks from the list of partner shops to the monthly bills and on to the single card payments,
 * checking the shown amounts together with the queries behind them. `asked` records the matching
 * queries in the order they are sent. It is emptied before a step whose complete list is compared,
 * so a surplus or repeated request fails the test too.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf, scrollToLast } from '../browser'

setUpTestBrowser()

test('shows the monthly bills between two shops and the card payments of each bill', async () => {
  const stored = await loginStorageOf('owner')
  const shopName = '城南鲜果生活超市（吴中路旗舰店）'
  // Stored values are JSON strings. The id is kept and the full name is set, because the bills are
  // checked for it.
  const { id: fromShopId } = JSON.parse(stored.shopId!)
  stored.shopId = JSON.stringify({ id: fromShopId, name: shopName })
  const page = await openApp('about:blank', { stored })
  const asked: Record<string, string>[] = []
  page.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url())
    if (/crossbill|use\/log/.test(pathname)) asked.push(Object.fromEntries(searchParams))
  })
  await page.goto(`${inject('app')}/#/adminPackage/pages/lianYInShop/index`)
  const { shown, rows, press, tab, turnWheels } = userActions(page)
  const joint = rows.filter({ hasText: '明前茶舍' })
  await expect(joint).toContainText(/待收款金额￥[1-9][\d.]*.*待付款金额￥[1-9]/)
  // White space is removed first, since label and amount may stand on different lines.
  // '待收款金额￥128.50' yields '128.50', which must reappear in this month's bill.
  const owed = /待收款金额￥([\d.]+)/.exec(
    await joint.innerText().then((text) => text.replace(/\s/g, '')),
  )![1]!
  asked.length = 0
  await joint.getByRole('button', { name: '查看账单' }).click()

  const now = new Date()
  const monthOf = (date: Date) => `${date.getFullYear()}-${String(date.getMonth() + 1).padStart(2, '0')}`
  // Leaving out the day means the 1st, so a 31st can't spill over into another month. In January
  // the month index becomes -1, which gives December of the previous year.
  const [month, lastMonth] = [monthOf(now), monthOf(new Date(now.getFullYear(), now.getMonth() - 1))]
  const bills = shown.locator('tbody tr')
  await expect(shown.getByRole('group', { name: '本店：' })).toContainText(shopName)
  await expect(bills.filter({ hasText: '明前茶舍' })).toContainText(owed)
  await expect(bills.first()).toHaveText(/\S+\d+\d+-?\d+待结算\s*明细/)
  await shown.getByRole('button', { name: '切换月份' }).click()
  // Splits '2024-03' into '2024' and '03' for the two wheels.
  await turnWheels(lastMonth.slice(0, 4), lastMonth.slice(5))
  await expect(bills.filter({ hasText: '已结算' })).toHaveCount(1)
  expect(asked).toEqual([
    { fromShopId, month, current: '1', size: '20' },
    { fromShopId, month: lastMonth, current: '1', size: '20' },
  ])

  asked.length = 0
  await bills.first().getByRole('button', { name: '明细' }).click()
  await expect(shown.locator('.display')).toHaveText(/待付款金额[1-9][\d.]*待收款金额[1-9]/)
  await expect(rows).toHaveCount(20)
  await scrollToLast(rows)
  // A full page of 20 and a second one with the remaining 16.
  await expect(rows).toHaveCount(36)
  const query = { fromShopId, month, mode: '', current: '1', size: '20' }
  // One request without paging for the totals, then one for each page of payments.
  expect(asked).toEqual([{ fromShopId, month }, query, { ...query, current: '2' }])
  await tab('充值卡跨店对账')
  // The other tab must begin again at page 1, not at the page reached before.
  await expect.poll(() => asked.at(-1)).toEqual(query)

  await press('筛选')
  await page.getByRole('radio', { name: '看待收款' }).click()
  await page.getByRole('button', { name: '确认筛选' }).click()
  // Waits for the filter to take effect: rows that settle at the user's own shop must disappear
  // before the first row is checked.
  await expect(rows.filter({ hasText: `结算门店：${shopName}` })).toHaveCount(0)
  await expect(rows.first()).toContainText(`消费门店：${shopName}`)
  expect(asked.at(-1)).toEqual({ ...query, mode: '1' })
})
