/*
 * Tests the app on a computer with keyboard, mouse and code scanner. A scanner sends its code as
 * key presses, so the tests let codes with tabs and line breaks arrive in different places and
 * check that they neither move the focus nor start a payment, while keys pressed by hand keep
 * working. Between codes and keys they wait for codeEnd, so that the one is not taken for part of
 * the other. The last tests cover pickers, pictures, charts and text selection with the mouse.
 */
import type { Locator, Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, loginStorageOf, openApp, setUpTestBrowser, userActions } from '../browser'
import { scan } from '../scan'

setUpTestBrowser()

/**
 * Opens the route as the signed-in owner on a computer and returns the user actions, which also
 * contain the page itself.
 */
const open = async (route: string) =>
  userActions(
    await openApp(`${inject('app')}/#/${route}`, { stored: await loginStorageOf('owner'), isAtPc: true }),
  )
const counter = 'adminPackage/pages/checkstand/index'

/** Milliseconds after which a code has ended, so that the next key counts as pressed by hand. */
const codeEnd = 600

/** Presses keys like a quick user, who presses the next key before he releases the last one. */
async function pressQuickly({ keyboard }: Page, ...keys: string[]) {
  // Neighbouring keys overlap. For 1, 6, 8 the order is: 1 down, 6 down, 1 up, 8 down, 6 up, 8 up.
  for (const [at, key] of keys.entries()) {
    await keyboard.down(key)
    if (at) await keyboard.up(keys[at - 1]!)
  }
  await keyboard.up(keys.at(-1)!)
}

async function drag(element: Locator, right: number, down: number) {
  const { mouse } = element.page()
  // Hovering scrolls the element into view if necessary and puts the mouse on its centre. The box
  // is therefore measured afterwards, and the offsets count from that centre.
  await element.hover()
  const { x, y, width, height } = (await element.boundingBox())!
  await mouse.down()
  await mouse.move(x + width / 2 + right, y + height / 2 + down, { steps: 5 })
  await mouse.up()
}

test('ignores a code that is scanned while no field has the focus, but not keys that are pressed by hand', async () => {
  const { page, shown, press, expectToast } = await open(counter)
  await press('常用商品')
  const add = shown.getByRole('button', { name: '添加云南高山香蕉 自然熟' })
  await add.click()
  await expect(shown).toContainText('×1')
  await scan(page, '⇧S⇧F1401234567890\n')
  await expectToast('请先点“扫码”')
  // Each of these codes could move the focus with a tab or press the focused button with a line
  // break. The focus must stay and the number must remain ×1.
  for (const code of ['A\t \n\n', '\n\n', '\t \n']) {
    await scan(page, code)
    await expect(add).toBeFocused()
    await page.waitForTimeout(codeEnd)
  }
  await expect(shown).toContainText('×1')
  // One Enter and one Space by hand add one piece each, so ×1 becomes ×3.
  for (const key of ['Enter', 'Space']) await add.press(key, { delay: 100 })
  await expect(shown).toContainText('×3')
})

