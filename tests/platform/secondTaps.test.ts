/*
 * Checks which taps the app counts when they follow each other quickly, or when the content under
 * the finger has just changed. keepTime replaces the time of each click with a simulated one
 * before the app handles it, controlled by `pause` and `moment` on the page's window. open
 * installs this clock before the app is loaded. tapPlace sets `pause` for repeated taps on one
 * place and clears it afterwards, while tapInStride waits in real time. The tests then compare
 * requests, rows, values or page titles with the number of taps that should count. A test that
 * sets `pause` or `moment` itself has to clear it before a tap that needs its real time.
 */
import type { Locator, Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, pickInSheet, loginStorageOf, topPage } from '../browser'

setUpTestBrowser()

declare global {
  interface Window {
    /** Simulated milliseconds between the last tap and the next one. The real time would depend on how busy the machine is. */
    pause?: number
    /** Simulated time of the next tap, in milliseconds since the page was opened. */
    moment?: number
  }
}

/**
 * Runs inside the page. `last` is the time given to the latest tap and `finger` its real time. If
 * `last` is 2000 and `pause` is 150, the next tap gets 2150, however long it really took. Without
 * `pause`, a tap keeps its real time.
 */
function keepTime() {
  let last = 0
  let finger = 0
  const date = (tap: Event) => {
    // A tap on a label causes a second click event with the same time, which isn't another tap.
    if (tap.timeStamp !== finger) last = window.pause === undefined ? tap.timeStamp : last + window.pause
    // Has to be remembered before the time is overwritten below, or the second click event of a
    // label couldn't be recognized.
    finger = tap.timeStamp
    // A set `moment` takes precedence over `pause`, and a later `pause` counts from it.
    last = window.moment ?? last
    // `timeStamp` can't be assigned, so a property on the event itself hides the inherited one.
    Object.defineProperty(tap, 'timeStamp', { value: last })
  }
  // Listening on the window in the capture phase changes the time before listeners on the elements
  // inside see it.
  addEventListener('click', date, true)
}

/**
 * Starts on a blank page, because an init script only affects pages that are loaded later.
 */
async function open(route: string, user = 'owner') {
  const page = await openApp('about:blank', { stored: await loginStorageOf(user), isUnhurried: true })
  await page.addInitScript(keepTime)
  await page.goto(`${inject('app')}/#/${route}`)
  return page
}
/**
 * Searches only the top page, since covered pages can have buttons with the same name. Without
 * `exact`, "加" would also match "添加云南高山香蕉".
 */
const button = (page: Page, name: string) => topPage(page).getByRole('button', { name, exact: true })

/**
 * Taps an element. Then taps the same place again after each of the `pauses` (in milliseconds), even if another element is there
 * by then.
 */
async function tapPlace(target: Locator, ...pauses: number[]) {
  // A trial click does nothing but wait until the element is visible, still and not covered, so
  // the position measured next is final.
  await target.click({ trial: true })
  const page = target.page()
  const { x, y, width, height } = (await target.boundingBox())!
  // The first tap has no pause and keeps its real time. With the pauses 80 and 80, there are three
  // taps in total.
  for (const pause of [undefined, ...pauses]) {
    await page.evaluate((pause) => (window.pause = pause), pause)
    await page.touchscreen.tap(x + width / 2, y + height / 2)
  }
  await page.evaluate(() => (window.pause = undefined))
}

/** Milliseconds that an experienced user needs to tap the next button after it has stopped moving. */
const stride = 500
/**
 * Waits until the element is still, and then taps its middle once. Nothing repeats a tap that the
 * app ignores, so the next step of the test fails in that case.
 */
async function tapInStride(thing: Locator) {
  await (await thing.elementHandle())!.waitForElementState('stable')
  await thing.page().waitForTimeout(stride)
  const { x, y, width, height } = (await thing.boundingBox())!
  await thing.page().touchscreen.tap(x + width / 2, y + height / 2)
}

async function addBanana(page: Page) {
  await tapInStride(button(page, '常用商品'))
  await tapInStride(page.getByRole('button', { name: /^添加云南高山香蕉/ }))
  await tapInStride(page.getByRole('dialog', { name: '常用商品' }).getByRole('button', { name: '关闭' }))
}

