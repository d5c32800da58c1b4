/*
 * Follows shop applications from the login page to the workbench of the approved shop, for
 * companies and for private persons. `openApplication` opens a form and adds helpers for pictures
 * and the location, while `refuseOnce` makes the first request fail and records what the app
 * sends. The long tests go through missing entries, refusals and lost connections in turn, and
 * then compare the request bodies with the entries. Finally they approve the application, sign in
 * with the new account and look for the same values in the shop's settings.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { defaultSettings } from '../../sandbox/settings.ts'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'
import { approveAndSignIn } from './admission'

setUpTestBrowser()

/** Opens a shop application from the login page, as a person who has never signed in. */
async function openApplication(kind: string) {
  // Requests that a test aborts on purpose cause this error in the browser, so it must not fail
  // the test.
  const page = await openApp(inject('app'), { expected: /ERR_FAILED/ })
  const actions = userActions(page)
  await actions.press('商家入驻')
  await actions.press(kind)
  return {
    ...actions,
    row: (name: string) => actions.shown.getByRole('button', { name }),
    // The name of the row also selects the picture. The button for deleting it shows that the form
    // has taken the picture over.
    async addPicture(row: string) {
      await choosePictures(actions.addPicturesButton(row), row)
      await actions.shown
        .getByRole('group', { name: row, exact: true })
        .getByRole('button', { name: '删除' })
        .waitFor()
    },
    async chooseSite() {
      await actions.shown.getByRole('button', { name: '所在地区' }).click()
      const regions = page.getByRole('dialog', { name: '选择地区' })
      // The order matters, because the cities depend on the province and the districts on the
      // city.
      for (const name of ['江苏省', '苏州市', '虎丘区']) await regions.getByRole('option', { name }).click()
      await regions.locator('.btn-do').click()
      await actions.shown.getByRole('button', { name: '定位信息' }).click()
      const places = page.getByRole('dialog', { name: '选择地点' })
      await places.getByPlaceholder('搜索地点或地址').fill('狮山广场')
      await places.getByRole('button', { name: '狮山广场' }).click()
    },
  }
}

/**
 * The part of the request that `chooseSite` and the entered address produce, the same for both
 * kinds of application. The coordinates belong to the place found by the search, not to the
 * region.
 */
const site = {
  ...{ province: '江苏省', city: '苏州市', area: '虎丘区', $area: '江苏省/苏州市/虎丘区' },
  ...{ latitude: 31.297815, longitude: 120.557423, $local: '狮山广场', address: '狮山路298号' },
}

/** Refuses the first request to an address, and returns the bodies of all requests. */
async function refuseOnce(page: Page, address: string, msg: string) {
  const sent: Record<string, unknown>[] = []
  await page.route(`**${address}`, (route) => {
    // `push` returns the new length, which is 1 for the first request only. Later requests go on
    // to the back end, but are recorded as well.
    const isFirst = sent.push(route.request().postDataJSON()) === 1
    return isFirst ? route.fulfill({ json: { code: 1, msg, data: null } }) : route.continue()
  })
  return sent
}

const profileAddress = () => `${inject('app')}/#/adminPackage/pages/minShop/shopSetting/index`

