/*
 * Plays one long scenario on a shop settings form: edit the name, region, address and categories,
 * submit twice, then reopen the form to see what was stored. The steps build on each other,
 * because the first submission is refused and the second has to send the same entries again. A
 * request handler records both bodies in a list that the final checks compare.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

test('changes the address and the categories of a shop, and keeps all entries after a refusal', async () => {
  const address = `${inject('app')}/#/businessPackage/pages/minShop/shopSetting/index`
  const page = await openApp(address, { stored: await loginStorageOf('owner') })
  const { shown, press } = userActions(page)
  const row = (name: string) => shown.getByRole('button', { name })
  const category = (name: string) => shown.getByRole('checkbox', { name })
  await expect(row('选择地区')).toContainText('江苏省苏州市姑苏区')

  await shown.getByLabel('店铺名称').fill('')
  await press('提交修改')
  await shown.getByText('请输入店铺名称').waitFor()
  await shown.getByLabel('店铺名称').fill('城南鲜果（狮山店）')

  await row('选择地区').click()
  const regions = page.getByRole('dialog', { name: '选择地区' })
  for (const name of ['江苏省', '苏州市', '虎丘区']) await regions.getByRole('option', { name }).click()
  await regions.locator('.btn-do').click()

  await row('店铺地址').click()
  const places = page.getByRole('dialog', { name: '选择地点' })
  await places.getByPlaceholder('搜索地点或地址').fill('狮山广场')
  await places.getByRole('button', { name: '狮山广场' }).click()

  await row('主营类目').click()
  await press('确认')
  await page.getByRole('status').getByText('请选择主营类目').waitFor()
  // The categories are clicked in one order and shown in the other, so the text in the row doesn't
  // follow the order of the clicks.
  for (const name of ['卡券', '食品生鲜']) await category(name).click()
  await press('确认')
  await expect(row('主营类目')).toContainText('食品生鲜、卡券')

  // Simulates a colleague who has changed a field that the form doesn't show.
  await page.route(/\/mall\/shopinfo\/\d+$/, async (route) => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({
      json: { ...reply, data: { ...reply.data, settlementAccount: '6222020000012345678' } },
    })
  })
  const sent: Record<string, unknown>[] = []
  // Counts how many submissions are still to be refused. The decrement comes after the comparison:
  // 1 > 0 refuses the first, and 0 > 0 lets the second through to the back end.
  let refusals = 1
  await page.route('**/mall/shopinfo', async (route) => {
    // The body is recorded before the decision, so that the refused submission is in the list too.
    sent.push(route.request().postDataJSON())
    if (refusals-- > 0) return route.fulfill({ json: { code: 1, msg: '店铺正在审核', data: null } })
    await route.continue()
  })
  await press('提交修改')
  await page.getByText('修改失败：店铺正在审核').waitFor()
  await row('店铺地址').getByText('江苏省苏州市虎丘区狮山路298号').waitFor()
  await press('提交修改')
  await page.getByText('修改成功').waitFor()

  expect(sent[1]).toEqual(sent[0])
  expect(sent[0]).toMatchObject({
    ...{ name: '城南鲜果（狮山店）', phone: '0512-65280018' },
    ...{ province: '江苏省', city: '苏州市', area: '虎丘区' },
    ...{ address: '江苏省苏州市虎丘区狮山路298号', latitude: 31.297815, longitude: 120.557423 },
    // Fields that the form doesn't show are sent back unchanged.
    ...{ settlementAccount: '6222020000012345678', levelId: expect.any(String) },
  })

  // Leaving the app first makes the next step a full load, so the categories have to come from the
  // stored shop and not from the memory of the page.
  await page.goto('about:blank')
  await page.goto(address)
  await expect(row('主营类目')).toContainText('食品生鲜、卡券')
  await row('主营类目').click()
  await expect(category('食品生鲜')).toBeChecked()
})
