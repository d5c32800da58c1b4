import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  userActions,
  loginStorageOf,
  topPage,
} from '../browser'

setUpTestBrowser()

const customer = '1836985000000000001'

async function openRemarks(id = customer) {
  const address = `${inject('app')}/#/adminPackage/pages/mall/shopUser/remarks?id=${id}`
  const page = await openApp(address, { stored: await loginStorageOf('owner'), expected: lostAnswerError })
  return { page, shown: topPage(page), remarks: topPage(page).getByRole('listitem') }
}

test('saves a note about a customer with its pictures and shows it first in the timeline', async () => {
  const { page, shown, remarks } = await openRemarks()
  // On a narrow phone, the buttons on a picture are close to each other. The retry button must still be tappable.
  await page.setViewportSize({ width: 320, height: 568 })
  await expect(remarks.first()).toContainText('下午三点后在家')
  await shown.getByRole('button', { name: '添加备注' }).click()
  await expect(shown.getByPlaceholder('请输入备注说明')).toBeVisible()

  let refusals = 1
  await page.route(/\/file\/upload\?/, async (route) => {
    const isSecond = route.request().postData()!.includes('two.svg')
    if (isSecond && refusals-- > 0) return route.fulfill({ json: { code: 1, msg: '存储服务繁忙' } })
    const [name] = /\w+(?=\.svg)/.exec(route.request().postData()!)!
    await route.fulfill({ json: { link: `/sandbox/pictures/apple.svg?${name}` } })
  })
  await choosePictures(shown.getByRole('button', { name: '选择图片' }), 'one', 'two', 'three')
  await shown.getByRole('button', { name: '重试' }).waitFor()
  await page.getByText('上传中...').waitFor({ state: 'detached' })
  await expect(page.getByText('上传成功')).toHaveCount(0)

  const save = () => shown.getByRole('button', { name: '添加备注' }).click()
  await shown.getByPlaceholder('请输入备注说明').fill('喜欢脆苹果\n不要套袋')
  await save()
  await page.locator('.toast', { hasText: '有图片没有上传成功，请重试或删除' }).waitFor()
  await shown.getByRole('button', { name: '重试' }).click()
  await page.locator('.toast', { hasText: /^\s*上传成功/ }).waitFor()
  await shown.getByRole('button', { name: '删除' }).nth(1).click()

  // Text and pictures are kept after an error, so the user can try again.
  await page.route('**/mall/userRemark', (route) => route.fulfill({ json: { code: 1, msg: '系统繁忙' } }), {
    times: 1,
  })
  await save()
  await page.locator('.toast', { hasText: '添加失败：系统繁忙' }).waitFor()
  const sending = page.waitForRequest((request) => request.method() === 'POST')
  await save()
  expect((await sending).postDataJSON()).toEqual({
    userId: customer,
    remark: '喜欢脆苹果\n不要套袋',
    picUrls: ['/sandbox/pictures/apple.svg?one', '/sandbox/pictures/apple.svg?three'],
  })

  await page.locator('.toast', { hasText: '添加备注成功' }).waitFor()
  await expect(remarks.first()).toContainText('喜欢脆苹果')
  await expect(remarks.first()).toContainText('- 沈国强')
  await remarks.first().getByRole('button', { name: '图片 2' }).click()
  await expect(page.locator('.van-image-preview')).toContainText('2 / 2')
})

test('saves an empty note for a customer who has no notes yet', async () => {
  const { page, shown, remarks } = await openRemarks('1836985000000000002')
  await expect(shown.getByText('当前还未增加备注')).toBeVisible()
  await shown.getByRole('button', { name: '添加备注' }).click()
  await shown.getByPlaceholder('请输入备注说明').waitFor()
  const sending = page.waitForRequest((request) => request.method() === 'POST')
  await shown.getByRole('button', { name: '添加备注' }).click()
  expect((await sending).postDataJSON()).toMatchObject({ remark: '', picUrls: [] })
  await expect(remarks).toHaveCount(1)
})

test('recognizes a note after a lost response, although the back end has removed the space at its end', async () => {
  const { page, shown, remarks } = await openRemarks()
  await shown.getByRole('button', { name: '添加备注' }).click()
  await shown.getByPlaceholder('请输入备注说明').fill('放门口 ')
  await page.route(
    '**/mall/userRemark',
    async (route) => {
      await route.fetch({ postData: { ...route.request().postDataJSON(), remark: '放门口' } })
      await route.abort()
    },
    { times: 1 },
  )
  await shown.getByRole('button', { name: '添加备注' }).click()
  await page.locator('.toast', { hasText: '添加备注成功' }).waitFor()
  await expect(remarks.filter({ hasText: '放门口' })).toHaveCount(1)
})

test('says in a dialog that a note was added before the user has corrected it', async () => {
  const { page, shown } = await openRemarks()
  const { press, answer } = userActions(page)
  await press('添加备注')
  const text = shown.getByPlaceholder('请输入备注说明')
  await text.fill('放门口')
  let isCut = false
  await page.route(/\/mall\/userRemark/, async (route) => {
    if (route.request().method() !== 'POST') return isCut ? route.abort() : route.fallback()
    await route.fetch()
    isCut = true
    await route.abort()
  })
  await press('添加备注')
  await answer('没有收到答复，可能已经办好了')
  isCut = false
  await text.fill('放门卫')
  await press('添加备注')
  await answer('修改前的内容已提交成功，请返回查看')
})