test("ignores a customer's code of tabs, digits and line breaks at the counter, but not the keys of a quick user", async () => {
  const { page, shown, press, tab, field } = await open(counter)
  const requests: string[] = []
  // Collects payment requests from the start, so that the empty list further down covers all scans
  // before it.
  page.on('request', (request) => request.url().endsWith('/doGo') && requests.push(request.url()))
  await tab('快速收银')
  const [customer, amount] = [field('会员'), field('收款金额')]
  await amount.click()
  await pressQuickly(page, '1', '6', '8')
  // Each row names the field that is clicked first, then the codes that arrive there. The amount
  // must stay 168 after every one, though '0\t', for example, would make it 1680 if its zero were
  // accepted.
  for (const [start, ...codes] of [
    [amount, '\t\t\t\t\t\t\n', '\t\t\n', '0\t', '⌫⌫\n', `0${'⇧'.repeat(20)}\n`],
    [customer, '\t\t1\t'],
  ] as const) {
    await start.click()
    for (const code of codes) {
      await page.waitForTimeout(codeEnd)
      await scan(page, code)
      await expect(amount).toHaveValue('168')
    }
  }
  await shown.getByRole('radio', { name: '散客' }).click()
  await press('扫付款码')
  const question = page.getByRole('dialog', { name: '确认是否收款' })
  await question.waitFor()
  // The question is open now, and a line break must not confirm it. The amount is still shown, and
  // no payment request may have been sent.
  await scan(page, '\t\t\n\t\t\t\t\n')
  await page.waitForTimeout(codeEnd)
  await expect(question).toContainText('￥168.00')
  await press('再考虑下')
  expect(requests).toEqual([])

  await shown.getByRole('radio', { name: '散客' }).click()
  // From the radio button, Tab leads into the amount, where 58 replaces the 168 instead of being
  // added to it.
  await pressQuickly(page, 'Tab', '5', '8', 'Enter')
  await expect(amount).toHaveValue('58')
  await shown.getByRole('button', { name: '聚合收款码' }).focus()
  await page.waitForTimeout(codeEnd)
  // Waiting for the request starts together with the keys, so a quick request is not missed. Tab
  // and Enter overlap here and must still count as pressed by hand.
  await Promise.all([page.waitForRequest(/doGo/), pressQuickly(page, 'Tab', 'Enter')])
})

test('tabs in a scanned code reach no payment method behind an open sheet', async () => {
  const { page, shown, press, tab, fill, expectToast } = await open(counter)
  await tab('快速收银')
  await shown.getByRole('radio', { name: '散客' }).click()
  await fill({ 收款金额: '168' })
  await press('扫付款码')
  const question = page.getByRole('dialog', { name: '确认是否收款' })
  await question.waitFor()
  await scan(page, 'BEGIN:CARD\t\t\t\t\n')
  await expectToast('请先点“扫码”')
  await page.waitForTimeout(codeEnd)
  // After the scan, six tabs by hand must also keep the focus away from the payment methods behind
  // the sheet.
  for (let at = 0; at < 6; at++) {
    await page.keyboard.press('Tab')
    await expect(shown.locator('.ways-to-pay :focus')).toHaveCount(0)
  }
  await press('确认收款')
  const field = page.getByRole('textbox', { name: '码的内容' })
  await expect(field).toBeFocused()
  await page.getByRole('heading', { name: '扫码' }).click()
  await expect(field).not.toBeFocused()
  // The field has lost the focus, yet the code has to arrive in it, without its tabs. The line
  // break may follow separately and then submits Wx1, which is refused as a payment code.
  await scan(page, 'Wx1\t\t\t')
  await expect(field).toHaveValue('Wx1')
  await scan(page, '\n')
  await expectToast('付款码无效')
})

