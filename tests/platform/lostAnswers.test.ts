/*
 * Checks how the app recovers when an action has an uncertain or refused result. Routes in the
 * browser lose the answer of a request or replace it with an expired login, and the tests then
 * follow the messages to the next step. The point of the lost answers is that the server may
 * already have saved the record.
 */
import { inject, test } from 'vitest'
import {
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

test('lets the user save a record again after the first response was lost', async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/goodscategory/index`, {
    stored: await loginStorageOf('owner'),
    expected: lostAnswerError,
  })
  const { shown, fill, press, answer, expectToast } = userActions(page)
  await shown.getByRole('button', { name: '编辑' }).first().click()
  await fill({ 分类名称: '冬季热饮' })
  await loseNextAnswer(page, '**/mall/goodscategoryshop')
  await press('保存')
  await answer('没有收到答复，请再点一次保存')
  await expect(shown.getByText('冬季热饮')).toHaveCount(1)
  // Nothing is filled in again before this second attempt, so the form must have stayed open.
  await press('保存')
  await expectToast('成功')
})

test('creates no duplicates if the user adds another record after a lost response', async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/skuManagement/index`, {
    stored: await loginStorageOf('owner'),
    expected: lostAnswerError,
  })
  const { shown, press, answer, expectToast } = userActions(page)
  const sheet = page.locator('.form-sheet:visible')
  async function add(name: string) {
    await press('新增规格')
    await sheet.getByRole('textbox').fill(name)
    await sheet.getByRole('button', { name: '保存' }).click()
  }
  // While isCut is true, the list cannot be loaded either, so the app has no way to find out
  // whether the record exists. Otherwise fallback() lets the request continue.
  await page.route('**/mall/goodsspec/page?*', async (route) => (isCut ? route.abort() : route.fallback()))
  let isCut = false
  await page.route(
    '**/mall/goodsspec',
    async (route) => {
      // The request really reaches the server, which can create 颜色, and just the answer is
      // withheld. `times: 1` lets the later save of 尺寸 pass.
      await route.fetch()
      isCut = true
      await route.abort()
    },
    { times: 1 },
  )
  await add('颜色')
  await answer('没有收到答复，可能已经办好了')
  isCut = false
  await sheet.getByRole('button', { name: '关闭' }).click()
  await answer('填写的内容还没有保存')
  await add('尺寸')
  await expectToast('成功')
  // One entry for each name shows that the second save has not sent the first record again.
  await expect(shown.getByText('颜色')).toHaveCount(1)
  await expect(shown.getByText('尺寸')).toHaveCount(1)
})

test('lets the user sign in again if his login expires during an action', async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/order/list`, {
    stored: await loginStorageOf('owner'),
    expected: /status of 426/,
  })
  const { shown, tab, answer } = userActions(page)
  await tab('待付款')
  await page.route('**/orderinfo/cancel/*', (route) =>
    route.fulfill({ status: 426, json: { code: 1, msg: '登录已失效' } }),
  )
  await shown.getByRole('button', { name: '取消' }).first().click()
  // The first answer confirms the cancellation, the second one the message about the expired
  // login, which must lead to the login form.
  await answer('取消')
  await answer('登录已失效')
  await page.getByPlaceholder('请输入账号').click()
})
