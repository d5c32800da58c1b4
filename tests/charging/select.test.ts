/*
 * Drives a select box on a fixture page through filtering, choosing, keyboard use, renaming and
 * clearing. The status element shows the arguments of the last change, so the test can tell a real
 * selection from an ignored click. The steps build on each other, because each starts from the
 * value that the previous one left.
 */
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser('fixture')

test('filters and selects the options of a select box', async () => {
  const page = await openApp(`${inject('fixture')}/#/iotChargingPilePackage/pages/billingsettings/index`, {
    stored: await loginStorageOf('site'),
  })
  const box = page.getByRole('combobox', { name: '充电站' })
  const disabled = page.getByRole('combobox', { name: '不可选' })
  const options = page.getByRole('option')
  const told = page.getByRole('status')
  // The option with the value 0 must also be shown as selected.
  await expect(box).toHaveValue('0号充电站')

  await box.click()
  await expect(options).toHaveCount(30)
  // The filter looks for the text anywhere in the name: 12号 matches, but 20号 doesn't, as its 2 is
  // followed by 0.
  await box.fill('2号')
  await expect(options).toHaveText(['2号充电站', '12号充电站', '22号充电站'])
  // This option can't be chosen, so the status stays at the initial value 0. Without force,
  // Playwright would wait for the option to become enabled.
  await options.nth(1).click({ force: true })
  await expect(told).toHaveText('[0,null]')
  await options.nth(2).click()
  // The index is the position in the filtered list: 22号 is the third match and therefore has index
  // 2.
  await expect(told).toHaveText('[22,{"name":"22号充电站","id":22,"index":2}]')
  await expect(options).toHaveCount(0)
  await expect(disabled).toHaveText('22号充电站')

  // When opened again, the box lists all options and scrolls to the selected one.
  await box.click()
  await expect(page.getByRole('option', { selected: true })).toBeInViewport()
  await box.fill('没有这个站')
  await page.getByText('暂无选项').waitFor()
  await box.fill('')
  await expect(options).toHaveCount(30)
  // Clicking elsewhere closes the list without a choice, and the emptied box must show the
  // selected name again.
  await page.mouse.click(200, 700)
  await expect(options).toHaveCount(0)
  await expect(box).toHaveValue('22号充电站')

  // The app takes quicker keys for a scanned code.
  const slowly = { delay: 100 }
  await box.press('ArrowDown', slowly)
  await box.press('ArrowDown', slowly)
  await page.keyboard.press('ArrowDown', slowly)
  await page.keyboard.press('Enter')
  await expect(box).toHaveValue('1号充电站')
  await page.getByRole('button', { name: '改名' }).click()
  // The box shows the current name of the selected option, not the one it had when it was chosen.
  await expect(box).toHaveValue('新1号充电站')

  await page.getByRole('button', { name: '清空' }).click()
  await expect(told).toHaveText('["","clear"]')
  await expect(options).toHaveCount(0)
  await expect(box).toHaveValue('')
  await disabled.click({ force: true })
  await expect(options).toHaveCount(0)
  await page.getByRole('combobox', { name: '没有' }).click()
  await page.getByText('暂无选项').waitFor()
})