test('lets a company apply for a shop, and keeps all entries after a refusal or after going back', async () => {
  const { page, shown, press, tab, back, turnWheels, pick, row, answer, expectToast, fill, ...actions } =
    await openApplication('企业开店')
  const { addPicture, chooseSite } = actions
  await press('下一步')
  await expectToast('请上传营业执照')
  await addPicture('营业执照')
  await fill({ 企业名称: '苏州恒丰食品有限公司', 信用代码: '91320505MA1XXXXX1B' })
  // The form has more than one choice of this kind. The first belongs to the business licence, and
  // only this choice asks for an end date.
  await shown.getByRole('radio', { name: '非长期' }).first().click()
  await row('有效期结束时间').click()
  await turnWheels('2031', '01', '05')
  await choosePictures(row('正面照'), 'card')
  await expect(row('正面照').locator('img')).toBeVisible()
  await chooseSite()
  await row('年交易额').click()
  await pick('500-1000万')
  await fill({ 详细地址: '狮山路298号', 企业简介: '做糕点' })
  // Leaves the form half filled and opens it again. The request below proves that the entries are
  // still there.
  await back()
  await press('企业开店')

  // Fields that the short form hides keep their values and are sent, too.
  await shown.getByRole('radio', { name: '极简模式' }).click()
  await expect(row('所在地区')).toHaveCount(0)
  await press('下一步')
  await expectToast('请输入法人姓名')
  await fill({ 法人姓名: '蒋恒', 身份证号: '320505198001011234' })
  await addPicture('资质介绍')
  const companies = await refuseOnce(page, '/mall/enterprise', '工商信息核验失败')
  // Playwright asks the newest route first, so this one aborts a single request before
  // `refuseOnce` sees it. The lost request is therefore missing from `companies`, which ends up
  // with the refused request and the accepted one.
  await page.route('**/mall/enterprise', (route) => route.abort(), { times: 1 })
  await press('下一步')
  await answer('当前无网络')
  await press('下一步')
  await expectToast('工商信息核验失败')
  await press('下一步')

  await shown.getByRole('heading', { name: '创建店铺' }).waitFor()
  // The retry must send exactly what was refused, without lost or changed fields.
  expect(companies[1]).toEqual(companies[0])
  // The validity type 2 and the end date come from the choice made for the licence, in the part
  // that the short form hides. The legal person's certificate was left alone and keeps type 1 with
  // empty dates. Fields without an entry are sent as empty strings.
  expect(companies[0]).toEqual({
    ...site,
    tenantId: expect.stringMatching(/^\d+$/),
    ...{ name: '苏州恒丰食品有限公司', creditCode: '91320505MA1XXXXX1B', taxpayer: 1, logo: '' },
    license: expect.stringContaining('/sandbox/files/'),
    qualification: expect.stringContaining('/sandbox/files/'),
    ...{ licenseValidityType: 2, licenseBeginDate: '', licenseEndDate: '2031-01-05' },
    ...{ legalPerson: '蒋恒', legalPersonCardNo: '320505198001011234' },
    ...{ legalCertValidityType: 1, legalCertBeginDate: '', legalCertEndDate: '' },
    legalPersonCardFront: expect.stringContaining('/sandbox/files/'),
    legalPersonCardBack: '',
    ...{ introduction: '做糕点', transactionAmount: '500-1000万', factoryArea: '', employeeCount: '' },
    ...{ openTime: '', endTime: '', enable: '1' },
  })

  // The form loads the shop levels only if the user is signed in.
  await row('店铺等级').click()
  await page.getByRole('dialog', { name: '店铺等级' }).getByText('开店后可在店铺信息中选择').waitFor()
  await page.getByRole('button', { name: '关闭' }).click()
  await row('结算周期').click()
  await pick('半月结')
  await fill({ 店铺名称: '恒丰糕团店', 店铺介绍: '现做现卖' })
  await fill({
    财务联系人: '蒋恒',
    联系方式: '0512-68000000',
    开户银行: '中国工商银行',
    所在支行: '狮山支行',
  })
  await fill({ 开户人姓名: '苏州恒丰食品有限公司', 开户银行账户: '10-4123 0104' })
  await fill({ 登录账号: 'owner', 登录密码: 'Peony-31', 手机号: '13912340001' })
  await back()
  await shown.getByRole('heading', { name: '企业开店' }).waitFor()
  await press('下一步')
  await shown.getByRole('heading', { name: '创建店铺' }).waitFor()
  // The company is already stored, so going back and pressing the button again must not create it
  // a second time.
  expect(companies).toHaveLength(2)

  await press('提交申请')
  await expectToast('请勾选协议！')
  await press('《企业开店入驻协议》')
  await back()
  await shown.getByRole('checkbox').click()
  const shops = await refuseOnce(page, '/mall/shopapply', '提交过于频繁')
  await press('提交申请')
  // The entry `10-4123 0104` contains ten digits, but the hyphen and the space make it invalid.
  // The app notices this itself, so `shops` records no request for it.
  await expectToast('开户银行账户应为8至30位数字')
  await fill({ 开户银行账户: '1102020000087654321' })
  await press('提交申请')
  await expectToast('提交过于频繁')
  // As above, the aborted request doesn't reach `refuseOnce`. The recorded ones are the faked
  // refusal, the refusal because of the account name and the accepted application.
  await page.route('**/mall/shopapply', (route) => route.abort(), { times: 1 })
  await press('提交申请')
  await answer('当前无网络')
  await press('提交申请')
  await expectToast('登录账号已存在')
  await fill({ 登录账号: 'hengfeng' })
  await press('提交申请')
  await page.getByText('审核通过后，请用账号“hengfeng”登录').waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  // Only the account name may differ between the first attempt and the last one.
  expect(shops[2]).toEqual({ ...shops[0], userUsername: 'hengfeng' })
  // The shop refers to the company through `enterpriseId`, which the back end assigned in the
  // first step. The level stays empty, because a guest can't select one, and the settlement
  // interval 3 stands for the selected `半月结`.
  expect(shops[0]).toEqual({
    ...{ tenantId: companies[0]!.tenantId, enterpriseId: expect.stringMatching(/^\d{19}$/) },
    ...{ $local: '', $area: '', imgUrl: '', name: '恒丰糕团店', detail: '现做现卖', type: 1, taxpayer: 1 },
    ...{ levelId: '', mainCategory: [], settlementInterval: 3, settlementWay: '' },
    ...{ checkAccountMan: '蒋恒', phone: '0512-68000000' },
    ...{ settlementBank: '中国工商银行', settlementBranchBank: '狮山支行' },
    ...{ settlementAccountMan: '苏州恒丰食品有限公司', settlementAccount: '1102020000087654321' },
    legalCertValidityType: 1,
    ...{ userUsername: 'owner', userPassword: 'Peony-31', userPhone: '13912340001' },
  })

  await approveAndSignIn(page, 'hengfeng', 'Peony-31')
  await page.goto(profileAddress())
  await expect(shown.getByRole('group', { name: '信用代码' })).toHaveText(/91320505MA1XXXXX1B/)
  await expect(shown.getByRole('group', { name: '所在地区' })).toHaveText(/江苏省苏州市虎丘区/)
  await tab('店铺信息')
  await expect(row('结算周期')).toHaveText(/半月结/)
})

