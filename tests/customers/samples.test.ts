import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  choosePictures,
  uploadPictures,
  expect,
  openApp,
  setUpTestBrowser,
  pickInSheet,
  loginStorageOf,
  topPage,
} from '../browser'

setUpTestBrowser()

const openSample = async (path: string) =>
  openApp(`${inject('app')}/#/${path}`, { stored: await loginStorageOf('owner') })

const notYet = (page: Page) => page.getByText('功能开发中，敬请期待').waitFor()
const submit = (page: Page) => page.getByRole('button', { name: '确认提交' }).click()

async function choose(page: Page, row: string) {
  await page.getByRole('button', { name: row }).click()
  await pickInSheet(page)
}

test('requires an order number for a completed deal, but not for a cancelled one', async () => {
  const page = await openSample('adminPackage/pages/mall/shopUser/handle')
  const order = page.getByRole('textbox', { name: '订单编号' })
  await submit(page)
  await expect(page.getByRole('alert')).toHaveText('请输入订单编号')
  await order.fill('202612221036458812')
  await submit(page)
  await notYet(page)

  await order.fill('')
  await page.getByRole('radio', { name: '已取消' }).click()
  await expect(order).toHaveCount(0)
  await page.getByText('功能开发中，敬请期待').waitFor({ state: 'hidden' })
  await submit(page)
  await notYet(page)
})

test('requires a picture, a valid phone number and preferences for a potential customer', async () => {
  const page = await openSample('businessPackage/pages/CustomerCapital/ImproveCustomer')
  const says = (text: string) => page.locator('.toast').filter({ hasText: text }).waitFor()
  const refuses = async (reason: string) => {
    await submit(page)
    await says(reason)
  }
  const portrait = page.getByRole('button', { name: '点击设置头像' })
  const phoneNumber = page.getByRole('textbox', { name: '手机号码' })

  await page.getByRole('textbox', { name: '客户姓名' }).fill('欧阳晓梅')
  await refuses('请设置头像')
  await page.route(/\/file\/upload\?/, (route) => route.fulfill({ json: { code: 1, msg: '存储服务繁忙' } }))
  await choosePictures(portrait, 'face')
  await says('存储服务繁忙')
  await refuses('请设置头像')
  await page.unroute(/\/file\/upload\?/)
  await choosePictures(portrait, 'face')
  await page.locator('img.face').waitFor()

  // The same error occurs twice, but not in a row. Otherwise, the test could mistake the first toast for the second one.
  for (const [number, reason] of [
    ['1381234567', '手机号码有误'],
    ['', '请输入手机号码'],
    ['23812345678', '手机号码有误'],
  ] as const) {
    await phoneNumber.fill(number)
    await refuses(reason)
  }
  await phoneNumber.fill('13812345678')
  await refuses('请选择偏好方案')
  await choose(page, '偏好方案')
  await refuses('请选择偏好作品')
  await choose(page, '偏好作品')
  await refuses('功能开发中，敬请期待')
})

test.each([
  { query: '', title: '赠送', hint: '请选择优惠券', chosen: '优惠券1', button: '确认赠送' },
  { query: '?type=2', title: '设置标签', hint: '请选择会员标签', chosen: '标签1', button: '确认提交' },
  { query: '?type=3', title: '跟进人', hint: '请选择跟进人', chosen: '跟进人1', button: '确认转派' },
  { query: '?type=4', title: '预留', button: '预留' },
])(
  'shows the form "$title" for the type in the page\'s address',
  async ({ query, title, hint, chosen, button }) => {
    const page = await openSample(`adminPackage/pages/mall/shopUser/otherModel${query}`)
    await page.getByRole('heading', { name: title }).waitFor()
    if (hint) {
      await choose(page, hint)
      await page.locator('.row').getByText(chosen!, { exact: true }).waitFor()
    } else await expect(topPage(page).locator('.row')).toHaveCount(0)
    await page.getByRole('button', { name: button }).click()
    await page.getByRole('heading', { name: title }).waitFor({ state: 'detached' })
  },
)

test('allows up to five pictures in a note about a potential customer', async () => {
  const page = await openSample('businessPackage/pages/CustomerCapital/notesForm')
  const add = page.getByRole('button', { name: '选择图片' })
  const remove = page.getByRole('button', { name: '删除' })
  for (let count = 1; count <= 5; count++) {
    await uploadPictures(add, 'visit')
    await expect(remove).toHaveCount(count)
  }
  await expect(add).toHaveCount(0)
  await remove.first().click()
  await page.getByRole('alertdialog').getByRole('button', { name: '删除' }).click()
  await add.waitFor()
})

test('keeps a potential customer in the list if claiming the customer fails', async () => {
  const page = await openSample('businessPackage/pages/CustomerCapital/openSeaPool')
  const question = page.getByRole('alertdialog', { name: '领取确认' })
  const claim = page.getByRole('button', { name: '领取' }).first()
  for (const answer of ['取消', '领取']) {
    await claim.click()
    await question.getByText('每人每天可主动领取客资 3 条，确认领取该客资').waitFor()
    await question.getByRole('button', { name: answer }).click()
    await question.waitFor({ state: 'detached' })
  }
  await notYet(page)
  await expect(page.getByText('待领取', { exact: true })).toHaveCount(4)
})