test('accepts all taps of a fast user', async () => {
  const page = await open('adminPackage/pages/checkstand/index')
  // Each round is a complete sale. The first one ends with the return to the counter for the
  // second sale, and the second one opens the list of orders.
  for (const next of ['返回收银台', '查看订单']) {
    await addBanana(page)
    await tapInStride(button(page, '确认下单'))
    await tapInStride(button(page, '现金'))
    await expect(topPage(page)).toContainText('订单收款成功')
    await tapInStride(button(page, next))
  }
  // The locator is evaluated again for each expectation, so it follows whichever page is on top.
  const title = topPage(page).locator('h1')
  await expect(title).toHaveText('开单记录')
  await tapInStride(button(page, '返回'))
  await expect(title).toHaveText('收款完成')
  await tapInStride(button(page, '返回'))
  await expect(title).toHaveText('收银台')

  await page.evaluate(() => (location.hash = '#/adminPackage/pages/mall/serveOrder/index'))
  // A list with `aria-busy` doesn't match, so rows aren't counted while it is marked as busy.
  const rows = topPage(page).locator('.list:not([aria-busy]) > li')
  await rows.first().waitFor()
  // Both numbers are calculated before the first tap. With five orders, the loop expects 4 and
  // then 3.
  for (const left of [(await rows.count()) - 1, (await rows.count()) - 2]) {
    await tapInStride(button(page, '接单').first())
    await expect(rows).toHaveCount(left)
  }
})

test('ignores a second tap if the first one has moved the next order under the finger', async () => {
  const page = await open('adminPackage/pages/mall/serveOrder/index')
  const sent: string[] = []
  // Also reveals a tap that sends a request without changing the list. Reading requests are left
  // out.
  page.on('request', (request) => request.method() !== 'GET' && sent.push(new URL(request.url()).pathname))
  const rows = topPage(page).locator('.list:not([aria-busy]) > li')
  await rows.first().waitFor()
  const count = await rows.count()
  // After the first tap, the order disappears and the next order moves up. Its button is then in the same place.
  await tapPlace(button(page, '接单').first(), 400)
  await expect(rows).toHaveCount(count - 1)
  // After 700 ms, the user has had time to read the next order, so his tap counts.
  await page.waitForTimeout(700)
  // The wait gives a wrongly accepted second tap the time to remove another row.
  await expect(rows).toHaveCount(count - 1)
  await tapPlace(button(page, '接单').first())
  await expect(rows).toHaveCount(count - 2)
  // Three taps were made, but only the first and the last may have sent something.
  await expect.poll(() => sent).toHaveLength(2)
})

/** Opens a list with three orders. Their button "配货通知" sends a message to the customer. */
async function openNotices() {
  const page = await open('adminPackage/pages/mall/order/list')
  await page.getByRole('tab', { name: '待配货' }).click()
  const notices = button(page, '配货通知')
  await expect(notices).toHaveCount(3)
  // Choosing the tab has just changed the list, and a tap too soon after that could be ignored.
  await page.waitForTimeout(400)
  return { page, notices }
}

test('ignores the second tap of a double tap if the first one has failed', async () => {
  const page = await open('adminPackage/pages/mall/serveOrder/index')
  let count = 0
  // Refuses each request with its own number in the message, so the test can tell which tap was
  // answered.
  await page.route('**/acceptOrder/**', (route) =>
    route.fulfill({ json: { code: 1, msg: `第${++count}次被拒绝` } }),
  )
  const accept = button(page, '接单').first()
  await accept.click({ trial: true })
  const { x, y, width, height } = (await accept.boundingBox())!
  await tapPlace(accept)
  await page.getByText('第1次被拒绝').waitFor()
  // The real second tap comes after the refusal is displayed, which can take any time. The clock
  // places it 400 ms after the first tap, so it still belongs to a double tap.
  await page.evaluate(() => (window.pause = 400))
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  await page.evaluate(() => (window.pause = undefined))
  await page.waitForTimeout(700)
  expect(count).toBe(1)
  await tapPlace(accept)
  await page.getByText('第2次被拒绝').waitFor()
})

test('ignores a tap on an order that has just moved to the place of another order', async () => {
  const { page, notices } = await openNotices()
  const { x, y } = (await notices.nth(1).boundingBox())!
  await notices.first().click()
  // Returns the current time instead of true, so that waiting for the shorter list also tells when
  // it was seen.
  const isGone = () =>
    document.querySelectorAll('.list:not([aria-busy]) > li').length === 2 && performance.now()
  const gone = await page.waitForFunction(isGone)
  // performance.now() and the time of an event count from the same start, so the tap is dated 100
  // ms after the list was seen to change.
  await page.evaluate((at) => (window.moment = Number(at) + 100), await gone.jsonValue())
  // The second of three orders was here when the position was measured. Now it is the former third
  // one.
  await page.touchscreen.tap(x + 10, y + 10)
  await page.evaluate(() => (window.moment = undefined))
  await page.waitForTimeout(700)
  await expect(notices).toHaveCount(2)
  // A later tap counts, because the user has had time to see the new order.
  await page.touchscreen.tap(x + 10, y + 10)
  await expect(notices).toHaveCount(1)
})

