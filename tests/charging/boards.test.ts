/*
 * Checks in a browser that a charging dashboard follows the selected site. Both tests open a
 * board, switch to a second site and interfere with the charging-pile requests: one holds back the
 * answers for the old site until the new figures are visible, the other makes the requests after
 * the switch fail. Each route is installed before the step whose requests it has to catch.
 */
import { inject, test } from 'vitest'
import { queryText } from '@/common/query'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const east = { id: '1512740000000000005', name: '城东新能源充电站' }
const route = 'assetPackage/pages/dataBoard'

// The number says how many held answers for the first site the test waits for; the last value is
// the charge count expected for the second site.
test.each([
  ['opened for a site in the URL', `${route}/iotBoard?${queryText({ shop: east })}`, 2, '累计充电次数--'],
  ['opened for the current shop', `${route}/iotBoards`, 3, /累计充电次数[1-9]/],
])(
  'ignores late responses after the user selects another site on a charging dashboard %s',
  async (_, address, parts, charges) => {
    const page = await openApp('about:blank', { stored: await loginStorageOf('site') })
    const { shown, press, pick } = userActions(page)
    let asked: string[] = []
    page.on('request', (one) => /charging-pile/.test(one.url()) && asked.push(one.url()))
    let release = () => {}
    const isReleased = new Promise<void>((done) => (release = done))
    const late = new RegExp(`charging-pile.*=${east.id}`)
    await page.route(late, async (request) => {
      await isReleased
      const known = { orderAmount: 777777, allAmount: 777777, chargeAmount: 777777, totalChargingFee: 777777 }
      await request.fulfill({ json: { code: 0, data: { ...known, now: known, past: known } } })
    })
    await page.goto(`${inject('app')}/#/${address}`)

    await press(east.name)
    await pick('星湖街')
    const total = shown.locator('.display')
    const trade = shown.locator('.sheet', { hasText: '交易数据' })
    await expect(total).toContainText(/￥\d.*累计收入（元）.*设备数量7/s)
    await expect(total).toContainText(charges)
    await expect(trade).toContainText(/充电金额\s*\d.*前一日 \d/s)
    // These waits start before release(), or a quick answer could slip past them. Each predicate
    // has its own counter: with parts = 2, one wait takes matching response 0 and the other
    // response 1.
    const answers = Promise.all(
      Array.from({ length: parts }, (__, at) => {
        let count = 0
        return page.waitForResponse((one) => late.test(one.url()) && count++ === at)
      }),
    )
    release()
    for (const answer of await answers) await answer.finished()
    // Gives the app a frame and 100 ms to render the late answers. Without this, the next check
    // could pass before they had any effect.
    await page.evaluate(() => new Promise((next) => requestAnimationFrame(() => setTimeout(next, 100))))
    await expect(shown.getByText('777777')).toHaveCount(0, { timeout: 1 })

    // When the user changes from day to month, only the comparison must be loaded again, because the totals are the same for
    // both.
    asked = []
    await press('月报')
    await expect(trade).toContainText(/前一日 \d/)
    expect(asked).toEqual([expect.stringMatching(/(getTransData|feeData)\?.*=month/)])
  },
)

test("clears the dashboard of a charging site if the data of the next site can't be loaded", async () => {
  const page = await openApp(`${inject('app')}/#/${route}/iotBoards`, {
    stored: await loginStorageOf('site'),
  })
  const { shown, press, pick } = userActions(page)
  const total = shown.locator('.display')
  // Waits for real figures first, so that the dashes expected later prove that they were cleared.
  await expect(total).toContainText('设备数量12')
  await page.route(/charging-pile/, (one) => one.fulfill({ json: { code: 1, msg: '系统维护中' } }))
  await press(east.name)
  await pick('星湖街')
  await expect(shown.getByRole('alert')).toContainText('系统维护中')
  await expect(total).toContainText(/^--累计收入（元）设备数量--/)
  await expect(shown.getByText('交易数据')).toHaveCount(0)

  await page.unrouteAll()
  await press('重新加载')
  await expect(total).toContainText('设备数量7')
  await expect(shown.getByText('交易数据')).toBeVisible()
  await expect(shown.getByRole('alert')).toHaveCount(0)
})