test('lets a person apply for a shop, and allows a retry after a refusal or a connection error', async () => {
  const { page, shown, rows, press, tab, back, turnWheels, row, expectToast, fill, addPicture, chooseSite } =
    await openApplication('个人开店')
  await press('提交申请')
  await expectToast('请勾选协议！')
  await shown.getByRole('checkbox').click()
  await press('提交申请')
  await expectToast('请输入店铺名称')
  await addPicture('头像')
  await fill({ 店铺名称: '小蒋糕团' })
  await press('提交申请')
  await expectToast('请选择地区')
  // Each press of the button reports only the first problem, so the test fills the gaps one after
  // the other.
  await chooseSite()
  await row('营业时间').click()
  // The two wheels give hours and minutes, and the request adds the seconds: `06:30:00`.
  await turnWheels('06', '30')
  await fill({ 详细地址: '狮山路298号', 账户密码: 'Peony-31', C端用户: '1391234', 真实姓名: '蒋恒' })
  await fill({ 身份证号: '320505198001011234' })
  await press('提交申请')
  // The number `1391234` has only seven digits.
  await expectToast('手机号码不正确')

  // This phone number belongs to another account, so the back end refuses the application.
  await fill({ C端用户: '13800000002' })
  // Only the first attempt loses its connection. The next one reaches the back end and gets the
  // real refusal.
  await page.route('**/addShop', (route) => route.abort(), { times: 1 })
  await press('提交申请')
  await page.getByText('当前无网络').waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  await press('提交申请')
  await expectToast('该手机号码已有账号')
  await fill({ C端用户: '13912340002' })
  // Starts after the failed attempts, so that it catches the request with the corrected number.
  const sending = page.waitForRequest('**/mall/shopinfo/inside/addShop')
  await press('提交申请')
  await page.getByText('审核通过后，请用手机号13912340002登录').waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  await shown.getByRole('heading', { name: '商家入驻' }).waitFor()
  await press('个人开店')
  // A successful application clears the form, whereas going back from an unfinished one keeps the
  // entries.
  await expect(shown.getByLabel('店铺名称')).toHaveValue('')
  await back()
  expect((await sending).postDataJSON()).toEqual({
    ...site,
    ...{ imgUrl: expect.stringContaining('/sandbox/files/'), name: '小蒋糕团', openTime: '06:30:00' },
    ...{ endTime: '', enable: '1', password: 'Peony-31', phone: '13912340002' },
    ...{ realName: '蒋恒', idCard: '320505198001011234' },
  })

  // This second step back leads to the login page, whose fields `approveAndSignIn` fills.
  await back()
  await approveAndSignIn(page, '13912340002', 'Peony-31')
  await page.goto(profileAddress())
  await tab('店铺信息')
  await expect(shown.getByLabel('店铺名称')).toHaveValue('小蒋糕团')
  // Shifts can't be created in the app, so a new shop already has some.
  await page.goto(`${inject('app')}/#/adminPackage/pages/arrangeList/index`)
  await expect(rows.first()).toContainText('生效中')
})

test('hides the shop application for private persons if the tenant only accepts companies', async () => {
  const address = `${inject('app')}/#/businessPackage/pages/businessesEntering/businessesEntering`
  const { tenant_id: companiesOnlyTenantId } = defaultSettings() as { tenant_id: string }
  // Puts the app's own tenant into the setting, so that the restriction applies to it.
  const page = await openApp(address, { settings: { companiesOnlyTenantId } })
  // The company's button has to appear first. Otherwise the next check would also pass on a page
  // that hasn't loaded yet.
  await page.getByRole('button', { name: '企业开店' }).waitFor()
  await expect(page.getByRole('button', { name: '个人开店' })).toHaveCount(0)
})

test('lets signed-in users also select the level and the categories in a shop application', async () => {
  const address = `${inject('app')}/#/businessPackage/pages/enterpriseStore/enterpriseStore`
  const page = await openApp(address, { stored: await loginStorageOf('owner') })
  const { shown, pick } = userActions(page)
  const level = shown.getByRole('button', { name: '店铺等级' })
  await level.click()
  await pick('标准店')
  await expect(level).toHaveText('店铺等级标准店')
  const category = (name: string) => shown.getByRole('checkbox', { name })
  // The second click on `卡券` clears it again, which shows that categories can be combined and
  // removed one by one.
  for (const name of ['卡券', '食品生鲜', '卡券']) await category(name).click()
  await expect(category('食品生鲜')).toBeChecked()
  await expect(category('卡券')).not.toBeChecked()
})