test('sends a message to a customer only once, even if the list is updated late', async () => {
  const { page, notices } = await openNotices()
  const called: unknown[] = []
  page.on('request', (one) => one.url().endsWith('/sendMsg') && called.push(one.postDataJSON().phone))
  // Delays the new list by 1.5 seconds, so the order whose message was sent keeps its button for
  // that long.
  await page.route('**/orderinfo/page?*', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 1500))
    await route.continue()
  })
  await notices.first().click()
  await page.getByText('操作成功').waitFor()
  // After 600 ms, a tap no longer counts as the second half of a double tap.
  await page.waitForTimeout(600)
  // The old list is still there at this moment, so the tap hits the same order again. It must not
  // send a second message.
  await notices.first().click()
  await expect(notices).toHaveCount(2)
  expect(called).toHaveLength(1)
})

test("ignores a second tap on a booking's button until the list of bookings is updated", async () => {
  const page = await open('adminPackage/pages/appointmentList/index', 'salon')
  const rows = topPage(page).locator('.list > li')
  const accept = button(page, '接单').first()
  await accept.click({ trial: true })
  const { x, y } = (await accept.boundingBox())!
  const count = await rows.count()
  const sent: string[] = []
  // The requests are told apart by their body, since the address doesn't show what is asked for.
  page.on('request', (request) => {
    const asked = request.postData() ?? ''
    if (asked.includes('updateAppointOrder')) sent.push(asked)
  })
  let answer = () => {}
  // The new list of bookings is held back until the test calls `answer`.
  const isRead = new Promise<void>((done) => (answer = done))
  // Requests for anything but the list of bookings go through immediately, so accepting the
  // booking can succeed while the old list is still displayed.
  await page.route('**/php/**', (route) =>
    route.request().postData()?.includes('appointOrderList')
      ? isRead.then(() => route.fallback())
      : route.fallback(),
  )
  await page.touchscreen.tap(x + 5, y + 5)
  await page.getByText('操作成功').waitFor()
  await expect(page.locator('.over-work')).toHaveCount(0)
  await page.evaluate(() => (window.pause = 400))
  await page.touchscreen.tap(x + 5, y + 5)
  // Lets the app deal with the second tap before the list may change.
  await page.waitForTimeout(300)
  answer()
  await expect(rows).toHaveCount(count - 1)
  expect(sent).toHaveLength(1)
})

test('opens or closes only one page on a double tap', async () => {
  const page = await open('adminPackage/pages/mall/order/list?status=0')
  const title = topPage(page).locator('h1')
  const start = await title.textContent()
  await tapPlace(button(page, '详情查询').first(), 150)
  await expect(title).toHaveText('订单详情')
  // If both taps counted, the second one would also close the list below the order.
  await tapPlace(button(page, '返回'), 150)
  // A second page might close with a delay, so the title is only checked after this wait.
  await page.waitForTimeout(500)
  await expect(title).toHaveText(start!)
})

test('counts every fast tap on the buttons that increase a quantity', async () => {
  const page = await open('adminPackage/pages/checkstand/index')
  await button(page, '常用商品').click()
  await tapPlace(page.getByRole('button', { name: /^添加云南高山香蕉/ }), 80, 80)
  await page.getByRole('dialog', { name: '常用商品' }).getByRole('button', { name: '关闭' }).click()
  // Four taps here and three on the product above make the quantity 7. They are only 80 ms apart,
  // so the rule for double taps must not apply to these buttons.
  await tapPlace(button(page, '加'), 80, 80, 80)
  await expect(page.getByRole('textbox', { name: '数量' })).toHaveValue('7')
})

