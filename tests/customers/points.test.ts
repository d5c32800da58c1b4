import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { getRealTime } from '@/common/dates'
import { expect, openApp, setUpTestBrowser, pickInSheet, loginStorageOf, topPage } from '../browser'

setUpTestBrowser()

const openAccount = async () =>
  openApp(`${inject('app')}/#/adminPackage/pages/pointAccount/index`, {
    stored: await loginStorageOf('owner'),
  })

const press = (page: Page, name: string) => topPage(page).getByRole('button', { name }).click()

test("lists a shop's points changes and filters them by date and type", async () => {
  const page = await openAccount()
  const figures = topPage(page).locator('.fig')
  await expect(figures).toHaveText([/^剩余积分\d/, /^已使用积分\d/, /^总积分\d/])
  const [left, used, all] = (await figures.allTextContents()).map((text) => Number(text.replace(/\D/g, '')))
  expect(left! + used!).toBe(all)

  const today = getRealTime(Date.now(), false).slice(0, 10)
  const asked = async (act: () => Promise<unknown>) => {
    const asking = page.waitForRequest(/pointsShopRecord\/page/)
    await act()
    return Object.fromEntries(new URL((await asking).url()).searchParams)
  }
  const month = {
    current: '1',
    size: '20',
    shopId: expect.stringMatching(/^\d{19}$/),
    startTime: `${today.slice(0, 8)}01 00:00:00`,
    endTime: `${today} 23:59:59`,
  }
  expect(await asked(() => press(page, '收支明细'))).toEqual(month)
  const rows = topPage(page).locator('.list > li')
  await expect(rows.first()).toContainText('营销奖励：')

  await press(page, '全部类型')
  expect(await asked(() => pickInSheet(page, '收入'))).toEqual({ ...month, waterType: '1' })
  await expect(rows.filter({ hasText: '发放' })).toHaveCount(0)
  // Points bought from the platform have no customer.
  const bought = rows.filter({ hasText: '平台充值' }).first()
  await expect(bought).toContainText('200000')
  await expect(bought).not.toContainText('(')
  await press(page, '收入')
  expect(await asked(() => pickInSheet(page, '全部类型'))).toEqual(month)
  await press(page, '全部类型')
  await asked(() => pickInSheet(page, '收入'))

  await press(page, ' - ')
  const calendar = page.getByRole('dialog', { name: '日期' })
  const day = calendar.getByRole('gridcell').filter({ hasText: /^1$/ })
  await day.first().click()
  await day.first().click()
  const first = { startTime: month.startTime, endTime: `${today.slice(0, 8)}01 23:59:59` }
  const confirm = () => calendar.getByRole('button', { name: '确定' }).click()
  expect(await asked(confirm)).toEqual({ ...month, ...first, waterType: '1' })

  const pull = async () => {
    const phone = await page.context().newCDPSession(page)
    const touch = (type: string, ...ys: number[]) =>
      phone.send('Input.dispatchTouchEvent', {
        type: type as 'touchStart',
        touchPoints: ys.map((y) => ({ x: 180, y })),
      })
    await touch('touchStart', 300)
    for (const y of [320, 360, 400, 440]) await touch('touchMove', y)
    await touch('touchEnd')
  }
  // Pulling down only reloads the list if the calendar is closed and the list isn't loading, so the test waits for both.
  await calendar.waitFor({ state: 'hidden' })
  await expect(topPage(page).locator('.is-busy')).toHaveCount(0)
  expect(await asked(pull)).toEqual({ ...month, ...first })
  await expect(topPage(page).getByRole('button', { name: '全部类型' })).toBeVisible()
})

test('saves the settings for the warning about low points after each change', async () => {
  const page = await openAccount()
  const sent: unknown[] = []
  page.on('request', (one) => one.method() === 'PUT' && sent.push(one.postDataJSON()))
  await press(page, '积分预警')
  const limit = topPage(page).getByRole('textbox')
  const switchButton = topPage(page).getByRole('switch')
  await expect(limit).toHaveValue('1000')
  await expect(switchButton).toBeChecked()

  await limit.fill('')
  await switchButton.tap()
  await page.getByText('输入格式错误！').waitFor()
  await expect(switchButton).not.toBeChecked()
  expect(sent).toEqual([])

  await limit.fill('2500')
  await switchButton.tap()
  await page.getByText('设置成功').waitFor()
  const id = expect.stringMatching(/^\d{19}$/)
  const warning = { id, pointsWarn: 2500, isWarn: '1' }
  expect(sent).toEqual([warning])

  // If the user returns immediately, the page already shows the new value, even if saving is slow.
  await page.route('**/points/warn', (route) => setTimeout(() => route.continue(), 1000))
  await limit.fill('300')
  await page.goBack()
  await press(page, '积分预警')
  await expect(limit).toHaveValue('300')
  expect(sent).toEqual([warning, { ...warning, pointsWarn: 300 }])

  const refuse = (msg: string) =>
    page.route('**/points/warn', (route) => route.fulfill({ json: { code: 1, msg } }))
  await refuse('门店已停用')
  await switchButton.tap()
  await page.getByText('门店已停用').waitFor()
  await expect(switchButton).not.toBeChecked()
  await refuse('积分账户已冻结')
  await limit.fill('400')
  await page.goBack()
  await page.getByText('积分账户已冻结').waitFor()
})
