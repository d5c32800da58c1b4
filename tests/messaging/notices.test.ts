/*
 * Checks the owner's notices: the unread marks, the pages that notices lead to, and what remains
 * usable when a request fails. `prepareApp` signs in on an empty page and returns `go`, which
 * loads the app. Tests that need faked or failing responses register their routes between these
 * two steps, so that even the first requests of the app are caught.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

const messages = 'timPackage/pages/TUI-Conversation/conversation/conversation'

async function prepareApp(address: string, start: StartOptions = {}) {
  // The app itself isn't loaded yet, because its first requests would otherwise be sent before a
  // test can intercept them.
  const page = await openApp('about:blank', { ...start, stored: await loginStorageOf('owner') })
  const actions = userActions(page)
  const unread = actions.shown.locator('.tabbar .badge')
  return { ...actions, unread, go: () => page.goto(`${inject('app')}/${address}`) }
}

test('opens the order of a notice and reduces the number of unread notices', async () => {
  const { page, shown, rows, unread, back, go } = await prepareApp('')
  await go()
  const before = Number(await unread.textContent())
  await shown.getByRole('button', { name: /^消息/ }).click()
  await shown.getByRole('button', { name: /订单消息/ }).click()
  const dots = rows.getByRole('img', { name: '未读' })
  const notice = rows.filter({ has: page.getByRole('img', { name: '未读' }) }).first()
  // The text is read before the click, because `notice` is looked up anew each time and stands for
  // the next unread notice as soon as this one is read.
  const text = await notice.getByText('支付了').textContent()
  const count = await dots.count()
  await notice.click()
  // The buyer is the word before `支付了` and the amount is the number after it, so `支付了88.50元` gives
  // `88.50`.
  const [, buyer, amount] = /(\S+)支付了([\d.]+)元/.exec(text!)!
  await expect(shown).toContainText(buyer!)
  await expect(shown).toContainText(amount!)
  await back()
  await expect(dots).toHaveCount(count - 1)
  await page.goBack()
  await expect(unread).toHaveText(String(before - 1))
})

test('shows the notices even if the login to the chat service fails', async () => {
  const { page, shown, unread, press, go } = await prepareApp(`#/${messages}`, {
    expected: /Failed to load/,
  })
  const service = '**/message/tim/userSig*'
  await page.route(service, (route) => route.abort())
  await go()
  await shown.getByText('加载失败，请检查手机网络或重新加载').waitFor()
  // The failure is shown in the page with a retry button, not as a toast as well.
  await expect(page.locator('.toast')).toHaveCount(0)
  await expect(unread).toHaveText(/\d/)
  await shown.getByRole('button', { name: /订单消息/ }).waitFor()
  await page.unroute(service)
  // Opens the chat with a customer. Appears after a tap on the retry button, or earlier if the app retries by itself.
  const customer = shown.getByRole('button', { name: /欧阳晓梅/ })
  await Promise.race([press('重新加载'), customer.waitFor()])
  await customer.click()
  await expect(page).toHaveURL(/TUI-Chat\/chat\?conversationID=C2C\d+$/)
})

test('opens the report of a notice even if marking the notice as read fails', async () => {
  const { page, rows, expectToast, back, go } = await prepareApp(
    '#/timPackage/pages/message/list?name=100%25&code=a%26b',
  )
  // The records cover one case each: an unread report, a page that this app doesn't have, an empty
  // page and a page that exists. The report's `bizId` holds two values: `88,2` opens the address
  // with `id=88&reportType=2`.
  const records = [
    { id: '1', eventName: '报告', eventCode: 'inspection_report_generated', bizId: '88,2', extras: null },
    { id: '2', eventName: '活动', userRead: true, extras: { page: '/activity/of/another/app' } },
    { id: '3', eventName: '提醒', userRead: true, extras: { page: '' } },
    { id: '4', eventName: '订单', userRead: true, extras: { page: 'adminPackage/pages/mall/order/list' } },
  ]
  await page.route('**/message/message/page?*', (route) =>
    route.fulfill({ json: { code: 0, data: { records, total: 4 } } }),
  )
  // The back end refuses to mark the notice as read. Its message must appear, but the report must
  // open all the same.
  await page.route('**/message/message/read/*', (route) =>
    route.fulfill({ json: { code: 1, msg: '消息已撤回' } }),
  )
  const asking = page.waitForRequest('**/message/message/page?*')
  await go()
  const { searchParams } = new URL((await asking).url())
  // The parameter `code=a%26b` must be decoded once and encoded again for the request. Otherwise
  // the category would end at the `&`.
  expect([...searchParams]).toEqual([
    ['current', '1'],
    ['size', '20'],
    ['userId', expect.any(String)],
    ['level', '4'],
    ['shopId', expect.any(String)],
    ['categoryCode', 'a&b'],
  ])
  await rows.filter({ hasText: '报告' }).click()
  await expectToast('消息已撤回')
  await expect(page).toHaveURL(/report\/physicalReport\?id=88&reportType=2$/)
  await back()
  await rows.filter({ hasText: '活动' }).click()
  await expectToast('功能开发中，敬请期待')
  // A notice without a page must not look as if it could be opened.
  await expect(rows.filter({ hasText: '提醒' }).getByRole('button')).toHaveCount(0)
  await rows.filter({ hasText: '订单' }).click()
  await expect(page).toHaveURL(/mall\/order\/list$/)
})
