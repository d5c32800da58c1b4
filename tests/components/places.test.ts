/*
 * Tests the place picker with search results, the phone's position and addresses typed by hand.
 * `open` returns locators for the form row and the sheet, and each test opens the sheet with a
 * click on the row. `standAt` gives the browser a position; until it is called, the failure test
 * sees the request for the position refused. Routes on the map service cause its failures and
 * delays.
 */
import type { Page } from 'playwright-core'
import { test } from 'vitest'
import { expect, setUpTestBrowser } from '../browser'
import type { StartOptions } from '../browser'
import { openForms } from './openForms'

setUpTestBrowser('fixture')

async function open(start?: StartOptions) {
  const page = await openForms(start)
  const sheet = page.getByRole('dialog', { name: '选择地点' })
  const row = page.getByRole('button', { name: '地点:' })
  return { page, sheet, row }
}

const standAt = async (page: Page, latitude: number, longitude: number) => {
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ latitude, longitude })
}

test('selects a place from the search results in the place picker', async () => {
  const { page, sheet, row } = await open()
  await standAt(page, 31.3135, 120.6215)
  await row.click()
  const places = sheet.locator('.page > .row')
  await expect(places.first()).toContainText('观前街')
  await expect(places.first()).toContainText(/\d{2,3}m$/)

  // The space at the start must not keep the search from finding the place.
  await sheet.getByPlaceholder('搜索地点或地址').fill(' 带城桥路')
  await expect(places).toHaveCount(1)
  await places.click()
  await sheet.waitFor({ state: 'hidden' })
  await row.getByText('江苏省苏州市姑苏区带城桥路阔家头巷11号').waitFor()

  await row.click()
  // After a choice, the picker starts with the chosen place, although the phone's position has not
  // changed.
  await expect(places.first()).toHaveText(/^网师园.*0m$/)
  await sheet.getByRole('button', { name: '使用我的位置' }).click()
  await row.getByText('江苏省苏州市姑苏区观前街88号3楼').waitFor()
})

test('accepts a typed address if the map service fails', async () => {
  const { page, sheet, row } = await open({ expected: /ERR_FAILED/ })
  await row.click()
  await sheet.getByText('未能获取您的位置').waitFor()
  await sheet.getByRole('button', { name: '使用我的位置' }).click()
  await page.getByText('访问位置被拒绝').waitFor()
  const search = sheet.getByPlaceholder('搜索地点或地址')
  await search.fill('没有这样的地方')
  await sheet.getByText('没有找到相关地点').waitFor()

  await page.route('**/map/ws/**', (route) => route.fulfill({ json: { status: 121, message: '已达上限' } }))
  await search.fill('网师园')
  await sheet.getByText('地图服务暂不可用，请手动填写地址').waitFor()
  // The route added last is asked first, so it replaces the answer above. A refusal by the service
  // and a broken connection must give different messages.
  await page.route('**/map/ws/**', (route) => route.abort())
  await sheet.getByRole('button', { name: '重新加载' }).click()
  await sheet.getByText('请检查手机网络').waitFor()

  // The phone knows its position, but the map service can't find the address for it.
  await standAt(page, 31.3, 120.6)
  await sheet.getByRole('button', { name: '使用我的位置' }).click()
  const form = page.getByRole('dialog', { name: '手动填写' })
  await expect(form.getByLabel('详细地址')).toHaveValue('网师园')
  // Needs one to four more digits after 120.60, so a bare 120.6 would not match.
  await expect(form.getByLabel('经度')).toHaveValue(/^120\.60\d{1,4}$/)
  // A longitude can't exceed 180, so 1206, with its decimal point missing, must be rejected.
  await form.getByLabel('经度').fill('1206')
  await form.getByRole('button', { name: '确定' }).click()
  await form.getByText('请输入正确的经度').waitFor()
  await form.getByLabel('详细地址').fill('渔洋山路1号后门')
  await form.getByLabel('经度').fill('120.6')
  await form.getByRole('button', { name: '确定' }).click()
  await sheet.waitFor({ state: 'hidden' })
  await row.getByText('渔洋山路1号后门').waitFor()
})

test("keeps the typed address if the phone's position is found later", async () => {
  const { page, sheet, row } = await open()
  await standAt(page, 31.3135, 120.6215)
  await row.click()
  await sheet.getByText('观前街').first().waitFor()
  let answer = () => {}
  const isAnswered = new Promise<void>((done) => (answer = done))
  // Added only after the list has loaded, so it delays just the search for the phone's address.
  // The address typed in the meantime must win.
  await page.route('**/map/ws/**', async (route) => {
    await isAnswered
    await route.continue()
  })
  // Starts to wait before the click, so the response can't be missed. Its body must have arrived
  // before the form is confirmed, or the test would not cover the late answer.
  const located = page.waitForResponse('**/map/ws/**')
  await sheet.getByRole('button', { name: '使用我的位置' }).click()
  const form = page.getByRole('dialog', { name: '手动填写' })
  await sheet.getByRole('button', { name: '手动填写' }).click()
  await form.getByLabel('详细地址').fill('渔洋山路1号后门')
  answer()
  await (await located).finished()
  await form.getByRole('button', { name: '确定' }).click()
  await row.getByText('渔洋山路1号后门').waitFor()
})

test('tells the user in the place picker if no map service is configured', async () => {
  const { sheet, row } = await open({ settings: { map_global_key: '' } })
  await row.click()
  await sheet.getByText('地图服务未开通，请手动填写地址').waitFor()
  // Without a map service there is nothing to search, so the search field must be gone too.
  await expect(sheet.getByRole('textbox')).toHaveCount(0)
})
