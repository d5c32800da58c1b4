/*
 * Checks income pages by comparing figures with each other: a total with the sum of its rows, or a
 * month's income before and after a late response. The amounts are read from the page, so the
 * tests need no fixed sums. The months are computed once when the module loads, and both tests
 * select their tabs from them.
 */
import { inject, test } from 'vitest'
import { accAdd } from '@/common/amounts'
import { today } from '@/common/dates'
import { lastMonths, monthOfDay, monthWithDash } from '@/common/months'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf, scrollToLast } from '../browser'

setUpTestBrowser()

/**
 * Keeps digits and dots only, so "+￥12.50" becomes "12.50".
 */
const digits = (text: string) => text.replace(/[^\d.]/g, '')
/**
 * Number() drops the leading zero: "202503" gives "3月".
 */
const labelOf = (month: string) => `${Number(month.slice(4))}月`

/** This month and the previous one. Until the 14th, the tests use the previous one, because this month has too few orders. */
const months = lastMonths(monthOfDay(today()), 2) as [string, string]
/**
 * On May 10, "month" is April and "other" is May. The first test delays the responses for "other".
 */
const [month, other] = new Date().getDate() > 14 ? months : [months[1], months[0]]

test("shows an agent's pending commissions by month and type, and ignores late responses for other months", async () => {
  const page = await openApp(`${inject('app')}/#/assetPackage/pages/releaseDetail/releaseDetail?type=2`, {
    stored: await loginStorageOf('agent'),
  })
  const { shown, rows, tab } = userActions(page)
  const waiting = shown.getByRole('button', { name: /^待到账收益/ })
  await expect(waiting).toHaveText(/[1-9]/)
  const sum = digits(await waiting.innerText())
  await waiting.click()
  const display = shown.locator('.display')
  await expect.poll(async () => digits(await display.locator('.dim .amt').innerText())).toBe(sum)

  await tab(labelOf(month))
  await expect(display).toHaveText(new RegExp(`${labelOf(month)}收益.*接单 [1-9]\\d* 笔`))
  await expect(rows.first()).toContainText('订单状态待完成')
  const income = await display.locator('.amt-40').innerText()
  // Scrolls to the end first, so that rows loaded on scrolling are included in the sum. Polling
  // repeats this until the sum equals the income shown above the list.
  const listed = async () => {
    await scrollToLast(rows)
    const rewards = await rows.locator('.amt').allTextContents()
    return rewards.map(digits).reduce<number>(accAdd, 0)
  }
  await expect.poll(listed).toBe(Number(digits(income)))

  // The promise runs its callback at once, so "answer" is already the real function when it is
  // called below.
  let answer = () => {}
  const isTime = new Promise<void>((done) => (answer = done))
  await page.route(new RegExp(`/(summary|details)/${other}`), (route) => isTime.then(() => route.fallback()))
  const late = page.waitForResponse(new RegExp(`/details/${other}`))
  await tab(labelOf(other))
  await tab(labelOf(month))
  await expect(display.locator('.amt-40')).toHaveText(/[1-9]/)
  answer()
  await (await late).finished()
  // Gives the app time to handle the late response. Without the pause, the next check could pass
  // before a wrong value appears.
  await page.waitForTimeout(100)
  await expect(display.locator('.amt-40')).toHaveText(income)
  await expect(rows.first()).toContainText(monthWithDash(month))

  await shown.getByRole('radio', { name: '管理奖' }).click()
  await expect(rows.filter({ hasText: '推荐奖' })).toHaveCount(0)
  await expect(rows.first()).toContainText(/奖励类型\s*管理奖/)
})

test('shows zero income and an empty list for a month without orders', async () => {
  const page = await openApp(`${inject('app')}/#/assetPackage/pages/performance/index`, {
    stored: await loginStorageOf('owner'),
  })
  const { shown, rows, tab } = userActions(page)
  await tab(`${month.slice(4)}月`)
  await expect(shown.locator('.display')).toHaveText(/接单 [1-9]\d* 笔/)
  await rows.first().waitFor()

  // The list begins with the current month, so its last entry is the oldest one.
  const first = lastMonths(monthOfDay(today())).at(-1)!
  await tab(`${first.slice(4)}月`)
  await expect(shown.locator('.display')).toHaveText(
    new RegExp(`^${monthWithDash(first)}月收益 累计业绩: 0 ?0 元 ?接单 0 笔$`),
  )
  await expect(rows).toHaveCount(0)
  await expect(shown.getByText('没有更多了')).toBeVisible()
})
