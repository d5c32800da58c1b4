/*
 * Checks the rankings and the monthly turnover of the data board, both by what the page shows and
 * by the queries that it sends. `openBoardPage` logs in as a given user and opens one page of the
 * board. `requestQuery` turns the next matching request into a plain object, and has to be called
 * before the action that causes the request.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const openBoardPage = async (username: string, page: string) =>
  userActions(
    await openApp(`${inject('app')}/#/assetPackage/pages/dataBoard/${page}`, {
      stored: await loginStorageOf(username),
    }),
  )
/** Returns the query of the next request whose address matches. */
const requestQuery = async (page: Awaited<ReturnType<typeof openBoardPage>>['page'], address: RegExp) =>
  Object.fromEntries(new URL((await page.waitForRequest(address)).url()).searchParams)

test('ranks goods by sales amount and ignores a late response for other dates', async () => {
  const { page, shown, tab, press, rows } = await openBoardPage('owner', 'index')
  await tab('商品')
  await expect(rows.first()).toContainText('金额')
  const yesterday = await rows.allInnerTexts()

  // The promise's executor runs at once and puts the resolver into `answer`, so a later `answer()`
  // releases the held request.
  let answer = () => {}
  const isHeld = new Promise<void>((done) => (answer = done))
  // Only the first matching request is held, which is the one for 近30日. The request for 昨日 passes,
  // so the responses arrive in reverse order.
  await page.route(
    /spuAnalysis\?/,
    async (route) => {
      await isHeld
      await route.continue()
    },
    { times: 1 },
  )
  await press('近30日')
  await press('昨日')
  await expect.poll(() => rows.allInnerTexts()).toEqual(yesterday)
  // The wait is set up before the release, or the response could slip through unnoticed.
  const late = page.waitForResponse(/spuAnalysis\?/)
  answer()
  // Waits for the complete body and then for a frame, which gives the page time to render the late
  // data. Without this, the next check could pass too early.
  await (await late).finished()
  await page.evaluate(() => new Promise(requestAnimationFrame))
  await expect(rows).toHaveText(yesterday, { useInnerText: true })

  await press('近30日')
  await press('销量排序')
  await page.getByRole('button', { name: '金额排序' }).click()
  await expect(shown.getByRole('button', { name: '金额排序' })).toBeVisible()
  await expect
    .poll(async () => {
      // A row without an amount becomes NaN, which fails each comparison. Equal neighbours are
      // allowed: 30, 20, 20 passes, but 20, 30 doesn't. More than five rows are required, so that
      // an empty or very short list can't pass.
      const amounts = (await rows.allInnerTexts()).map((text) => Number(/￥([\d.\s]+)/.exec(text)?.[1]))
      return amounts.length > 5 && amounts.every((amount, at) => !at || amount <= amounts[at - 1]!)
    })
    .toBe(true)
})

test('ranks the staff of all shops, or of the shop that the administrator has selected', async () => {
  const { page, shown, tab, press, pick } = await openBoardPage('admin', 'index')
  // The administrator hasn't selected a shop yet and sees the turnover of all shops.
  await expect(shown.getByRole('button', { name: /本月营业额/ })).toContainText(/￥[1-9]/)
  const [first] = await Promise.all([requestQuery(page, /shopUserPerformanceStat/), tab('店铺')])
  // Without a selected shop, the page sends the shop id -1.
  expect(first).toMatchObject({ shopId: '-1', type: '1' })
  await press('全部门店')
  const [ofShop] = await Promise.all([requestQuery(page, /shopUserPerformanceStat/), pick('素颜坊')])
  const [another] = await Promise.all([requestQuery(page, /shopUserPerformanceStat/), tab('耗卡业绩')])
  // A change of tab may alter only `type`. The shop and all other parameters must stay as they
  // were in the request before.
  expect(another).toEqual({ ...ofShop, type: '13' })
  expect(another.shopId).toMatch(/^\d+$/)
  await expect(shown.getByRole('button', { name: /^素颜坊/ })).toBeVisible()
  await expect(shown.getByRole('row', { name: /何雨桐/ })).toBeVisible()
})

test('shows the turnover of a month by day, and an empty list for a month without turnover', async () => {
  const { page, shown, press, tab, turnWheels } = await openBoardPage('owner', 'monTotalChart')
  await expect(shown.getByRole('listitem').first()).toContainText('￥')
  // The chart shows the same amounts as the list, and fits on the page without scrolling.
  await tab('折线图')
  // The chart has to be there before the height is measured, because a page without it could fit
  // for the wrong reason.
  await shown.locator('.chart svg').waitFor()
  // A difference of 0 means that the content is no taller than its box.
  expect(
    await shown.locator('.page').evaluate(({ scrollHeight, clientHeight }) => scrollHeight - clientHeight),
  ).toBe(0)
  await tab('收入明细')
  // The button is labelled with the month that is currently shown, so its text is read from the
  // page instead of being fixed here.
  await press(await shown.getByRole('button', { name: /^\d{4}-\d\d$/ }).innerText())
  const [query] = await Promise.all([requestQuery(page, /statics\/detail/), turnWheels('2020', '03')])
  expect(query).toEqual({ month: '2020-03' })
  await expect(shown.getByText('暂无数据')).toBeVisible()
})