test('replaces the old text of a field with a typed or scanned text, and refuses invalid amounts', async () => {
  const { page, shown, press, tab, field, expectToast } = await open(counter)
  await press('常用商品')
  await press('添加云南高山香蕉 自然熟')
  await page.keyboard.press('Escape')
  await field('数量').click()
  // The click prepares the old number for replacement, so typing 3 gives ×3 and not ×13.
  await page.keyboard.type('3')
  await press('常用商品')
  await expect(shown).toContainText('×3')
  const search = field('请输入商品名称')
  for (const text of ['香蕉', '苹果']) {
    await search.click()
    // insertText sends no key presses, only the input itself, much like text that is pasted or
    // comes from an input method.
    await page.keyboard.insertText(text)
    await page.keyboard.press('Enter')
    await expect(search).toHaveValue(text)
  }
  await page.waitForTimeout(codeEnd)
  await search.click()
  await scan(page, '6901234567892\n')
  await expect(search).toHaveValue('6901234567892')
  await page.waitForTimeout(codeEnd)
  await page.keyboard.press('Escape')
  await field('数量').click()
  // A barcode must not become a quantity. The scan is refused and the 3 stays.
  await scan(page, '6901234567892\n')
  await expectToast('这里不能扫描')
  await expect(field('数量')).toHaveValue('3')

  await tab('快速收银')
  const amount = field('收款金额')
  // A currency sign and a comma before three digits are dropped, and the Chinese full stop becomes
  // a decimal point. Text without such a clear reading, such as 1,28 or 12.5元, stays as it was
  // pasted, so that the user sees it.
  for (const [pasted, expected] of [
    ['￥1,280.00', '1280.00'],
    ['12。5', '12.5'],
    ['1,28', '1,28'],
    ['12.5元', '12.5元'],
    ['134567890123456789', '134567890123456789'],
    ['50', '50'],
  ] as const) {
    await amount.click()
    // Leaving the field and coming back makes the next text replace the previous one.
    await shown.getByRole('radio', { name: '散客' }).click()
    await amount.click()
    await page.keyboard.insertText(pasted)
    await expect(amount).toHaveValue(expected)
  }
  // The next click moves the cursor, so that the user can correct a single digit.
  await amount.click()
  // The field already had the focus, so this click keeps the text: 50 becomes 500, not 0.
  await page.keyboard.type('0')
  await expect(amount).toHaveValue('500')
  await page.waitForTimeout(codeEnd)
  // Going out and back with the keyboard counts as a new visit, so 8 replaces the whole 500.
  for (const key of ['Tab', 'Shift+Tab']) await page.keyboard.press(key)
  await amount.click()
  await page.keyboard.type('8')
  await expect(amount).toHaveValue('8')
  await shown.getByText('收款金额').click()
  await page.keyboard.type('12,')
  await press('现金')
  await expectToast('请输入正确的金额')

  // Pages need these permissions to use the clipboard. The copied text holds two numbers separated
  // by a tab, like two cells of a table, and must not merge into one amount.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await page.evaluate(() => navigator.clipboard.writeText('12.5\t18'))
  await amount.press('ControlOrMeta+V')
  await expectToast('这里只能粘贴一个数字')
})

test('enters a code as it was scanned, also with a Chinese input method, but keeps the old text if the user types', async () => {
  const { page, shown, press } = await open('adminPackage/pages/mall/order/list')
  await shown.getByRole('button', { name: '发货', exact: true }).first().click()
  await press('提交')
  const number = page.getByRole('textbox', { name: '编号' })
  await number.click()
  // Each row holds the code, the expected text of the field and, optionally, the typed letters
  // with what the input method makes of them. Codes replace the previous text, but the row with a
  // mark between all digits counts as typing, so its 123456 is added to SF1401234567890.
  for (const [code, expected, inputMethod] of [
    ['SF14019⌫234567890', 'SF1401234567890'],
    ['N41A7F3B12C9', 'N41A7F3B12C9'],
    ['SF1406123456789', 'SF1406123456789', ['SF1', '舒服']],
    ['SF14…01234567890', 'SF1401234567890'],
    ['1…2…3…4…5…6', 'SF1401234567890123456'],
    ['1234567890', '1234567890', ['1234567890', '１２３４５６７８９０']],
  ] satisfies [string, string, [string, string]?][]) {
    await scan(page, `${code}\n`, inputMethod)
    await expect(number).toHaveValue(expected)
    await page.waitForTimeout(codeEnd)
  }
  await number.press('End')
  // After End and a character by hand, the next code is added behind the old text instead of
  // replacing it, and 舒服 must still turn back into SF1.
  await page.keyboard.insertText('、')
  await page.waitForTimeout(codeEnd)
  await scan(page, 'SF1406123456789\n', ['SF1', '舒服'])
  await expect(number).toHaveValue('1234567890、SF1406123456789')
  // The same characters entered without a scan are not turned back, so the number is refused.
  await number.fill('舒服406123456789')
  await page.getByRole('button', { name: '确认发货' }).click()
  await page.getByText('编号不正确').waitFor()
})

