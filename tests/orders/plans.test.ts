/*
 * Tests how a depot plans truck loads: creating a plan, choosing parcels from the warehouse,
 * scanning codes and starting the transport. The small helpers act on the visible page, while
 * `asked` catches a form-encoded request by its `method` field, so a test can compare what was
 * sent with what the page shows. The later tests open existing plans by their id and check that a
 * selection survives a colleague's change, a closed sheet and a filter.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  expect,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  pickInSheet,
  loginStorageOf,
  topPage,
} from '../browser'

setUpTestBrowser()

const press = (page: Page, name: string) => topPage(page).getByRole('button', { name, exact: true }).click()
const answer = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name }).click()
const tab = (page: Page, name: string | RegExp) => topPage(page).getByRole('tab', { name })
const rows = (page: Page) => topPage(page).locator('.list > li')

/**
 * Waits for the next request with this method to the back end for deliveries. Returns the fields in the order in which they were
 * sent.
 */
const asked = async (page: Page, method: string) => {
  const request = await page.waitForRequest((one) => one.postData()?.includes(`method=${method}`) ?? false)
  // Pairs instead of an object keep the order of the fields and any repeated names.
  return [...new URLSearchParams(request.postData()!)]
}

test('creates a loading plan, adds parcels by selection and by QR code, and starts the transport', async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/logistics/list/list`, {
    stored: await loginStorageOf('depot'),
    expected: lostAnswerError,
  })

  await press(page, '新增计划')
  await press(page, '确定保存')
  // The messages for the three missing fields appear together, in the order of the form.
  await expect(page.getByRole('alert')).toHaveText(['请选择师傅', '请输入车牌号码', '请选择发车时间'])
  await page.getByRole('button', { name: '选择师傅' }).click()
  await pickInSheet(page)
  await page.getByRole('button', { name: '发车日期' }).click()
  // Confirms the date without choosing one, so the plan gets the preselected day, today.
  await page.getByRole('button', { name: '确定', exact: true }).click()

  // The entered data must stay after a refusal, so that the user can correct it.
  const plate = page.getByRole('textbox', { name: '车牌号码' })
  await plate.fill('苏E')
  await press(page, '确定保存')
  await answer(page, '确认下发')
  await page.getByText('车牌号码不正确').waitFor()
  await expect(page.getByRole('button', { name: '选择师傅' })).toContainText('depot')
  await plate.fill('苏E12345')
  await press(page, '确定保存')
  // `setHours` returns milliseconds, and the app sends seconds. The departure is the start of
  // today in local time.
  const midnight = new Date().setHours(0, 0, 0, 0) / 1000
  // The array is evaluated from left to right, so the wait for the request begins before the tap
  // that causes it.
  const [sent] = await Promise.all([asked(page, 'Wagonplan.addPlan'), answer(page, '确认下发')])
  // Compares the first seven fields, including their order. Later fields are ignored.
  expect(sent.slice(0, 7)).toEqual([
    ['method', 'Wagonplan.addPlan'],
    ['status', '2'],
    ['mast_name', 'depot'],
    ['mast_id', expect.stringMatching(/^\d{19}$/)],
    ['mast_phone', '13800000006'],
    ['mast_car_code', '苏E12345'],
    ['departure_time', String(midnight)],
  ])

  const row = rows(page).filter({ hasText: '苏E12345' })
  await expect(row).toContainText('剩余包裹数：0个')
  await row.getByRole('button').click()

  // A plan without parcels can't be finished, so the confirmed attempt must end in a message.
  await press(page, '装车完毕')
  await answer(page, '确认下发')
  await page.getByText('还没有装车的包裹').waitFor()
  await press(page, '手动装车')
  const ticks = page.getByRole('checkbox', { name: /^\d{18}$/ })
  const ids = [1, 2, 4].map((at) => ticks.nth(at).getAttribute('aria-label'))
  const [first, second, third] = await Promise.all(ids)
  // The parcel at index 4 is tapped twice, so it is selected and then cleared. It stays in the
  // warehouse for the scan below.
  for (const at of [1, 2, 4, 4]) await ticks.nth(at).click()
  await loseNextAnswer(page, '**/ship/router/rest')
  const [loaded] = await Promise.all([
    asked(page, 'Wagonplan.loadingInvoice'),
    page.getByRole('button', { name: '确认装车' }).click(),
  ])
  // The third field holds the two selected ids, joined with a comma, without the cleared one.
  expect(loaded[2]).toEqual(['invoice_ids', `${first},${second}`])
  // The answer was lost, yet the plan must show the two parcels without an error.
  await expect(tab(page, '待配送(2)')).toBeVisible()

  // The first scan loads the third parcel, which makes 2 + 1 = 3 rows. The second finds it no
  // longer in the warehouse and must leave the 3 rows as they are.
  for (const message of [/装车成功：.+，.+，\d件/, `发货单${third}不在仓库中`]) {
    await press(page, '扫码装车')
    await page.getByRole('textbox', { name: '码的内容' }).fill(`{"id":"${third}","type":"99"}`)
    await page.keyboard.press('Enter')
    await page.getByText(message).waitFor()
    await expect(rows(page)).toHaveCount(3)
  }

  await press(page, '装车完毕')
  await answer(page, '确认下发')
  await tab(page, '运送中').click()
  await expect(rows(page).filter({ hasText: '苏E12345' })).toHaveCount(1)

  // The plan's driver is the depot account itself, so the same login sees the three parcels on the
  // driver's page.
  await page.goto(`${inject('app')}/#/adminPackage/pages/logistics/waybill/waybill`)
  await expect(rows(page)).toHaveCount(3)
})

