/*
 * Tests the data board of a shop: which dates it asks for, which response it shows, how targets
 * are saved and whether long amounts fit. Each test gets a page from openBoard and calls visit()
 * once its routes or listeners are ready. Replaced responses carry conspicuous amounts, so that
 * the figure on the screen tells which request it came from. Dates are computed from the current
 * day with daysAgo, so the tests do not depend on a fixed date.
 */
import { inject, test } from 'vitest'
import { daysAgo } from '@/areas/finance/records/board'
import { expect, userActions, hideDateHeaders, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const openBoard = async (username: string, query = '') => {
  const address = `${inject('app')}/#/assetPackage/pages/dataBoard/index${query}`
  // Starts on an empty page, so that a test can prepare routes before the board sends its first
  // request. Opening the board directly would let those requests slip through.
  const page = await openApp('about:blank', { stored: await loginStorageOf(username) })
  return { ...userActions(page), visit: () => page.goto(address) }
}

test('shows the data board for the last selected dates, even if an older response arrives later', async () => {
  const { page, shown, press, visit } = await openBoard('owner')
  let release = () => {}
  const isReleased = new Promise<void>((done) => (release = done))
  // The response for the whole month is held back and would show 777777. The one for selected days
  // arrives at once with 4321.5.
  await page.route(/operatedashboard.*statMonth/, async (route) => {
    await isReleased
    await route.fulfill({ json: { code: 0, data: [{ dayIncome: 777777 }] } })
  })
  await page.route(/operatedashboard.*beginDay/, (route) =>
    route.fulfill({ json: { code: 0, data: [{ dayIncome: 4321.5 }] } }),
  )
  await visit()
  const income = shown.locator('.fig', { hasText: '现金流收入' })
  await expect(income).toContainText(/同比.+前一日/s)

  await press('月报')
  await expect(income).toContainText('前一月')
  await shown.getByRole('button', { name: '选择日期' }).click()
  const calendar = page.getByRole('dialog', { name: '选择日期' })
  // Days that can be selected: from the first of the month until yesterday. On the 1st, the calendar shows the previous month.
  const days = calendar.locator('.van-calendar__day:not(.van-calendar__day--disabled)')
  await days.first().click()
  await days.last().click()
  const asking = page.waitForRequest(/operatedashboard.*beginDay/)
  await calendar.getByRole('button', { name: '确定' }).click()
  const { beginDay, endDay, shopId } = Object.fromEntries(new URL((await asking).url()).searchParams)
  // The first eight characters are year and month with their dashes: "2025-03-17" gives
  // "2025-03-01". On April 1, yesterday is March 31, and the range is all of March.
  expect([beginDay, endDay]).toEqual([`${daysAgo(1).slice(0, 8)}01`, daysAgo(1)])
  expect(shopId).toMatch(/^\d{19}$/)
  await expect(income).toHaveText('现金流收入4321.5')

  const late = page.waitForResponse(/statMonth/)
  release()
  await (await late).finished()
  // Waits for a frame and another 100 ms, so that the app could have shown the late response by
  // now.
  await page.evaluate(() => new Promise((next) => requestAnimationFrame(() => setTimeout(next, 100))))
  // The short timeout makes this a check of the current state. With the usual one, a wrong amount
  // could go unnoticed if it was corrected in time.
  await expect(income).toHaveText('现金流收入4321.5', { timeout: 1 })
  await expect(shown.getByRole('button', { name: `${beginDay} - ${endDay}` })).toBeVisible()

  // The selected dates are kept when the user switches to another tab and back.
  await shown.getByRole('tab', { name: '商品' }).click()
  await shown.getByRole('tab', { name: '总览' }).click()
  await expect(income).toHaveText('现金流收入4321.5')
})

test('updates the data board to the new day if the phone was left on overnight', async () => {
  const { page, shown, visit } = await openBoard('owner')
  const asked = () => page.waitForRequest(/operatedashboard.*statDay/)
  // asked() comes first in the array, so the listener exists before the page starts to load.
  const [evening] = await Promise.all([asked(), visit()])
  expect(evening.url()).toContain(daysAgo(1))
  await expect(shown.locator('.fig', { hasText: '现金流收入' })).toContainText('前一日')

  // Responses contain the real time, which the app would use instead of the changed clock.
  await hideDateHeaders(page)
  // Adds 24 hours in milliseconds. Only the clock of the page moves, so its yesterday is today for
  // the test, which is why daysAgo(0) is expected below.
  await page.clock.setFixedTime(Date.now() + 86_400_000)
  // Sends the event that a browser fires when the user returns to the page. The board has to
  // notice the new day without a reload.
  const comeBack = () => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  const [morning] = await Promise.all([asked(), comeBack()])
  expect(morning.url()).toContain(daysAgo(0))
})

test('sets the monthly targets of a shop, and then those of its staff', async () => {
  const { page, shown, press, visit, expectToast, tapBesideSheet, answer } = await openBoard('salon')
  await visit()
  await expect(shown.getByText('当前未设置目标')).toBeVisible()
  await press('设置目标')
  const sheet = page.getByRole('dialog', { name: '目标设置' })
  const inSheet = (name: string) => sheet.getByRole('button', { name, exact: true }).last()
  const field = (name: string) => page.getByRole('textbox', { name })
  // Without a selected target, nothing may be saved and the sheet stays open.
  await inSheet('保存，并为店员设置目标').click()
  await expectToast('请先选择目标')

  await field('耗卡目标').fill('5000')
  // Entering a value also ticks the checkbox of that target, and no other one.
  await expect(sheet.getByRole('checkbox', { checked: true })).toHaveText('耗卡目标')
  const setting = page.waitForRequest(/setTarget/)
  await inSheet('保存，并为店员设置目标').click()
  // Only the ticked target is sent. Its value is still text here, unlike the numbers in the
  // request for the staff below.
  expect((await setting).postDataJSON()).toEqual([
    {
      objectiveType: '3',
      objectiveName: '耗卡目标',
      targetValue: '5000',
      checked: true,
      value: '',
      shopId: expect.stringMatching(/^\d{19}$/),
    },
  ])

  const rows = sheet.locator('tbody tr')
  await rows.first().getByRole('button', { name: '设置' }).click()
  // An empty target counts as zero: the row shows "耗卡目标：0", and payCardAmount is sent as 0.
  await field('耗卡目标').fill('')
  await field('营收目标').fill('8800.5')
  // Several sheets are open at this point, and the last visible one is the form of the staff
  // member.
  await page.locator('.form-sheet:visible').last().getByRole('button', { name: '保存' }).click()
  await expect(rows.first()).toContainText(/营收目标：8800\.5\s*耗卡目标：0/)
  // The targets of the staff are not stored yet, so closing the sheet must ask first. They are
  // sent with "完成设置".
  await tapBesideSheet()
  await answer('填写的内容还没有保存', '取消')
  const saving = page.waitForRequest((one) => one.method() === 'POST' && /shopUserTarget/.test(one.url()))
  await inSheet('完成设置').click()
  const staff = (await saving).postDataJSON()
  expect(staff[0]).toMatchObject({ id: expect.any(String), payOrderAmount: 8800.5, payCardAmount: 0 })
  await expectToast('设置成功!')

  // After a reload, the form must show the stored target in the field where it was entered.
  await page.reload()
  await expect(shown.getByText('当前未设置目标')).toHaveCount(0)
  await press('设置目标')
  await expect(field('耗卡目标')).toHaveValue('5000')
  // The 8800.5 belongs to a staff member and must not appear as a target of the shop.
  await expect(field('营收目标')).toHaveValue('')
})

test('shows long amounts on the data board without overlaps, even with the largest text size', async () => {
  const { page, shown, visit } = await openBoard('owner')
  await page.route(/orderInfo\/statics\/\d/, async (route) => {
    // Fetches the real response and replaces only the values, so the page still gets the field
    // names it expects.
    const { data, ...reply } = await (await route.fetch()).json()
    const names = Object.keys(data)
    await route.fulfill({
      json: { ...reply, data: Object.fromEntries(names.map((name) => [name, 1234567.89])) },
    })
  })
  await visit()
  const card = shown.locator('.display')
  await expect(card.locator('.amt')).toHaveText(Array(7).fill(/1234567\.89/))
  await page.evaluate(() => document.documentElement.style.setProperty('--larger', '1.5'))
  const ends = await card.evaluate((element) => {
    // A range measures the text itself. The box of the element could be narrower than a text that
    // runs out of it.
    const spans = [...element.querySelectorAll('.amt')].map((amount) => {
      const text = document.createRange()
      text.selectNodeContents(amount)
      return text.getBoundingClientRect()
    })
    // Distance from each amount to the next one in its line, or to the edge of the card.
    return spans.map(({ right, top }, at) => {
      // Amounts with the same top are in one line. If one ends at 150 and the next begins at 160,
      // the distance is 10. The last amount in a line is measured to the right edge of the card.
      const next = spans[at + 1]
      return (next?.top === top ? next.left : element.getBoundingClientRect().right) - right
    })
  })
  // The smallest distance decides: zero means that two amounts touch, and a negative value that
  // they overlap or leave the card.
  expect(Math.min(...ends)).toBeGreaterThan(0)
})
