/*
 * Walks a technician's application through the browser, from the empty form to the approved
 * profile. The test first withholds the shop list, then fills in the form while checking its
 * messages, and compares the filed request with the entries. The phone number and password from
 * that request are used again to sign in, so the profile at the end shows what was stored. Faked
 * answers have to be used up or removed before a step that needs the real back end.
 */
import { inject, test } from 'vitest'
import { defaultSettings } from '../../sandbox/settings.ts'
import { uploadPictures, expect, userActions, openApp, setUpTestBrowser } from '../browser'
import { approveAndSignIn } from './admission'

setUpTestBrowser()

const { firstShop, tenant_id: technicianTenantId } = defaultSettings() as {
  firstShop: { id: string; name: string }
  tenant_id: string
}

test('lets a technician apply again after a refusal, and shows the entered profile after the approval', async () => {
  const page = await openApp(inject('app'), {
    settings: { technicianTenantId, applyWork: false },
    expected: /status of 404/,
  })
  const { shown, press, back, field, fill, addPicturesButton, expectToast, pick } = userActions(page)

  // Some back ends don't offer the list of shops, or it is empty.
  const shops = '**/shopinfo/list/open'
  // Playwright tries the route registered last first, so the single 404 answers the request made
  // on opening the form, and the empty lists answer the two reloads in the loop. The reload after
  // the loop is the fourth request and gets the real list.
  await page.route(shops, (route) => route.fulfill({ json: { code: 0, data: [] } }), { times: 2 })
  await page.route(shops, (route) => route.fulfill({ status: 404 }), { times: 1 })
  await press('申请技师')
  await press('提交审核')
  await expectToast('请上传个人正面照！')
  await fill({ 所属门店: '素颜' })
  for (const name of ['素颜坊', '素颜坊美容']) {
    await press('重新加载')
    await expectToast('没有获取到门店列表')
    await fill({ 所属门店: name })
  }
  await press('重新加载')
  // The typed name has to survive when the text field turns into a picker.
  await expect(shown.getByRole('button', { name: '所属门店' })).toContainText('素颜坊美容')
  await shown.getByRole('button', { name: '所属门店' }).click()
  await pick('城南鲜果')

  await uploadPictures(addPicturesButton('个人正面照'), 'portrait')
  await shown.getByRole('radio', { name: '女' }).click()
  await fill({ 年龄: '29' })
  await shown.getByRole('button', { name: '所在地区' }).click()
  await page.getByRole('option', { name: '越秀区' }).click()
  await page.getByRole('button', { name: 'Confirm' }).click()
  await fill({ '手机号码（注册手机号码）': '13800000003' })
  await uploadPictures(addPicturesButton('上传资质证书/职业证书'), 'certificate', 'award')
  await uploadPictures(addPicturesButton('上传身份证件（正反面）'), 'card')
  await fill({ 个人介绍: '十年美容经验\n擅长敏感肌护理', 真实姓名: '何晓云', 登录密码: 'Tulip-77' })
  await press('提交审核')
  await expectToast('请先勾选入驻协议')
  await press('《技师入驻申请协议》')
  await shown.getByRole('heading', { name: '技师入驻申请协议' }).waitFor()
  await back()
  await shown.getByRole('checkbox').click()

  await press('提交审核')
  await page.getByText('账号已经申请过').waitFor()
  await fill({ '手机号码（注册手机号码）': '13912345678' })
  const method = '**/php/router/rest'
  await page.route(method, (route) => route.fulfill({ json: { code: 1, message: '今日名额已满' } }))
  await press('提交审核')
  await page.getByRole('alertdialog').getByText('今日名额已满').waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  await page.unroute(method)

  // The wait starts before the tap, because a request sent earlier than the wait would be missed.
  const filing = page.waitForRequest(method)
  await press('提交审核')
  const stored = expect.stringContaining('/sandbox/files/')
  // Compares the whole body, so an extra parameter fails, too. The picked district brings its
  // parents along: 440104 starts with 4401, which starts with 44. The two certificates are joined
  // by a comma in one string.
  expect((await filing).postDataJSON()).toEqual({
    method: 'appoint.handleAppointTechnician',
    tenant_id: technicianTenantId,
    params: {
      picture: stored,
      gender: 0,
      age: '29',
      province_code: '44',
      province_name: '广东省',
      city_code: '4401',
      city_name: '广州市',
      district_code: '440104',
      district_name: '越秀区',
      discription: '十年美容经验\n擅长敏感肌护理',
      shop_id: expect.not.stringMatching(firstShop.id),
      shop_name: '城南鲜果生活超市（吴中路旗舰店）',
      phone_tel: '13912345678',
      profession_picture: expect.stringMatching(/^\S+\/sandbox\/files\/[^,]+,\S+\/sandbox\/files\/[^,]+$/),
      contact_name: '',
      contact_tel: '',
      real_name: '何晓云',
      identity_card: '',
      identity_card_picture: stored,
      temp_account: '13912345678',
      temp_secret: 'Tulip-77',
    },
  })
  await expectToast('提交成功')

  await approveAndSignIn(page, '13912345678', 'Tulip-77')
  await shown.getByRole('button', { name: '我的' }).click()
  await press('技师个人信息')
  await expect(field('真实姓名')).toHaveValue('何晓云')
  await expect(shown.getByRole('button', { name: '性别' })).toContainText('女')
  await expect(shown.getByRole('button', { name: '所在城市' })).toContainText('广东省-广州市-越秀区')
})
