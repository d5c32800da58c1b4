/*
 * Follows the referral pages from the user page downwards: agents, their teams, their members and
 * the income of a shop manager. Pages are reached by pressing buttons, so each step back relies on
 * the history built by the steps before it. Names and counts such as "推广代理2人" come from the test
 * data and must agree with the rows that open.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const openMine = async (username: string) =>
  userActions(await openApp(`${inject('app')}/#/pages/user/user`, { stored: await loginStorageOf(username) }))

test('shows the teams of referred agents, level by level', async () => {
  const { page, shown, rows, press, tab, expectToast } = await openMine('owner')
  const title = shown.locator('.bar h1')
  const row = (name: string) => rows.filter({ hasText: name })
  const pressIn = (name: string, count: RegExp) => row(name).getByRole('button', { name: count }).click()

  await press('收益绑定')
  const agents = shown.locator('.fig', { hasText: '直推代理' }).locator('.amt')
  await expect(agents).toHaveText('2')
  // The team page shows the same amount with a plus sign, so "120.5" here must be "+120.5" there.
  const sold = await shown.locator('.fig', { hasText: '本月销售业绩' }).locator('.amt').textContent()
  await press('本月团队业绩')
  await expect(shown.locator('.cust .amt').first()).toHaveText(`+${sold}`)
  await page.goBack()
  await press('直推代理')
  await expect(rows).toHaveCount(2)

  // Delay the response for the next team, to check that the rows of the previous team are disabled in the meantime.
  const team = /perf\/\d+\/agent$/
  let answer = () => {}
  const isFree = new Promise<void>((free) => (answer = free))
  // Only one request is held back. The teams opened further down load without delay.
  await page.route(team, (route) => isFree.then(() => route.continue()), { times: 1 })
  await pressIn('李想', /^推广代理2人/)
  await expect(shown.locator('[inert]', { hasText: '阿依古丽' })).toBeVisible()
  answer()
  // Both lists have two rows, so the count alone would also pass on the old list. The old row has
  // to disappear first.
  await expect(row('阿依古丽')).toHaveCount(0)
  await expect(rows).toHaveCount(2)
  await page.goBack()
  await press('直推代理')
  await pressIn('阿依古丽', /^推广代理1人/)
  // An array with one entry also requires that there is exactly one row.
  await expect(rows).toContainText(['朱建平'])
  await expect(row('朱建平').getByRole('button', { name: '推广代理0人' })).toBeDisabled()

  await pressIn('朱建平', /^推广会员2人/)
  await tab('成交客户')
  await expect(rows).toHaveCount(2)
  await page.goBack()
  await expect(rows).toContainText(['朱建平'])
  await page.goBack()
  await expect(title).toHaveText('代理中心')

  await press('直推代理')
  await pressIn('李想', /^推广会员3人/)
  await row('彭程').getByRole('button').click()
  // The refusal must leave the user on the same page, hence the check of the title.
  await expectToast('客户没有粉丝')
  await expect(title).toHaveText('李想的粉丝')
  await tab('成交客户')
  await row('何俊杰').getByRole('button').click()
  await expect(title).toHaveText('何俊杰的粉丝')
  await expect(row('何俊杰')).toHaveCount(0)
  // One step back leaves the fans of both 何俊杰 and 李想 and returns to the agents.
  await page.goBack()
  await expect(rows).toContainText(['李想', '阿依古丽'])
})

test("shows the income of the selected shop manager instead of the user's own income", async () => {
  const { shown, rows, press } = await openMine('owner')
  await press('收益绑定')
  const total = shown.locator('.display .dim .amt')
  // The user's own total must be above zero first. Otherwise the "0" below would not prove that
  // the income of the manager is shown.
  await expect(total).toHaveText(/[1-9]/)
  await press('下级团长')
  await rows.filter({ hasText: '素颜坊' }).getByRole('button', { name: '查看业绩' }).click()
  await expect(total).toHaveText('0')
  await expect(shown.locator('.bar h1')).toHaveText(/素颜坊.*的收益/)
})

test('shows ordinary members their earnings and the members they have referred, but no functions for agents', async () => {
  const { shown, press } = await openMine('salon')
  await press('收益绑定')
  await expect(shown.locator('.fig dt')).toHaveText(['直推会员', '提现记录'])
  await expect(shown.locator('.display')).toContainText('可用收益￥')
  // The pattern also looks for the functions of agents. Since the result must be exactly these two
  // texts, none of those may be present.
  await expect(shown.getByText(/会员$|成长值|邀请开店|常用功能/)).toHaveText(['会员', '直推会员'])
})
