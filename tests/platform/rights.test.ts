import { inject, test } from 'vitest'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const refusal = { status: 403, json: { code: 1, msg: '不允许访问', data: null } }

test("leaves a page that the user isn't allowed to see", async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/goodsspu/list`, {
    stored: await loginStorageOf('owner'),
    expected: /status of 403/,
  })
  const { shown, rows, press, fill, tab, answer, expectToast } = userActions(page)
  const list = shown.getByRole('heading', { name: '全部商品' })
  await rows.first().waitFor()

  await page.route('**/mall/goodsspu/page?*', (route) => route.fulfill(refusal), { times: 1 })
  await tab('服务商品')
  await expect(shown).toContainText('不允许访问')
  await tab('全部商品')
  await page.route('**/mall/goodsspecvalue/list?*', (route) => route.fulfill(refusal))
  await shown.getByRole('button', { name: '编辑' }).first().click()
  await press('修改商品')
  await expectToast('操作成功')
  await list.waitFor()

  await page.route('**/mall/goodsspu/getSpuDetail?*', (route) => route.fulfill(refusal))
  await shown.getByRole('button', { name: '数据' }).first().click()
  await answer('不允许访问')
  await list.waitFor()

  await page.route('**/dis/admin/rule/groups', (route) => route.fulfill(refusal))
  await page.route(/\/mall\/goodsspu$/, (route) => route.fulfill(refusal))
  await page.evaluate(() => (location.hash = '#/adminPackage/pages/mall/addGoods/index'))
  await shown.getByRole('switch', { name: '开启分销:' }).click()
  await shown.getByRole('button', { name: '分销设置:' }).click()
  const sheet = page.locator('.form-sheet:visible')
  await expect(sheet).toContainText('不允许访问')
  await sheet.getByRole('button', { name: '关闭' }).click()
  await choosePictures(shown.getByRole('button', { name: '选择图片' }), 'apple')
  await expectToast('上传成功')
  const typed = { '名称:': '苹果', '客单价:': '12.5', '商品库存:': '40', '起售数量:': '1' }
  await fill(typed)
  await press('添加商品')
  await expectToast('不允许访问')
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await expect(shown.getByRole('textbox', { name: '名称:' })).toHaveValue('苹果')
})

test("keeps a form open if the user isn't allowed to see the goods that a sheet offers", async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/memberLevel/leaveInfo`, {
    stored: await loginStorageOf('owner'),
    expected: /status of 403/,
  })
  const { shown, fill } = userActions(page)
  await fill({ 等级名称: '金卡会员' })
  await page.route('**/mall/goodsspu/**', (route) => route.fulfill(refusal))
  await shown.getByRole('radio', { name: '部分商品打折' }).click()
  await shown.getByRole('button', { name: '设置商品' }).click()
  await page.getByRole('button', { name: '增加商品' }).click()
  await expect(page.locator('.van-popup:visible').last()).toContainText('不允许访问')
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await expect(shown.getByRole('textbox', { name: '等级名称' })).toHaveValue('金卡会员')
})