test('accepts taps on two options right beside each other', async () => {
  const page = await open('adminPackage/pages/mall/shopUser/editMember')
  const [man, woman] = ['男', '女'].map((name) => page.getByRole('radio', { name, exact: true }))
  await man!.click({ trial: true })
  const [left, right] = [(await man!.boundingBox())!, (await woman!.boundingBox())!]
  const y = left.y + left.height / 2
  // Taps 4 pixels inside the right edge of the first option, and later 4 pixels inside the left
  // edge of the second. The two places are so close that distance alone can't tell them apart from
  // a double tap.
  await page.touchscreen.tap(left.x + left.width - 4, y)
  await expect(man!).toBeChecked()
  await page.evaluate(() => (window.pause = 700))
  await page.touchscreen.tap(right.x + 4, y)
  await expect(woman!).toBeChecked()
})

test('accepts a tap immediately after scrolling', async () => {
  const page = await open('adminPackage/pages/checkstand/index')
  await button(page, '常用商品').click()
  const next = page.getByRole('button', { name: /^添加阳光玫瑰葡萄/ })
  const { x, y } = (await next.boundingBox())!
  await tapPlace(page.getByRole('button', { name: /^添加云南高山香蕉/ }))
  const place = (await page.getByRole('button', { name: /^添加云南高山香蕉/ }).boundingBox())!
  await page.mouse.move(x, y)
  // Scrolls by the distance between the two products. If they are at 300 and 200, the list moves
  // by 100, and the second product ends up where the first one was tapped.
  await page.mouse.wheel(0, y - place.y)
  await expect.poll(async () => (await next.boundingBox())!.y).toBe(place.y)
  await tapPlace(next)
  await expect(page.getByRole('dialog', { name: /^阳光玫瑰葡萄/ })).toBeVisible()
})

test('sends each chat message with the first tap after typing', async () => {
  const page = await open('timPackage/pages/TUI-Chat/chat?conversationID=C2C1854808000000000001')
  const messages = topPage(page).getByRole('log').getByRole('listitem')
  for (const text of ['好的', '马上到', '稍等']) {
    await topPage(page).getByRole('textbox', { name: '消息' }).fill(text)
    // There is one tap for each message and no second try, so a tap that merely took the focus out
    // of the field would fail the test.
    await tapPlace(button(page, '发送'))
    await expect(messages.last()).toContainText(text)
  }
})

test('toggles a switch only once on a double tap on its label', async () => {
  const page = await open('adminPackage/pages/checkstand/index')
  // If both taps counted, the second one would turn the switch off again.
  await tapPlace(topPage(page).getByText('是否有会员', { exact: true }), 150)
  await expect(page.getByRole('switch')).toHaveAttribute('aria-checked', 'true')
})

test('ignores a late second tap on "确认下单" instead of charging the prepaid card', async () => {
  const page = await open('adminPackage/pages/checkstand/index')
  const payments: unknown[] = []
  page.on('request', (one) => one.url().endsWith('/doGo') && payments.push(one.postDataJSON().payType))
  await addBanana(page)
  await page.getByRole('switch', { name: '是否有会员' }).click()
  await page.getByRole('textbox', { name: '选择会员' }).fill('13812345678')
  await expect(topPage(page).locator('.foot').first()).toContainText('￥12.16')
  const order = button(page, '确认下单')
  const { x, y, width, height } = (await order.boundingBox())!
  await order.click()
  // Before that, the button couldn't receive the tap, and the test would pass without proving
  // anything.
  await expect(button(page, '充值卡')).toHaveCSS('pointer-events', 'auto')
  // This is longer than the 700 ms after which a tap counts in other tests here, because a tap on
  // this place could take a payment.
  await page.evaluate(() => (window.pause = 900))
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  await page.evaluate(() => (window.pause = undefined))
  await tapInStride(button(page, '现金'))
  await expect(topPage(page)).toContainText('订单收款成功')
  expect(payments).toEqual(['3'])
})

test('deletes only one row on a double tap on "删除"', async () => {
  const page = await open('adminPackage/pages/mall/shopUser/list')
  await button(page, '赠送').first().click()
  const rows = page.getByLabel('满减券数量')
  for (const count of [1, 2]) {
    await page.getByRole('button', { name: '增加优惠券' }).click()
    await pickInSheet(page, '满减券')
    await expect(rows).toHaveCount(count)
    // Keeps the two additions far enough apart that they don't look like a double tap.
    await page.waitForTimeout(600)
  }
  await tapPlace(page.getByRole('button', { name: '删除满减券' }).first(), 150)
  // Without this wait, the count could be checked between the first deletion and a wrong second
  // one.
  await page.waitForTimeout(200)
  await expect(rows).toHaveCount(1)
})