test('removes a parcel from the warehouse list if a colleague has already loaded it onto a truck', async () => {
  // Opens the plan whose id ends in `plan`, ticks the parcels at the given positions and leaves
  // the loading to the caller.
  const ready = async (plan: string, ...ticked: number[]) => {
    const address = `adminPackage/pages/logistics/logisticsInfo/logisticsInfo?plan_id=1029975000000000${plan}`
    const page = await openApp(`${inject('app')}/#/${address}`, { stored: await loginStorageOf('depot') })
    await press(page, '手动装车')
    const ticks = page.getByRole('checkbox', { name: /^\d{18}$/ })
    for (const at of ticked) await ticks.nth(at).click()
    const load = () => page.getByRole('button', { name: '确认装车' }).click()
    return { page, ticks, load }
  }
  // Both lists are loaded and ticked before either plan takes a parcel. They show the same
  // warehouse, so both have selected its first parcel.
  const [mine, other] = [await ready('16', 0, 1), await ready('01', 0)]
  // Has to be read before loading, since the parcel then leaves the list.
  const gone = (await other.ticks.first().getAttribute('aria-label'))!
  await other.load()
  await expect(tab(other.page, '待配送(3)')).toBeVisible()
  await mine.load()
  await mine.page.getByText('不在仓库中').waitFor()
  await expect(mine.page.getByRole('checkbox', { name: gone })).toHaveCount(0)
  // The second selected parcel has moved to the first place and must have kept its tick.
  await expect(mine.ticks.first()).toBeChecked()

  // The warehouse has more parcels than the list has loaded, so "Select all" doesn't select all of them.
  await mine.page.getByRole('checkbox', { name: '全选' }).click()
  await mine.load()
  // The parcels that were listed are loaded, and the message tells the user that the warehouse
  // still holds others.
  await mine.page.getByText(/仓库还有.+没有装车/).waitFor()
  await expect(tab(mine.page, '待配送(12)')).toBeVisible()
})

test('keeps a selected parcel if the sheet is closed or the list is filtered by another customer', async () => {
  const address = 'adminPackage/pages/logistics/logisticsInfo/logisticsInfo?plan_id=102997500000000001'
  const page = await openApp(`${inject('app')}/#/${address}`, { stored: await loginStorageOf('depot') })
  await press(page, '手动装车')
  const ticks = page.getByRole('checkbox', { name: /^\d{18}$/ })
  const first = await ticks.last().getAttribute('aria-label')
  await ticks.last().click()
  // Closes the sheet by an accidental tap beside it.
  await page.getByRole('button', { name: '收起' }).click({ position: { x: 9, y: 9 } })
  await press(page, '手动装车')
  await press(page, '全部客户')
  // Picks an entry other than the one for all customers. The `\s` in the lookahead is needed:
  // without it, `\s*` could give back a leading space, and ' 全部客户' would match after all.
  await pickInSheet(page, /^\s*(?!全部客户|\s)/)
  // The selected parcel is hidden by the filter now, but the button below must still count it,
  // which makes 2.
  await expect(page.getByRole('checkbox', { name: first! })).toHaveCount(0)
  const second = await ticks.first().getAttribute('aria-label')
  await ticks.first().click()
  const [sent] = await Promise.all([
    asked(page, 'Wagonplan.loadingInvoice'),
    page.getByRole('button', { name: '确认装车（共2个）' }).click(),
  ])
  // The hidden parcel comes first, as the ids are sent in the order in which they were selected.
  expect(sent[2]).toEqual(['invoice_ids', `${first},${second}`])
})
