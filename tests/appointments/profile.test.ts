/*
 * Checks two forms that must not overwrite data they don't show or have not loaded: the
 * technician's profile and the consultation fees. `openAs` signs in on a blank page, and `show`
 * opens the form later, so a test can first make the back end refuse requests. The tests then
 * compare the sent data with what was stored before, and the second one also lets several users
 * change the same settings in turn.
 */
import { inject, test } from 'vitest'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const openAs = async (username: string, route: string) => {
  const page = await openApp('about:blank', { stored: await loginStorageOf(username) })
  return {
    ...userActions(page),
    show: () => page.goto(`${inject('app')}/#/adminPackage/pages/${route}/index`),
  }
}

test("saves a technician's profile and keeps the fields that the form doesn't show", async () => {
  const { page, shown, press, pick, fill, addPicturesButton, expectToast, sent, show } = await openAs(
    'clerk',
    'technicianUserCenter',
  )
  // An empty form must not be shown after an error, because saving it would overwrite the whole record.
  const refused = { json: { code: 1, message: '技师服务维护中' } }
  await page.route('**/php/router/rest', (route) => route.fulfill(refused))
  await show()
  await shown.getByText('技师服务维护中').waitFor()
  await expect(shown.getByRole('button', { name: '保存' })).toHaveCount(0)
  await page.unroute('**/php/router/rest')
  // The wait has to exist before the tap on ‘重新加载’. The response holds the stored record, which
  // serves as the expected value further down.
  const reading = page.waitForResponse(
    (one) => one.request().postDataJSON()?.method === 'appoint.getAppointTechnician',
  )
  await press('重新加载')
  const answer = await (await reading).text()
  // Puts numbers of 16 or more digits in quotes before parsing, because JavaScript would round
  // them: 1234567890123456789 would turn into 1234567890123456800. Shorter numbers stay numbers.
  const { data: stored } = JSON.parse(answer.replace(/:(\d{16,})/g, ':"$1"'))

  // With one side of the identity card removed, saving must be refused until a new picture is
  // chosen.
  await shown.getByRole('button', { name: '删除(人像面)' }).click()
  await press('保存')
  await expectToast('请上传身份证正反面图片')
  await choosePictures(shown.getByRole('button', { name: '(人像面)', exact: true }), 'portrait')

  await choosePictures(shown.getByRole('group', { name: '个人正面照' }).locator('img'), 'face')
  await shown.getByRole('button', { name: '性别' }).click()
  await pick('男')
  await shown.getByRole('button', { name: '所在城市' }).click()
  await page.getByRole('option', { name: '吴江区' }).click()
  await page.getByRole('button', { name: 'Confirm' }).click()
  await choosePictures(addPicturesButton('上传资质证书/职业证书'), 'award')
  // One character below the limit of 300, as the counter confirms.
  await fill({ 个人介绍: '一'.repeat(299) })
  await shown.getByText('299/300').waitFor()

  const saving = sent('Appoint.handleAppointTechnician')
  await press('保存')
  const file = expect.stringMatching(/^\S+\/sandbox\/files\/[^,]+$/)
  // The pictures are checked separately, because they are stored as lists but sent as text joined
  // by commas. The rest must equal the stored record apart from the changed fields. `toEqual`
  // treats an undefined field like a missing one, so the three undefined entries take the pictures
  // out of the comparison.
  const { picture, profession_picture, identity_card_picture, ...facts } = (await saving).params
  expect(facts).toEqual({
    ...stored,
    picture: undefined,
    profession_picture: undefined,
    identity_card_picture: undefined,
    gender: 1,
    district_code: '320509',
    district_name: '吴江区',
    discription: '一'.repeat(299),
  })
  expect(picture).toEqual(file)
  expect(profession_picture.split(',')).toEqual([...stored.profession_picture, file])
  // The first side keeps its stored picture, and the removed one in second place gets the new
  // file.
  expect(identity_card_picture.split(',')).toEqual([stored.identity_card_picture[0], file])
  await expectToast('保存成功')

  await show()
  // Going to an address that differs only after the `#` doesn't load the document again. The
  // reload makes the form show what the back end has stored.
  await page.reload()
  await expect(shown.getByRole('button', { name: '所在城市' })).toContainText('江苏省-苏州市-吴江区')
})

