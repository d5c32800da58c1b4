/*
 * Checks that pickers stay usable with 2000 records by rendering their rows in steps of 60.
 * `openWithMany` answers the list requests itself, opens the page and returns locators for the
 * picker. The first test runs through many pages and scrolls to the last record; the second one
 * selects a row far down and opens the picker again.
 */
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf, topPage } from '../browser'

setUpTestBrowser()

/**
 * Opens a page whose back end has 2000 records in the list `name`. Each response contains as many records as the page has
 * requested.
 */
async function openWithMany(username: string, route: string, name: string) {
  const page = await openApp(inject('app'), { stored: await loginStorageOf(username) })
  const records = Array.from({ length: 2000 }, (_, at) => {
    const [id, text] = [String(at + 1), `第${at + 1}个`]
    // The pages read the label from different fields, so each record has the same text in all of
    // them.
    return { id, appoint_id: id, name: text, username: text, spuName: text, appoint_name: text }
  })
  await page.route('**/*', (call) => {
    // Joins address and body, because the list name and the size can be in either.
    const asked = decodeURIComponent(`${call.request().url()}&${call.request().postData()}`)
    if (!asked.includes(name)) return call.fallback()
    // Accepts both `size=50` and `"limit":20`, and uses 10 if there is no size. A page number is
    // ignored, so each answer starts at the first record.
    const size = Number(/\b(?:size|limit)\W+(\d+)/.exec(asked)?.[1] ?? 10)
    return call.fulfill({ json: { code: 0, data: { list: records.slice(0, size) } } })
  })
  // The routes are in place before the page changes, so its first request is already answered
  // here.
  await page.evaluate((route) => void (location.hash = `#/${route}`), route)
  const body = page.locator('.form-sheet-body:visible')
  return {
    opener: (selector: string) => topPage(page).locator(selector).first(),
    rows: body.locator('button'),
    toEnd: () => body.evaluate((element) => element.scrollTo(0, element.scrollHeight)),
  }
}

test.each([
  ['drivers', 'depot', 'adminPackage/pages/logistics/add/add', '/upms/user/page', 'text=选择师傅'],
  ['flash-sale goods', 'owner', 'adminPackage/pages/mall/addSeckill/list', 'seckillinfo', '.chips'],
  ['add-ons', 'owner', 'adminPackage/pages/mall/addGoods/index?type=20', 'food/material', '.chips'],
  ['freight templates', 'owner', 'adminPackage/pages/mall/addGoods/index', 'freighttemplat', 'text=运费模板'],
  ['courses', 'principal', 'microClass/pages/scheduce/scheduce', 'GoodsLessonList', 'text=选择课程'],
  [
    'consumables',
    'worker',
    'workOrderPackage/pages/applyReplenishment/applyReplenishment?id=1',
    'consumables',
    'text=添加',
  ],
  [
    'subjects',
    'owner',
    'adminPackage/pages/appointmentList/staffArrangeList',
    'appintmentList',
    'text=第1个',
  ],
  ['sites', 'site', 'assetPackage/pages/dataBoard/iotBoards', 'appList', '.site'],
])(
  'renders only 60 of 2000 %s in the picker at first, and the others while scrolling',
  async (_, username, route, name, selector) => {
    const { opener, rows, toEnd } = await openWithMany(username, route, name)
    await opener(selector).click()
    await expect(rows.first()).toContainText('第1个')
    await expect(rows).toHaveCount(60)
    // Each scroll to the end lets more rows appear below, so one scroll is not enough. The short
    // timeout starts the next scroll soon.
    await expect(async () => {
      await toEnd()
      await expect(rows.last()).toContainText('第2000个', { timeout: 500 })
    }).toPass()
  },
)

test('opens a long picker at the selected row', async () => {
  const route = 'adminPackage/pages/logistics/add/add'
  const { opener, rows } = await openWithMany('depot', route, '/upms/user/page')
  const driver = opener('text=选择师傅')
  await driver.click()
  const chosen = rows.filter({ hasText: /^第121个$/ })
  await expect(async () => {
    await rows.last().scrollIntoViewIfNeeded()
    await chosen.click({ timeout: 500 })
  }).toPass()
  await expect(rows).toHaveCount(0)

  await driver.click()
  await expect(chosen).toBeInViewport()
  await expect(rows.filter({ hasText: /^第120个$/ })).toBeInViewport()
  // Two steps of 60 end at row 120, so row 121 needs a third one: 3 × 60 = 180.
  await expect(rows).toHaveCount(180)
})
