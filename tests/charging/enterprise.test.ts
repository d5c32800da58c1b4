/*
 * Fills in the form for a new enterprise from top to bottom, as a site manager would. An empty
 * submission first brings up the error messages, then each field is completed until no alert is
 * left. After that come the limits on pictures and the consent checkbox, which blocks the
 * submission only once the fields are valid.
 */
import { inject, test } from 'vitest'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

test('requires name, region, place and industry in the form for a new enterprise', async () => {
  const page = await openApp(`${inject('app')}/#/devicePackage/pages/enterprise/form`, {
    stored: await loginStorageOf('site'),
  })
  const { shown, press, pick, answer, expectToast, field, addPicturesButton } = userActions(page)
  const row = (name: string) => shown.getByRole('button', { name })
  await press('提交')
  // An array makes the assertion check the number and order of the messages as well as their text.
  await expect(shown.getByRole('alert')).toHaveText([
    '请输入企业名称信息',
    '请选择城市',
    '请选择位置',
    '请输入详细地址',
    '请选择行业归属',
  ])
  await field('企业名称').fill('苏州恒丰充电服务有限公司')

  await row('所在地区').click()
  const regions = page.getByRole('dialog', { name: '选择地区' })
  for (const name of ['江苏省', '苏州市', '虎丘区']) await regions.getByRole('option', { name }).click()
  await regions.locator('.btn-do').click()
  await expect(row('所在地区')).toContainText('江苏省-苏州市-虎丘区')

  // This address is typed only to be replaced: picking a place on the map must overwrite it with
  // the name of the place.
  await field('详细地址').fill('长江路')
  await row('定位信息').click()
  const places = page.getByRole('dialog', { name: '选择地点' })
  await places.getByPlaceholder('搜索地点或地址').fill('狮山广场')
  await places.getByRole('button', { name: '狮山广场' }).click()
  await expect(field('详细地址')).toHaveValue('狮山广场')

  await row('行业归属').click()
  await pick()
  await expect(shown.getByRole('alert')).toHaveCount(0)

  const pictures = shown.getByRole('group', { name: '企业图片介绍' }).locator('img')
  const sources = () => pictures.evaluateAll((all) => all.map((one) => (one as HTMLImageElement).src))
  const remove = shown.getByRole('button', { name: '删除' })
  await choosePictures(addPicturesButton('企业图片介绍'), '大门', '车位', '充电桩')
  await expect(remove).toHaveCount(3)
  // Keeps the sources of the first and third picture, to prove that deleting index 1 removes the
  // middle one and keeps the order.
  const [gate, , pile] = await sources()
  await remove.nth(1).click()
  await expect(pictures).toHaveCount(2)
  expect(await sources()).toEqual([gate, pile])
  // Two pictures are left and four are chosen, which would make six. The dialog allows three more,
  // so the form ends with 2 + 3 = 5 and hides the button for adding.
  await choosePictures(addPicturesButton('企业图片介绍'), '值班室', '休息区', '雨棚', '道闸')
  await answer('最多可选择3张图片')
  await expect(remove).toHaveCount(5)
  await expect(addPicturesButton('企业图片介绍')).toHaveCount(0)

  await press('提交')
  await expectToast('确认阅读条款')
  await shown.getByRole('checkbox').click()
  await press('提交')
  await shown.getByText('常用工具').waitFor()
})