test('lets technicians change their own consultation fee if the shop allows it', async () => {
  const shop = await openAs('salon', 'onlineConsultant')
  const config = (one: { postDataJSON: () => { method?: string } | null }) =>
    one.postDataJSON()?.method === 'appoint.changeConfig'
  // Refuses just the request for the switch and passes other requests on, so the fees still load.
  await shop.page.route('**/php/router/admin', (route) =>
    config(route.request())
      ? route.fulfill({ json: { code: 1, message: '咨询服务维护中' } })
      : route.fallback(),
  )
  await shop.show()
  const feeOf = (name: string) => shop.shown.getByRole('textbox', { name })
  await feeOf('陈思思').fill('45.5')
  await feeOf('林秀英').fill('')
  // The page couldn't load the switch that lets technicians change their fees. Saving must not be possible in this case, because
  // it would turn the switch off.
  let isSaved = false
  // Once true, the value stays true, so a single saving request is noticed whenever it is sent.
  shop.page.on('request', (one) => (isSaved ||= /changeAppintmentPrice/.test(one.postData() ?? '')))
  await shop.press('保存')
  await shop.expectToast('咨询服务维护中')
  expect(isSaved).toBe(false)
  await shop.page.unroute('**/php/router/admin')
  // Loading again must keep the fees typed above: they are not typed a second time, yet the saving
  // below sends them.
  await shop.press('重新加载')
  await shop.shown.getByRole('switch').click()

  const saving = shop.sent('Appoint.changeAppintmentPrice')
  await shop.press('保存')
  const id = expect.stringMatching(/^\d{19}$/)
  // A typed fee is sent as text and an untouched one as the number that was loaded. The emptied
  // field becomes 0, which the page shows as empty again after the reload.
  expect(await saving).toEqual({
    params: [
      { price: '45.5', user_id: id, is_close: 0 },
      { price: 0, user_id: id, is_close: 0 },
      { price: 60, user_id: id, is_close: 0 },
    ],
    is_super: 1,
    is_change: 1,
    user_id: id,
    shop_id: id,
  })
  await shop.expectToast('保存成功')
  await shop.page.reload()
  await expect(feeOf('许文静')).toHaveValue('60')
  await expect(feeOf('林秀英')).toHaveValue('')

  const technician = await openAs('clerk', 'onlineConsultant')
  await technician.show()
  const fee = technician.shown.getByRole('textbox', { name: '我的咨询服务费' })
  await expect(fee).toHaveValue('45.5')
  await fee.fill('50')
  // Leaving with an unsaved fee asks first, and declining stays on the page. After saving, the
  // same tap leaves without a question.
  await technician.press('首页')
  await technician.answer('还没有保存', '取消')
  await technician.press('保存')
  await technician.expectToast('保存成功')
  await technician.press('首页')
  await technician.page.locator('.tabbar').waitFor()

  const colleague = await openAs('salon', 'onlineConsultant')
  await colleague.show()
  await colleague.shown.getByRole('switch', { checked: true }).click()
  await colleague.press('保存')
  await colleague.expectToast('保存成功')

  await feeOf('许文静').fill('61.5.0')
  await shop.press('保存')
  await shop.expectToast('请输入正确的咨询费')
  // Since this page was opened, a technician has changed a fee and a colleague has changed a setting. Saving this page must keep
  // both changes.
  await feeOf('许文静').fill('61.5')
  // This page loaded 45.5, the technician has saved 50 since, and the shop now enters 47. Saving
  // must ask before it overwrites the 50.
  await feeOf('陈思思').fill('47')
  await shop.press('保存')
  await shop.answer('“陈思思”现在是“50”', '取消')
  // Back at the loaded 45.5, the field counts as unchanged, so the technician's 50 is sent and not
  // 45.5. The 0 for `is_change` is the colleague's setting, although this page loaded the switch
  // as on.
  await feeOf('陈思思').fill('45.5')
  const savingAgain = shop.sent('Appoint.changeAppintmentPrice')
  await shop.press('保存')
  const { params, is_change } = await savingAgain
  expect(params.map(({ price }: { price: number }) => price)).toEqual([50, '61.5'])
  expect(is_change).toBe(0)
})
