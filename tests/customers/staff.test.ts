/*
 * Drives the staff list and the staff form in a browser as the user "owner", and checks the
 * messages on the screen, the JSON sent to /upms/shopuser and the result afterwards. The first
 * test goes from an empty form through several refused saves to signing in with the new account.
 * The second searches, edits and reloads an existing one. The steps build on each other, because a
 * refused save leaves the form open with its values and the next step changes just the field in
 * question.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  openApp,
  setUpTestBrowser,
  pickInSheet,
  loginStorageOf,
  topPage,
} from '../browser'

setUpTestBrowser()

const openList = async () =>
  openApp(`${inject('app')}/#/adminPackage/pages/mall/employeeList/index`, {
    stored: await loginStorageOf('owner'),
  })

const press = (page: Page, name: string) => topPage(page).getByRole('button', { name }).click()
/**
 * Without "exact", the name would match as a substring, and "账号" could also hit a longer label
 * that contains it.
 */
const type = (page: Page, name: string, text: string) =>
  topPage(page).getByRole('textbox', { name, exact: true }).fill(text)

async function choose(page: Page, row: string, name: string) {
  await press(page, row)
  await pickInSheet(page, name)
}

async function saveAndReadRequest(page: Page, method: 'POST' | 'PUT') {
  // The wait has to start before the click, since it does not see requests that were sent earlier.
  // The method tells creating (POST) from changing (PUT), which share one address.
  const saving = page.waitForRequest((one) => one.method() === method && one.url().endsWith('/upms/shopuser'))
  await press(page, '保存')
  return (await saving).postDataJSON()
}

/**
 * IDs must arrive as strings: 19 digits exceed what a JavaScript number holds exactly, so a
 * numeric ID would lose its last digits.
 */
const id = expect.stringMatching(/^\d{19}$/)
const shopName = '素颜坊美容美发沙龙（观前街店）'

test('creates an account with which a new clerk can sign in', async () => {
  const page = await openList()
  await press(page, '添加员工')
  // Saving the empty form shows the first problem as a status message and all six next to the
  // fields. The array also fixes their number and order.
  await press(page, '保存')
  await page.getByRole('status').getByText('请选择账号类型').waitFor()
  await expect(topPage(page).getByRole('alert')).toHaveText([
    '请选择账号类型',
    '头像不能为空',
    '请输入账号',
    '请输入密码',
    '手机号不能为空',
    '昵称不能为空',
  ])

  // The shop is filled in from the start, which is why the messages above do not ask for it.
  await expect(topPage(page).getByRole('button', { name: '店铺' })).toContainText('城南鲜果')
  await choose(page, '店铺', shopName)
  await choose(page, '账号类型', '店员')
  await choose(page, '移动端账号角色', '核销员')
  await choose(page, '服务等级', '高级服务师')
  await choosePictures(topPage(page).getByRole('button', { name: '选择图片' }), 'face')
  await topPage(page).getByRole('button', { name: '删除' }).waitFor()
  await type(page, '账号', 'clerk')
  await type(page, '密码', 'Peach & 50% of all the fruit')
  // This number has ten digits, one too few, so a single message remains after the other fields
  // are filled.
  await type(page, '手机号', '1390000012')
  await type(page, '员工昵称', '许诺')
  await press(page, '保存')
  await expect(topPage(page).getByRole('alert')).toHaveText('手机号码不正确')
  await type(page, '手机号', '13900000012')

  // Compared as a whole, so an additional or missing field fails the test. The keys with "$" carry
  // the names of the selected options. The role that was not chosen appears as null in roleIds and
  // as an empty name.
  const account = {
    shopId: id,
    shopName,
    type: '3',
    roleIds: [null, id],
    userLevelId: 33,
    avatar: expect.stringMatching(/^http/),
    username: 'clerk',
    password: 'Peach & 50% of all the fruit',
    phone: '13900000012',
    nickName: '许诺',
    $type: '店员',
    $adminRoleId: '',
    $tenantRoleId: '核销员',
    $userLevelId: '高级服务师',
  }
  expect(await saveAndReadRequest(page, 'POST')).toEqual(account)
  await page.getByText('该账号已存在').waitFor()
  // Phone keyboards add a space after a suggested word.
  await type(page, '账号', 'peach ')
  expect(await saveAndReadRequest(page, 'POST')).toEqual({ ...account, username: 'peach' })
  // The account name is accepted now, but the shop chosen at the beginning is refused, so only the
  // shop has to change.
  await page.getByText('没有该门店的权限').waitFor()
  await choose(page, '店铺', '城南鲜果生活超市')
  await press(page, '保存')
  await page.getByText('保存成功').waitFor()
  await expect(topPage(page).getByPlaceholder('请输入员工姓名/手机号')).toBeVisible()

  // No stored login is passed here, so the clerk has to sign in through the form. The password
  // contains spaces, "&" and "%", which would arrive altered if they were not escaped on the way.
  const own = await openApp(inject('app'))
  await own.getByPlaceholder('请输入账号').fill('peach')
  await own.getByPlaceholder('请输入密码').fill('Peach & 50% of all the fruit')
  await own.getByRole('checkbox').click()
  await own.getByRole('button', { name: '登 录' }).click()
  await own.getByRole('heading', { name: '我的待办' }).waitFor()
  const stored = await own.evaluate(() => ({ ...localStorage }) as Record<string, string>)
  expect(JSON.parse(stored.CLOUD_PERMISSIONS_KEY!)).toEqual(['mall:orderinfo:edit'])
  expect(JSON.parse(stored.CLOUD_USER_KEY!)).toMatchObject({ nickName: '许诺', type: '3' })
  expect(JSON.parse(stored.shopId!).id).toBe(JSON.parse(stored.CLOUD_USER_KEY!).shopId)
})

