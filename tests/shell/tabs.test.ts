/*
 * Checks that several browser tabs of one browser context don't disturb each other, although they
 * share localStorage. For payments, one tab prepares an amount, another changes the shop or the
 * user, and the first must still pay with its own shop and token. For notices, tabs poll a
 * simulated message box, and the sounds of all tabs are counted together. typeCash and takeCash
 * are separate steps so that a test can act in the other tab between them.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { getRealTime } from '@/common/dates'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

/** Takes a cash payment and returns the shop's id and the authorization header of the request. */
async function takeCash(page: Page, amount: string) {
  // Listens before the button is pressed, as the request may be sent at once.
  const ordered = page.waitForRequest('**/createOrder')
  await userActions(page).press('现金')
  const order = await ordered
  await page.getByText('订单收款成功').waitFor()
  const { paymentPrice, items } = order.postDataJSON()
  expect(paymentPrice).toBe(amount)
  expect(order.headers()['shop-id']).toBe(items[0].shopId)
  return [items[0].shopId, order.headers().authorization]
}

async function typeCash(page: Page, amount: string) {
  // If the app is already open in the tab, only the hash changes and the document isn't loaded
  // again. Tests that need a fresh start call reload first.
  await page.goto(`${inject('app')}/#/adminPackage/pages/checkstand/index`)
  await page.getByRole('tab', { name: '快速收银' }).click()
  await page.getByRole('radio', { name: '散客' }).click()
  await page.getByRole('textbox', { name: '收款金额' }).fill(amount)
}

/** Signs in as a clerk in a browser tab in which another user was signed in. */
async function signInAsClerk(page: Page) {
  await page.goto(`${inject('app')}/#/pages/login/login`)
  await page.getByPlaceholder('请输入账号').fill('clerk')
  await page.getByPlaceholder('请输入密码').fill('123456')
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: '登 录' }).click()
  await page.getByRole('heading', { name: '我的待办' }).waitFor()
}

test('uses the shop and user of the current browser tab for a payment, not those of another tab', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('admin') })
  await page.getByRole('button', { name: '城南鲜果' }).waitFor()
  // Reads the expected values before the second tab overwrites them in the shared storage.
  const [shop, token] = await page.evaluate(() => [
    JSON.parse(localStorage.shopId).id,
    localStorage.CLOUD_ACCESS_TOKEN,
  ])
  await typeCash(page, '12.50')

  const other = await page.context().newPage()
  await other.goto(inject('app'))
  await other.getByRole('button', { name: '城南鲜果' }).click()
  await other.locator('.list .cust').filter({ hasText: '美发' }).click()
  await other.getByText('切换门店成功').waitFor()
  expect(await takeCash(page, '12.50')).toEqual([shop, `Bearer ${token}`])

  await typeCash(page, '8.00')
  await signInAsClerk(other)
  expect(await takeCash(page, '8.00')).toEqual([shop, `Bearer ${token}`])
  // After this reload, localStorage belongs to the clerk's login, so the tab has to recover the
  // admin's shop and token from data of its own.
  await page.reload()
  await typeCash(page, '9.00')
  expect(await takeCash(page, '9.00')).toEqual([shop, `Bearer ${token}`])
})

test('reports a successful payment even if another user signs in to the app in a second browser tab', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner') })
  await typeCash(page, '33.30')
  await userActions(page).press('微信收款码')
  const outTradeNo = /\d{19}/.exec((await page.getByText('订单编号').textContent())!)![0]
  await signInAsClerk(await page.context().newPage())
  // The customer pays after the other sign-in and the reload, so the tab must still know the open
  // order to report it.
  await page.reload()
  await page.goto(`${inject('app')}/#/adminPackage/pages/checkstand/index`)
  await page.request.post(`${inject('app')}/sandbox/customer/${outTradeNo}`, { form: { answer: 'pay' } })
  await page.getByText('上一单支付成功 ￥33.30').waitFor()
})

test('announces each new order with one sound, although several browser tabs and shops are open', async () => {
  const page = await openApp('about:blank', { stored: await loginStorageOf('owner') })
  const context = page.context()
  let sounds = 0
  // Set on the context, so tabs opened later also add to this one counter.
  await context.exposeFunction('countSound', () => void sounds++)
  await context.addInitScript(() => {
    // Browsers forbid sounds until the user has tapped the page.
    let isTapped = false
    addEventListener('click', () => (isTapped = true), true)
    Audio.prototype.play = async function () {
      if (!isTapped) throw new DOMException('', 'NotAllowedError')
      // Nothing really plays here, so paused is set to what it would be during playback.
      Object.defineProperty(this, 'paused', { value: false })
      ;(window as unknown as { countSound: () => void }).countSound()
    }
  })
  /** Time of the latest order. The order of the clerk's shop arrives a second later than the one of the owner's shop. */
  let newest = Date.now()
  // The request address contains a shop id, and that decides the time of the order: newest for the
  // owner's shop, newest + 1000 for others.
  const ownerShop = JSON.parse((await loginStorageOf('owner')).CLOUD_USER_KEY!).shopId
  await context.route('**/message/message/messageBox?*', (route) => {
    const isOwner = route.request().url().includes(ownerShop)
    const createdTime = getRealTime(newest + (isOwner ? 0 : 1000), false)
    const firstMessage = { createdTime, extras: { mp3_url: '/notice.mp3' } }
    return route.fulfill({ json: { code: 0, data: { categories: [{ code: 'order', firstMessage }] } } })
  })
  // Replaces the timers before the app loads, so poll can advance the time instead of waiting for
  // it.
  await context.clock.install()
  /** Waits until each tab has loaded the notices again. */
  async function poll(...tabs: Page[]) {
    // Both run together, because the request is triggered by the advancing clock and its response
    // must already be awaited.
    for (const tab of tabs) await Promise.all([tab.waitForResponse(/messageBox/), tab.clock.runFor(5500)])
  }

  await page.goto(inject('app'))
  await poll(page)

  const other = await context.newPage()
  await other.goto(inject('app'))
  const messagesButton = (tab: Page) => tab.getByRole('button', { name: '消息' })
  await messagesButton(other).click()
  // The first tab hasn't been tapped and can't play, so the single sound has to come from the
  // second tab.
  await poll(page, other, page, other)
  await expect.poll(() => sounds).toBe(1)

  await messagesButton(page).click()
  // Now both tabs may play, and the count must still rise by one, from 1 to 2.
  newest += 5000
  await poll(page, other, page, other)
  await expect.poll(() => sounds).toBe(2)

  // The first order that the clerk hears, and then one of each shop at almost the same time.
  await signInAsClerk(other)
  await expect.poll(() => sounds).toBe(3)
  // Moves the orders of both shops forward. The tabs now belong to different shops, so two sounds
  // are added: 3 + 2 = 5.
  newest += 5000
  await poll(other, page, other, page)
  await expect.poll(() => sounds).toBe(5)
  // Another round without a new order must leave the count at 5.
  await poll(other, page)
  expect(sounds).toBe(5)
})
