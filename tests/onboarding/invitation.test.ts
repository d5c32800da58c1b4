/*
 * Checks three pages of a worker: the invitation code, the list of experts and the map of a work
 * order. `openPage` starts on the workbench and goes on only when the worker's record is stored,
 * while the map test opens its address directly.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf, scrollToLast } from '../browser'
import { waitForWorkerRecord } from './admission'

setUpTestBrowser()

async function openPage(route: string) {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('worker') })
  await waitForWorkerRecord(page)
  await page.goto(`${inject('app')}/#/adminPackage/pages/${route}`)
  return userActions(page)
}

test("shows a worker's invitation code and the people who have used it", async () => {
  const { shown } = await openPage('qrCode/qrCode')
  await expect(shown.getByRole('img', { name: '邀请二维码' })).toBeVisible()
  await expect(shown).toContainText(/邀请码： \d{19}/)
  await expect(shown.getByRole('listitem').first()).toHaveText(/彭程加入时间: \d{4}-/)
})

test('finds experts by category, loads further pages and calls an expert', async () => {
  const { rows, tab, expectToast } = await openPage('technicalGuidance/technicalGuidance')
  await expect(rows.first()).toHaveText(/沈工状态： 离线简介:.*联系师傅/)
  // The second page of the list may load before the test scrolls, so repeat the check.
  await expect(async () => {
    // Scrolling asks for the next page of the list. The short timeout below lets the loop scroll
    // again soon if that had no effect.
    await scrollToLast(rows)
    await expect(rows).toHaveCount(25, { timeout: 500 })
  }).toPass({ timeout: 20_000 })
  await tab('水电安装')
  await expect(rows).toHaveCount(6)
  await tab('家政保洁')
  await expect(rows).toHaveCount(0)
  await tab('家电维修')
  await rows.first().getByRole('button', { name: '联系师傅' }).click()
  await expectToast('正在拨打 139')
})

test("shows the place of a work order on a map, and the route to it once the phone's position is known", async () => {
  // The place travels as JSON inside the address, so it has to be encoded.
  const place = encodeURIComponent(
    JSON.stringify({ address_detail: '吴中东路258号', lat: '31.26', lng: '120.63' }),
  )
  const map = `${inject('app')}/#/adminPackage/pages/navigateToMap/navigateToMap?address=${place}`
  const page = await openApp(`${map}&type=0`, {
    stored: await loginStorageOf('worker'),
    isOpenedByApp: true,
  })
  const { shown, press } = userActions(page)
  const frame = page.frameLocator('iframe[title="地图"]')
  await expect(frame.getByText('吴中东路258号　120.63,31.26')).toBeVisible()

  // The two addresses differ only in the hash, so the empty page in between forces a full load.
  await page.goto('about:blank')
  await page.goto(`${map}&type=1`)
  await expect(shown.getByText('未能获取您的位置')).toBeVisible()
  // The permission is granted only now, so that the check above meets an unknown position.
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ latitude: 31.3, longitude: 120.6 })
  await press('重新加载')
  // The route names the latitude first, unlike the map above. The values also differ slightly from
  // the position that was set: 31.3 becomes 31.29 and a few more digits.
  await expect(shown.frameLocator('iframe').getByText(/吴中东路258号　31\.29.*,120\.60/)).toBeVisible()
})