test('changes the phone number of a staff account without changing its other fields', async () => {
  const page = await openList()
  const staff = topPage(page).locator('.list > li')
  await expect(staff.filter({ hasText: '沈国强' })).toContainText('已绑定')
  await expect(staff.filter({ hasText: '李想' })).toContainText('未绑定')
  await type(page, '请输入员工姓名/手机号', '0006')
  await page.keyboard.press('Enter')
  await expect(staff.filter({ hasText: '沈国强' })).toBeVisible()
  // The record in this response is the reference for the later PUT request.
  const answer = page.waitForResponse(/shopuser\/page\?.*keyword=0006/)
  await press(page, '搜索')
  const [row] = (await (await answer).json()).data.records
  await expect(staff).toHaveCount(1)
  expect(Object.keys(row)).not.toContain('password')

  await staff.getByRole('button').click()
  await expect(topPage(page).getByRole('group', { name: '店铺' })).toContainText('城南鲜果生活超市')
  await type(page, '手机号', '13800000001')
  await press(page, '保存')
  await page.getByText('该手机号已被其他账号使用').waitFor()
  await type(page, '手机号', '13900000055')
  // Names of the options selected in the form. A name is empty if the form has no option for the stored value.
  const names = { $type: '', $adminRoleId: '', $tenantRoleId: '店员', $userLevelId: '' }
  // The request must repeat the record as it was served. The phone number comes last in the
  // object, so that it replaces the old one from the row.
  expect(await saveAndReadRequest(page, 'PUT')).toEqual({ ...row, ...names, phone: '13900000055' })
  await page.getByText('修改成功').waitFor()
  // The search field still holds "0006", which the new number 13900000055 does not contain, so the
  // list is empty until the field is cleared.
  await press(page, '搜索')
  await expect(staff).toHaveCount(0)
  await type(page, '请输入员工姓名/手机号', '')
  await press(page, '搜索')
  await expect(staff.filter({ hasText: '李想' })).toContainText('13900000055')

  await staff.filter({ hasText: '李想' }).getByRole('button').click()
  // A failure without a message must still show a general text. The pattern ends at "shopuser", so
  // requests with a longer path still reach the back end.
  await page.route('**/upms/shopuser', (route) => route.fulfill({ json: { code: 1, msg: null } }))
  await press(page, '保存')
  await page.getByText('后台繁忙，请稍后再试').waitFor()
  await page.reload()
  await expect(topPage(page).getByRole('textbox', { name: '手机号' })).toHaveValue('13900000055')
})
