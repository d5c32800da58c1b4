/*
 * Checks the QR code of a shop, the posters of goods and the search for customers. The codes and
 * posters are really downloaded, and the saved file is compared with what the back end serves or
 * with the expected size. The tests for posters cover a picture that fails to load and a user who
 * has selected all shops at once.
 */
import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

async function saveCode(page: Page) {
  // Waiting starts before the press, because the download may begin at once.
  const downloading = page.waitForEvent('download')
  await userActions(page).press('保存二维码')
  const download = await downloading
  await page.getByText('保存成功').waitFor()
  return { name: download.suggestedFilename(), content: await readFile(await download.path()) }
}

test('shows and saves the QR code of a shop', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner') })
  const { shown, press } = userActions(page)
  await press('推广码')
  // The flag s lets the dots match line breaks, since the three texts are on different lines.
  await expect(shown).toContainText(/门店推广码.*城南鲜果生活超市.*扫码进店有好礼/s)
  // The saved file has to be the same as this picture, byte by byte.
  const code = await page.request.get(`${inject('app')}/sandbox/pictures/qrcode.svg`)
  expect(await saveCode(page)).toEqual({ name: '门店推广码.svg', content: await code.body() })
})

test('saves the poster of goods as soon as their picture has loaded', async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/goodsspu/list`, {
    stored: await loginStorageOf('owner'),
    expected: /ERR_FAILED/,
  })
  const { shown, rows, press } = userActions(page)
  const goods = rows.filter({ has: page.getByRole('button', { name: '二维码' }) }).first()
  const picture = await goods.locator('img').first().getAttribute('src')
  // The picture is blocked only now, after the list has been shown, so that it's the poster that
  // fails. The block is removed before the user tries again.
  await page.route(`**${picture}`, (route) => route.abort())
  await goods.getByRole('button', { name: '二维码' }).click()
  await shown.getByText('加载失败，请检查手机网络或重新加载').waitFor()
  await page.unroute(`**${picture}`)
  await press('重新加载')

  await shown.getByRole('img', { name: '商品海报' }).waitFor()
  const { name, content } = await saveCode(page)
  expect(name).toBe('商品海报.png')
  // A PNG file has its width at byte 16 and its height at byte 20, each as four bytes with the
  // highest first. The poster has to be 1500 by 2560 pixels.
  expect([content.readUInt32BE(16), content.readUInt32BE(20)]).toEqual([1500, 2560])
  await press('查看海报')
  await page.locator('.van-image-preview').waitFor()
})

test('puts the QR code of the selling shop on a poster of goods, even if all shops are selected', async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/goodsspu/list`, {
    stored: { ...(await loginStorageOf('admin')), shopId: JSON.stringify({ id: '-1', name: '租户' }) },
  })
  const { rows } = userActions(page)
  // Both filters have to hold for the same row: it belongs to this shop and it offers a QR code.
  const goods = rows.filter({ hasText: '阿婆家常菜馆' }).filter({ hasText: '二维码' }).first()
  const asking = page.waitForResponse('**/mall/shopinfo/getShopQrcode/*')
  await goods.getByRole('button', { name: '二维码' }).click()
  const shop = await page.waitForResponse(/mall\/shopinfo\/\d+$/)
  expect((await shop.json()).data).toMatchObject({ name: '阿婆家常菜馆' })
  // The code has to be requested with the id of the shop that sells the goods. The selected id -1
  // would belong to no single shop.
  expect((await asking).url()).toContain((await shop.json()).data.id)
})

test("finds one of the user's customers by name, even if the customer is far down in the list", async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/minShop/userheadgroup/index`, {
    stored: await loginStorageOf('owner'),
  })
  const { shown, rows } = userActions(page)
  await expect(rows.first()).toContainText(/\d{4}-\d\d-\d\d \d\d:\d\d:\d\d 绑定/)
  await shown.getByPlaceholder('输入客户名搜索').fill('宋')
  await page.keyboard.press('Enter')
  await expect(rows).toHaveCount(1)
})
