import type { Locator, Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, openApp, phone, pick, signedIn, topPage } from '../phone'

phone()

declare global {
  interface Window {
    /** Milliseconds after which the next tap comes, however busy the machine is. */
    pause?: number
  }
}

function keepTime() {
  let last = 0
  const date = (tap: Event) => {
    last = window.pause === undefined ? tap.timeStamp : last + window.pause
    Object.defineProperty(tap, 'timeStamp', { value: last })
  }
  addEventListener('click', date, true)
}

async function open(route: string) {
  const page = await openApp('about:blank', { stored: await signedIn('owner'), isUnhurried: true })
  await page.addInitScript(keepTime)
  await page.goto(`${inject('app')}/#/${route}`)
  return page
}
const button = (page: Page, name: string) => topPage(page).getByRole('button', { name, exact: true })

/** Taps the place where it stands now, so many milliseconds apart, whatever comes there. */
async function tapPlace(target: Locator, ...pauses: number[]) {
  await target.click({ trial: true })
  const page = target.page()
  const { x, y, width, height } = (await target.boundingBox())!
  for (const pause of [undefined, ...pauses]) {
    await page.evaluate((pause) => (window.pause = pause), pause)
    await page.touchscreen.tap(x + width / 2, y + height / 2)
  }
  await page.evaluate(() => (window.pause = undefined))
}

test('a second tap does nothing to what the first one has put under the finger', async () => {
  const page = await open('adminPackage/pages/mall/serveOrder/index')
  const sent: string[] = []
  page.on('request', (request) => request.method() !== 'GET' && sent.push(new URL(request.url()).pathname))
  const rows = topPage(page).locator('.list:not([aria-busy]) > li')
  await rows.first().waitFor()
  const count = await rows.count()
  // The next order moves up, with the same button in the same place.
  await tapPlace(button(page, '接单').first(), 400)
  await expect(rows).toHaveCount(count - 1)
  // Whoever has read it goes on.
  await page.waitForTimeout(700)
  await tapPlace(button(page, '接单').first())
  await expect(rows).toHaveCount(count - 2)
  expect(sent).toHaveLength(2)
})

test('two taps open one page, and leave one', async () => {
  const page = await open('adminPackage/pages/mall/order/list?status=0')
  const title = topPage(page).locator('h1')
  const start = await title.textContent()
  await tapPlace(button(page, '详情查询').first(), 150)
  await expect(title).toHaveText('订单详情')
  await tapPlace(button(page, '返回'), 150)
  await page.waitForTimeout(500)
  await expect(title).toHaveText(start!)
})

test('whoever counts taps as fast as he likes', async () => {
  const page = await open('adminPackage/pages/checkstand/index')
  await button(page, '常用商品').click()
  await tapPlace(page.getByRole('button', { name: /^添加云南高山香蕉/ }), 80, 80)
  await page.getByRole('dialog', { name: '常用商品' }).getByRole('button', { name: '关闭' }).click()
  await tapPlace(button(page, '加'), 80, 80, 80)
  await expect(page.getByRole('textbox', { name: '数量' })).toHaveValue('7')
})

test('a second tap on "删除" leaves the row that has moved up', async () => {
  const page = await open('adminPackage/pages/mall/shopUser/list')
  await button(page, '赠送').first().click()
  const rows = page.getByLabel('满减券数量')
  for (const count of [1, 2]) {
    await page.getByRole('button', { name: '增加优惠券' }).click()
    await pick(page, '满减券')
    await expect(rows).toHaveCount(count)
    await page.waitForTimeout(600)
  }
  await tapPlace(page.getByRole('button', { name: '删除满减券' }).first(), 150)
  await page.waitForTimeout(200)
  await expect(rows).toHaveCount(1)
})
