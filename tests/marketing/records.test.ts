/*
 * Tests the lists of group purchases, bargains and start times of flash sales in a browser, as the
 * owner sees them. The first tests compare rows and details with the data of the test back end,
 * and the flash sales also check the requests that the form sends. They use openList, which loads
 * the page directly. The last test opens a blank page instead, because it has to change the user's
 * permissions before the app asks for them.
 */
import { inject, test } from 'vitest'
import { getRealTime } from '@/common/dates'
import type { Route } from '@/pages'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const openList = async (route: Route) =>
  userActions(await openApp(`${inject('app')}/#/${route}`, { stored: await loginStorageOf('owner') }))

const id = expect.stringMatching(/^\d{19}$/)

test('shows the leader, the members and the free places of a group purchase', async () => {
  const { rows } = await openList('adminPackage/pages/mall/groupon/grouponuser')
  const group = rows.filter({ hasText: '5人团' }).first()
  await expect(group).toContainText('拼团中')
  await expect(group.getByRole('heading')).toHaveText('5人团')
  // The array requires exactly five places, with the leader first. Two of them are free, so three
  // people have joined.
  await expect(group.locator('.people > li')).toHaveText(['团长', '', '', '', ''])
  await expect(group.getByLabel('空位')).toHaveCount(2)
  await expect(rows.filter({ hasText: '已完成' }).first().getByLabel('空位')).toHaveCount(0)
  // An expired group keeps showing the places that nobody took, while a completed one has none.
  await expect(rows.filter({ hasText: '已过期' }).first().getByLabel('空位')).toHaveCount(6)
})

test('finds a bargain by name and shows how much each friend lowered the price', async () => {
  const { page, shown, rows, press } = await openList('adminPackage/pages/mall/bargain/bargainuser')
  // The first list must have loaded before the test waits for a request. Otherwise the wait below
  // could catch that first request instead of the search.
  await expect(rows).not.toHaveCount(0)
  await shown.getByRole('textbox').fill('武鸣沃柑')
  const asking = page.waitForRequest(/bargainuser\/page/)
  await press('搜索')
  // Compares the complete query, so the search must start at page 1 and keep the shop and the sort
  // order.
  expect(Object.fromEntries(new URL((await asking).url()).searchParams)).toEqual({
    current: '1',
    size: '10',
    descs: 'create_time',
    shopId: id,
    name: '武鸣沃柑',
  })
  await expect(rows).toHaveCount(1)
  await press('详情查询')

  await expect(shown.getByRole('heading', { name: '砍价明细' })).toBeVisible()
  const run = shown.locator('.sheet').first()
  await expect(run.getByRole('heading')).toHaveText('武鸣沃柑')
  // Adds amounts in whole cents, since sums of decimal fractions aren't exact in JavaScript. For
  // example, ￥12.30 becomes 1230. Only the first amount in the text counts, and a text without an
  // amount makes the test fail.
  const cents = (text: string) => Math.round(100 * Number(/￥([\d.]+)/.exec(text)![1]))
  // allTextContents doesn't wait, so the rows have to be complete before their texts are read.
  await expect(rows).toHaveCount(4)
  const cuts = (await rows.allTextContents()).map(cents)
  // The heading part of the bargain can contain other prices. Splitting at 已砍金额 makes sure that
  // the amount after this label is read.
  const cut = cents((await run.textContent())!.split('已砍金额')[1]!)
  expect(cuts.reduce((sum, one) => sum + one)).toBe(cut)

  // The URL doesn't contain the bargain. So after a reload, the page must ask the user to open the bargain from the list again.
  expect(page.url()).not.toContain('?')
  await page.reload()
  await shown.getByText('请返回砍价记录重新打开').waitFor()
})

