import { inject, test } from 'vitest'
import { expect, handsOn, openApp, phone, signedIn } from '../phone'

phone()

const question = '填写的内容还没有保存'

test.each([
  ['a stored record', 'mall/goodsspu/modifyPrice?id=1', '商品标题'],
  ['a new one', 'mall/addGoods/index', '名称:'],
  ['what is written to the platform', 'feedback/feedback', '请输入问题标题信息'],
  ['goods in the cart', 'checkstand/index', '订单备注'],
])('nobody leaves %s by a slip, nor is he asked in vain', async (_, route, name) => {
  const address = `#/adminPackage/pages/${route}`
  const page = await openApp(inject('app'), { stored: await signedIn('owner') })
  const { shown, press, back, field, answer } = handsOn(page)
  const home = page.locator('.tabbar')
  const open = async () => {
    await home.waitFor()
    await page.evaluate((hash) => (location.hash = hash), address)
    await field(name).waitFor()
  }
  await open()
  await back()

  await open()
  await field(name).fill('写了一半')
  for (const leave of [back, () => page.goBack()]) {
    await leave()
    await answer(question, '取消')
    await expect(field(name)).toHaveValue('写了一半')
  }
  await back()
  await answer(question)
  await home.waitFor()

  // Opened by its address it leads home.
  await page.goto('about:blank')
  await page.goto(inject('app') + address)
  await field(name).fill('写了一半')
  await press('首页')
  await answer(question)
  await home.waitFor()
  await expect(shown.getByRole('textbox', { name })).toHaveCount(0)
})

test('a sheet keeps what is typed in it from a slip, too, and closes at once without that', async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/skuManagement/index`, {
    stored: await signedIn('owner'),
  })
  const { press, slip, answer } = handsOn(page)
  const name = page.getByRole('textbox', { name: '规格名称' })
  await press('新增规格')
  await name.waitFor()
  await slip()
  await expect(name).toBeHidden()

  await press('新增规格')
  await name.fill('产地')
  await slip()
  await answer(question, '取消')
  await expect(name).toHaveValue('产地')
  await page.goBack()
  await answer(question)
  await expect(name).toBeHidden()
})