test("finds a customer by a scanned phone number, without a message about the scanner's last key", async () => {
  const { page, shown, field } = await open(counter)
  await shown.getByRole('switch', { name: '是否有会员' }).click()
  const customer = field('选择会员')
  await customer.click()
  await scan(page, '13812450407\n')
  await expect(customer).toHaveValue(/王建国/)
  // With the usual timeout, the check would wait until the message has disappeared.
  await expect(page.getByText('请先点“扫码”')).toHaveCount(0, { timeout: 1000 })
})

test('focuses the only field of a sheet', async () => {
  const { page, shown } = await open('adminPackage/pages/skuManagement/index')
  await shown.getByRole('button', { name: '编辑' }).first().click()
  const name = page.getByRole('textbox', { name: '规格名称' })
  await expect(name).toBeFocused()
  // The focus alone does not prepare the old text for replacement: A is added to 产地.
  await page.keyboard.type('A')
  await expect(name).toHaveValue('产地A')
})

test('allows turning pickers, moving pictures, reading charts and refreshing lists with the mouse', async () => {
  const { page, shown, rows, press } = await open('assetPackage/pages/materialStore/materialStore')
  await Promise.all([page.waitForRequest(/getCommunityDynamicList/), press('刷新')])
  await rows.nth(1).getByRole('heading').click()
  const second = shown.locator('.pictures img').nth(1)
  await expect(second).not.toBeInViewport()
  // Pulling 200 pixels to the left must bring the second picture completely into view, not just a
  // part of it.
  await drag(shown.locator('.pictures'), -200, 0)
  await expect(second).toBeInViewport({ ratio: 1 })

  await page.goto(`${inject('app')}/#/businessPackage/pages/businessCard/newsTrends`)
  await shown.getByRole('button', { name: '图片 3' }).first().click()
  await page.getByText('3 / 3').waitFor()
  // Meanwhile, the preview moves to the clicked picture.
  await page.waitForTimeout(500)
  await page.keyboard.press('ArrowLeft', { delay: 100 })
  await page.getByText('2 / 3').waitFor()
  await page.keyboard.press('ArrowRight', { delay: 100 })
  await page.getByText('3 / 3').waitFor()

  await page.goto(`${inject('app')}/#/assetPackage/pages/dataBoard/index`)
  await shown.getByRole('button', { name: '本月营业额' }).click()
  await shown.getByText('折线图').click()
  await shown.locator('svg').hover()
  await expect(shown.locator('figure')).toContainText(/\d{4}-\d\d-\d\d月收入明细/)

  await shown.getByRole('button', { name: /^\d{4}-\d\d$/ }).click()
  const year = shown.locator('.van-picker-column').first()
  const selected = year.locator('.van-picker-column__item--selected')
  const now = Number(await selected.textContent())
  await year.hover()
  // Turning the wheel up by 100 selects the year before.
  await page.mouse.wheel(0, -100)
  await expect(selected).toHaveText(String(now - 1))
  await drag(year, 0, 88)
  // The column can still move after the mouse is released, so the check repeats until the year is
  // at least two further back.
  await expect.poll(async () => Number(await selected.textContent())).toBeLessThan(now - 2)
})

test('allows selecting the text of a card that a click opens', async () => {
  const { page, rows } = await open('assetPackage/pages/materialStore/materialStore')
  const text = rows.first().locator('p').first()
  // The drag ends with a release on the card, which must leave a selection and not open the card.
  // A plain click on the heading still opens it.
  await drag(text, 60, 0)
  expect(await page.evaluate(() => String(getSelection()).length)).toBeGreaterThan(2)
  await expect(page).toHaveURL(/materialStore$/)
  await rows.first().getByRole('heading').click()
  await expect(page).toHaveURL(/materialDetail/i)
})