test('adds a start time for flash sales, then disables and enables it', async () => {
  const { page, shown, rows, press, turnWheels, answer } = await openList(
    'adminPackage/pages/mall/seckill/seckillhall',
  )
  await expect(rows).toHaveCount(4)
  await press('添加会场')
  await press('保存')
  await expect(shown.getByRole('alert')).toHaveText('请选择会场时间')

  // Tomorrow keeps the hours 10 and 12 in the future, whatever time the test runs at.
  const tomorrow = getRealTime(Date.now() + 86_400_000, false).slice(0, 10)
  // Splits a day such as 2031-05-07 into year, month and day, and adds the hour, so one value is
  // passed for each wheel.
  const pickHour = async (hour: string, day = tomorrow) => {
    await shown.getByRole('button', { name: '规格项' }).click()
    await turnWheels(...day.split('-'), hour)
  }
  // Earlier years can't be selected, so in the first hour of a year, there is no hour in the past.
  const year = new Date().getFullYear()
  if (Date.now() > new Date(year, 0, 1, 1).getTime()) {
    await pickHour('00', `${year}-01-01`)
    await expect(shown.getByRole('alert')).toHaveText('会场时间已过')
  }
  await pickHour('10')
  await shown.getByRole('switch').click()
  await press('请选择商品')
  const choices = page.getByRole('dialog', { name: '请选择商品' })
  for (const name of ['赣南脐橙', '武鸣沃柑']) await choices.getByRole('button', { name }).click()
  // Goods that are already selected can't be selected again.
  await expect(choices.getByRole('button', { name: '武鸣沃柑' })).toBeDisabled()
  await choices.getByRole('button', { name: '确定' }).click()
  // Removed goods must not be sent, so the request below contains only 武鸣沃柑.
  await shown.getByRole('button', { name: '删除赣南脐橙' }).click()

  const save = async () => {
    const saving = page.waitForRequest((one) => one.method() === 'POST' && one.url().endsWith('/seckillhall'))
    await press('保存')
    return (await saving).postDataJSON()
  }
  const goods = expect.objectContaining({
    id,
    spuName: '武鸣沃柑',
    seckillPrice: expect.any(String),
    disbale: true,
  })
  const venue = { enable: 1, hallDate: tomorrow, hallTime: '10', listSeckillInfo: [goods] }
  // Tomorrow at 10 is already taken, so the back end refuses this request. The form has to keep
  // its input, because the test then changes only the hour and saves again.
  expect(await save()).toEqual(venue)
  await page.getByText('该时间已有会场').waitFor()
  await pickHour('12')
  expect(await save()).toEqual({ ...venue, hallTime: '12' })
  await page.getByText('提交成功').waitFor()

  // There were four rows before. The refused attempt added none and the second one added one,
  // which is the first row.
  await expect(rows).toHaveCount(5)
  const row = rows.first()
  await expect(row).toContainText(`${tomorrow}会场(时间)：12:00`)
  await row.getByRole('button', { name: '关闭' }).click()
  await answer('确定要关闭吗?')
  await expect(row).toContainText('已关闭')
  await row.getByRole('button', { name: '启用' }).click()
  await answer('确定要启用吗?')
  await expect(row).toContainText('已启用')

  // Users can't enable a start time in the past. The app shows the reason.
  await rows.last().getByRole('button', { name: '启用' }).click()
  await answer('确定要启用吗?')
  await page.getByText('会场时间已过').waitFor()
})

test("shows the start times of flash sales without buttons to users who aren't allowed to edit them", async () => {
  const stored = await loginStorageOf('owner')
  const page = await openApp('about:blank', { stored })
  // Takes one permission out of the real answer and leaves the rest of the user's data as it is.
  // The comma after it is removed too, so that the text remains valid JSON.
  await page.route('**/upms/user/info', async (route) => {
    const answer = await route.fetch()
    const text = (await answer.text()).replace('"mall:grouponinfo:edit",', '')
    await route.fulfill({ response: answer, body: text })
  })
  await page.goto(`${inject('app')}/#/adminPackage/pages/mall/seckill/seckillhall`)
  const { rows } = userActions(page)
  // The pattern covers the whole text of the row, so a label of a button would not match. It also
  // waits for the list, without which the count of 0 below would prove nothing.
  await expect(rows.first()).toHaveText(/^秒杀会场日期：[\d-]{10}\s*已关闭$/)
  await expect(rows.getByRole('button')).toHaveCount(0)
})
