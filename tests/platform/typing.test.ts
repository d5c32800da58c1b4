/*
 * Tests text fields with the phone's keyboard, pasted texts and scanned codes. open returns the
 * usual user actions together with resize, which imitates the keyboard by making the window lower,
 * and paste, which inserts a text in one piece. The tests then check the field's value, its
 * position or its focus.
 */
import type { Locator } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, loginStorageOf, openApp, setUpTestBrowser, userActions } from '../browser'
import { scan } from '../scan'

setUpTestBrowser()

async function open(route: string) {
  const page = await openApp(`${inject('app')}/#/${route}`, { stored: await loginStorageOf('owner') })
  return {
    ...userActions(page),
    /** Changes the height of the window, as the phone's keyboard does. */
    resize: (height: number) => page.setViewportSize({ width: 360, height }),
    /** Inserts a whole text. Doesn't use the clipboard, because all tests that run at the same time share it. */
    async paste(field: Locator, text: string) {
      await field.focus()
      await page.keyboard.insertText(text)
    },
  }
}

test('shows the field above the keyboard while the user types, and finds a customer by a pasted contact', async () => {
  const { page, shown, field, resize, paste } = await open('adminPackage/pages/checkstand/index')
  await resize(640)
  await shown.getByRole('switch', { name: '是否有会员' }).click()
  const customer = field('选择会员')
  await customer.tap()
  await resize(350)
  const { y: footer } = (await shown.getByRole('button', { name: '确认下单' }).boundingBox())!
  // A point 20 pixels below the field's upper edge has to be above the footer. It is polled
  // because the page may scroll some time after the window has changed.
  await expect.poll(async () => (await customer.boundingBox())!.y + 20).toBeLessThan(footer)
  await paste(customer, '何俊杰 13813707155')
  await expect(customer).toHaveValue('13813707155(何俊杰)')

  // The user scrolls on before he closes the keyboard.
  const remark = field('订单备注')
  await remark.tap()
  const content = shown.locator('.page')
  const scrollTop = () => content.evaluate((element) => element.scrollTop)
  await content.evaluate((element) => element.scrollTo(0, 0))
  await resize(640)
  // Gives the page time to scroll back to the focused field, which it must not do.
  await page.waitForTimeout(100)
  expect(await scrollTop()).toBe(0)
})

test('takes the needed part of a pasted text', async () => {
  const { page, shown, rows, press, paste } = await open('adminPackage/pages/mall/order/list')
  const [orderNumber = ''] = /\d+/.exec(await shown.locator('.order-no').first().innerText()) ?? []
  const search = shown.getByRole('search').getByRole('textbox')
  // Splits the number as a message with a line break would: 123456789012 becomes 12345678 and
  // 9012. The search has to drop the label and join both parts.
  await paste(search, `订单编号：${orderNumber.slice(0, -4)}\n${orderNumber.slice(-4)}`)
  await press('搜索')
  await expect(rows).toHaveCount(1)

  await shown.getByRole('button', { name: '发货', exact: true }).first().click()
  await press('提交')
  const waybill = page.getByRole('textbox', { name: '编号' })
  await paste(waybill, '【顺丰速运】您的快件SF1406123456789已由客户签收')
  // After the separator, the second paste has to add its number instead of replacing the first
  // one.
  await waybill.pressSequentially('、')
  await paste(waybill, '您的快件SF1406123456790已发出')
  await expect(waybill).toHaveValue('SF1406123456789、SF1406123456790')
})

test('closes the keyboard when the user taps "完成", and refuses several cells of a spreadsheet as an amount', async () => {
  const { page, shown, paste, expectToast } = await open('adminPackage/pages/mall/goodsspu/list')
  await shown.getByRole('button', { name: '修改价格' }).first().click()
  const price = page.locator('[inputmode=decimal]:visible').first()
  // Two cells are separated by a tab. Joining them would give the wrong amount 1213.
  await paste(price, '12 \t13')
  await expectToast('这里只能粘贴一个数字')
  await price.pressSequentially('12.5', { delay: 100 })
  await price.press('Enter')
  await expect(price).not.toBeFocused()
})

test('keeps the focus in a search field after a scanned code, but not after the key of the keyboard', async () => {
  const { page, shown, rows } = await open('adminPackage/pages/mall/goodsspu/list')
  await rows.first().waitFor()
  const search = shown.getByRole('search').getByRole('textbox')
  await search.tap()
  // The second code has to replace the first one, not be appended to it.
  for (const code of ['6901234567890', '6901234567891']) {
    await scan(page, `${code}\n`)
    await expect(search).toHaveValue(code)
    await expect(search).toBeFocused()
    // Separates the scans from each other, and the last one from the Enter below, which has to
    // count as the user's own key.
    await page.waitForTimeout(600)
  }
  await search.press('Enter')
  await expect(search).not.toBeFocused()
})
