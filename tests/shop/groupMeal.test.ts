/*
 * Takes an application for group meals through its whole life: draft, submission, refusal, a
 * second submission, approval and the start of sales. The platform's decisions come from
 * `decideInOffice`, and after each one the test opens the pages again to see how they react. The
 * stages build on each other, so their order can't be changed.
 */
import { inject, test } from 'vitest'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'
import { decideInOffice } from '../decideInOffice'

setUpTestBrowser()

test('lets a shop apply for group meals again after a refusal, and start selling after the approval', async () => {
  const address = (name: string) => `${inject('app')}/#/businessPackage/pages/groupMeal/${name}`
  const page = await openApp(address('detail'), { stored: await loginStorageOf('owner') })
  const { shown, press, answer, expectToast, field, addPicturesButton } = userActions(page)
  const isHome = () => shown.getByRole('heading', { name: '我的待办' }).waitFor()
  const apply = async () => {
    await shown.getByRole('checkbox', { name: '已阅读并同意' }).click()
    // The method and the end of the URL single out the submission from other requests to the same
    // service.
    const sending = page.waitForRequest((one) => one.method() === 'POST' && one.url().endsWith('/groupMeal'))
    await press('提交申请')
    await expectToast('申请成功')
    await isHome()
    return (await sending).postDataJSON()
  }

  await answer('团餐未开启，请先申请团餐', '去申请')
  await field('申请备注').fill('可同时接待 60 人')
  await choosePictures(addPicturesButton('餐厅规模介绍'), '大堂', '后厨')
  await choosePictures(addPicturesButton('专利资质介绍'), '食品经营许可证')
  // Waits for the three uploads, so that the following attempt can fail only because of the
  // missing consent.
  await expect(shown.locator('.row img')).toHaveCount(3)
  await press('提交申请')
  await expectToast('请同意团餐业务开通入驻协议')

  // Nothing has been submitted yet, so the text and pictures that reappear must come from a saved
  // draft.
  await page.reload()
  await expect(field('申请备注')).toHaveValue('可同时接待 60 人')
  await expect(shown.locator('.row img')).toHaveCount(3)
  const link = expect.stringMatching(/^http/)
  const first = { remark: '可同时接待 60 人', restaurantUrls: [link, link], aptitudeUrls: [link] }
  // `shopId` is set aside here and compared when the application is sent again.
  const { shopId, ...sent } = await apply()
  expect(sent).toEqual(first)
  // While the decision is pending, both pages give a message and lead back to the workbench.
  for (const [name, word] of [
    ['detail', '团餐审核中，请耐心等待'],
    ['apply', '审核已经提交，请耐心等待平台审核'],
  ] as const) {
    await page.goto(address(name))
    await answer(word)
    await isHome()
  }

  await decideInOffice(page, '拒绝')
  await page.goto(address('detail'))
  // The lookahead rejects a comma after the words. This keeps the first dialog apart from the
  // second, whose message starts the same way but goes on with '，请修改后重新提交'.
  await answer(/审核未通过(?!，)/, '去申请')
  await answer('审核未通过，请修改后重新提交')
  await field('申请备注').fill('可同时接待 40 人')
  const id = expect.stringMatching(/^\d{19}$/)
  // The `id` shows that the refused application is sent again instead of a new one. The later
  // `remark` overrides the one from `first`.
  expect(await apply()).toMatchObject({ ...first, id, shopId, status: 2, remark: '可同时接待 40 人' })

  await decideInOffice(page, '通过')
  await page.goto(address('apply'))
  await shown.getByText('如需修改请联系平台').waitFor()
  await expect(field('申请备注')).toHaveValue('可同时接待 40 人')
  // An approved application can be read but no longer submitted.
  await expect(shown.getByRole('button', { name: '提交申请' })).toHaveCount(0)
  await page.goto(address('detail'))
  const isOpen = shown.getByRole('switch', { name: '开启运营：' })
  // Listens before the click, since the request may leave at once.
  const turning = page.waitForRequest((one) => one.method() === 'PUT')
  await isOpen.click()
  await shown.getByText('营业中').waitFor()
  expect((await turning).postDataJSON()).toEqual({ id, enable: 1 })
  await expect(isOpen).toBeChecked()
})
