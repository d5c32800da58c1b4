/*
 * Checks how sheets behave together with the page below them: when it renders again, when several
 * sheets are open and when the user leaves and returns. It also checks details of form rows and
 * lists, such as separators and taps at the edge. `open` loads one of two test pages and waits for
 * its heading. Some steps call functions that the page offers on `window`, because no user action
 * in the test would cause them.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser('fixture')

async function open(route: string, title: string): Promise<Page> {
  const address = `${inject('fixture')}/#/adminPackage/pages/${route}`
  const page = await openApp(address, { stored: await loginStorageOf('owner') })
  await page.getByRole('heading', { name: title }).waitFor()
  return page
}

test('keeps the selection and input in an open sheet when its page renders again', async () => {
  const page = await open('user/setting/index', '重绘')
  const sheet = page.getByRole('dialog')
  // The page shows a text with a number that changes with each rendering. Waiting until the old
  // text is gone proves that the page has really rendered again before the sheet is checked.
  const redraw = async () => {
    const text = await page.getByText(/^第\d+次$/).innerText()
    await page.evaluate(() => window.redraw())
    await expect(page.getByText(text)).toHaveCount(0)
  }

  await page.getByRole('button', { name: '优惠券：' }).click()
  await expect(sheet.getByText('优惠券', { exact: true })).toBeVisible()
  await redraw()
  await sheet.getByRole('button', { name: '关闭' }).click()

  await page.getByRole('group', { name: '分类' }).getByRole('button').click()
  await sheet.getByRole('button', { name: '节点2' }).click()
  await redraw()
  await expect(sheet.getByText('当前选择：节点2')).toBeVisible()
  await expect(sheet.locator('[aria-current]')).toHaveText('节点2')
  await sheet.getByRole('button', { name: '取消' }).click()

  await page.getByRole('button', { name: '赠送' }).click()
  const count = sheet.getByLabel('满100减20数量')
  await expect(count).toHaveValue('5')
  await count.fill('12')
  await redraw()
  await expect(count).toHaveValue('12')
  await sheet.getByRole('button', { name: '关闭' }).click()
  // The changed quantity has not been saved, so closing the sheet leads to a question. It must be
  // answered before the next sheet can be opened.
  await page.getByRole('alertdialog').getByRole('button', { name: '离开' }).click()

  await page.getByRole('button', { name: '位置' }).click()
  await sheet.getByRole('option', { name: '节点12' }).click()
  await redraw()
  await expect(sheet.getByRole('option', { name: '节点12' })).toHaveAttribute('aria-selected', 'true')
})

test('darkens the page only once if several sheets are open', async () => {
  const page = await open('feedback/feedback', '表单')
  const rows = page.locator(
    '.row:has-text("运费模板："), .row:has-text("有效期至："), .row:has-text("保障服务：")',
  )
  // The separators are drawn by the `::before` element of the rows, so their height tells whether
  // they are visible. They must be intact after each sheet has closed.
  const lines = () => rows.evaluateAll((all) => all.map((row) => getComputedStyle(row, '::before').height))
  const sheet = page.getByRole('dialog')
  for (const [name, way] of [
    ['运费模板', '关闭'],
    ['有效期至', '取消'],
  ] as const) {
    await page.getByRole('button', { name }).click()
    await expect(sheet.getByText(name, { exact: true })).toBeVisible()
    await sheet.getByRole('button', { name: way }).click()
    expect(await lines()).toEqual(['1px', '1px', '1px'])
  }

  // Counts only layers that darken the page. A colour that ends with `, 0)`, such as `rgba(0, 0,
  // 0, 0)`, is transparent and is left out.
  const scrims = () =>
    page
      .locator('.van-overlay:visible, .scrim:visible')
      .evaluateAll(
        (all) => all.filter((scrim) => !/, 0\)$/.test(getComputedStyle(scrim).backgroundColor)).length,
      )
  await page.getByRole('button', { name: '赠送:' }).click()
  await page.getByRole('button', { name: '增加优惠券' }).click()
  await expect(sheet).toHaveCount(2)
  await expect.poll(scrims).toBe(1)
  // `void` drops the result of the call. Otherwise, `evaluate` could wait for an answer that
  // nobody gives.
  await page.evaluate(() => void window.dialogs.confirm('确定要删除吗?', '删除'))
  await page.getByRole('alertdialog').waitFor()
  await expect.poll(scrims).toBe(1)
})

test('shows a separator between all rows of a list in a sheet', async () => {
  const page = await open('feedback/feedback', '表单')
  await page.getByRole('button', { name: '商品:' }).click()
  const rows = page.getByRole('dialog').locator('li')
  // The list loads ten rows at a time. The twelfth row shows that the next rows have been loaded.
  await expect(rows.nth(11)).toBeAttached()
  const lines = await rows.evaluateAll((all) => all.map((row) => getComputedStyle(row).borderTopWidth))
  // The first row has no line above it, and each other row has one of 1px. The expected list takes
  // its length from the rows found, so the check above must first make sure that there are enough.
  expect(lines).toEqual(lines.map((_, at) => (at ? '1px' : '0px')))
})

test('returns from a page to the sheet that has opened it', async () => {
  const page = await open('feedback/feedback', '表单')
  const sheet = page.getByRole('dialog', { name: '客户备注' })
  await page.getByRole('button', { name: '备注:' }).click()
  await sheet.waitFor()
  await page.evaluate(() => window.router.open('adminPackage/pages/article/article-list/index'))
  await page.getByRole('heading', { name: 'index' }).waitFor()
  await page.goBack()
  await expect(page.getByRole('heading', { name: '表单' })).toBeVisible()
  await expect(sheet).toBeVisible()
  // The sheet must not only be visible after the return, but also still react to the keyboard.
  await page.keyboard.press('Escape')
  await expect(sheet).toBeHidden()
})

test('focuses the text field of a form row if the user taps the edge of the row', async () => {
  const page = await open('feedback/feedback', '表单')
  // Taps two pixels inside the upper or lower edge, where the row itself is hit and not its
  // control. In a row 50 pixels high, `bottom` means y = 48.
  const tapRow = async (name: string, place: 'top' | 'bottom') => {
    const row = page.locator('.row', { hasText: name })
    const { height } = (await row.boundingBox())!
    await row.click({ position: { x: 30, y: place === 'top' ? 2 : height - 2 } })
  }
  const onSale = page.getByRole('switch', { name: '是否上架：' })
  await tapRow('是否上架：', 'top')
  await expect(onSale).not.toBeChecked()
  await tapRow('是否上架：', 'bottom')
  await expect(onSale).toBeChecked()
  // A click on the switch itself must change it only once. If the row passed on the same click
  // again, the switch would end up checked.
  await onSale.click()
  await expect(onSale).not.toBeChecked()

  for (const name of ['重量：', 'Maximum number of purchases:', '商品卖点:']) {
    await tapRow(name, 'bottom')
    await expect(page.getByRole('textbox', { name })).toBeFocused()
  }
  // If a row has several controls, a tap at its edge must not activate any of them.
  await tapRow('起售数量:', 'top')
  // The value must stay at 1, so the tap has neither raised nor lowered the number.
  await expect(page.getByRole('spinbutton')).toHaveValue('1')
})
