/*
 * Checks the "mine" page and what the user reaches from it, such as his profile, feedback,
 * contracts and signing out. The helpers open a route with the stored login of a sample user, tap
 * buttons by their exact name and wait for toasts. Most requests go to the local back end, and a
 * test replaces just the responses it needs to fail or to have a certain content. Several tests
 * first refuse a request, check that nothing was lost or changed, then end the refusal and repeat
 * the same action. Results are read from the page, from the local storage and from the requests
 * sent.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import type { SysUser } from '@/store/service'
import {
  choosePictures,
  expect,
  userActions,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
  topPage,
} from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

/**
 * Several settings take the ID of a tenant. The tests pass this one to get the variants of the
 * pages that depend on the tenant.
 */
const tenant = '1465120394857263104'

/**
 * The values in `stored` come after the login and replace entries with the same key. One test uses
 * this to store an outdated user. The remaining options go to `openApp` unchanged.
 */
const open = async (route: string, username: string, { stored, ...start }: StartOptions = {}) =>
  openApp(`${inject('app')}/#/${route}`, {
    stored: { ...(await loginStorageOf(username)), ...stored },
    ...start,
  })
const openMinePage = (username: string, start?: StartOptions) => open('pages/user/user', username, start)

/**
 * The name must match exactly. Otherwise, "提交" would also find a button named "提交信息".
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const waitForToast = (page: Page, text: string) =>
  page.getByRole('status').getByText(text, { exact: true }).waitFor()
/**
 * Reads the user as the app has stored it. Without a stored user, the result is null.
 */
const storedUser = (page: Page): Promise<SysUser> =>
  page.evaluate(() => JSON.parse(localStorage.getItem('CLOUD_USER_KEY') ?? 'null'))

/** Makes the back end refuse all requests to an address. Calling the returned function ends the refusals. */
async function refuseRequests(page: Page, address: string, msg = '系统维护中'): Promise<() => Promise<void>> {
  // The HTTP status remains 200. The refusal is only in the body, as a `code` other than 0.
  await page.route(address, (route) => route.fulfill({ json: { code: 1, msg, data: null } }))
  return () => page.unroute(address)
}

// Each row has a user, the settings, the expected role and the menu entries separated by spaces.
// An empty role means that the page shows none.
test.each([
  [
    'clerk',
    { technicianTenantId: tenant },
    '角色:店员',
    '收益绑定 消息订阅 账号与安全 技师个人信息 系统配置 关于我们 申请代理 意见反馈 我的合同 退出登录',
  ],
  [
    'owner',
    { engineerTenantId: tenant },
    '角色:店主工程师',
    '账号与安全 系统配置 关于我们 操作手册 意见反馈 退出登录',
  ],
  ['worker', { isShow: false }, '角色:师傅', '个人资料 消息订阅 账号与安全 系统配置 关于我们 退出登录'],
  ['coach', { storefrontTenantId: tenant }, '', '账号与安全 系统配置 退出登录'],
])(
  'adapts the menu of the "mine" page to the user and the tenant: user %s, settings %j, role "%s"',
  async (username, settings, role, menu) => {
    const page = await openMinePage(username, { settings })
    const entries = page.locator('.sheet button:not(.link)')
    // Compares number, order and text of the entries, so an additional entry fails as well as a
    // missing one.
    await expect(entries).toHaveText(menu.split(' '))
    // An empty list requires that there is no such paragraph at all.
    await expect(page.locator('.mine p')).toHaveText(role ? [role] : [])
  },
)

test('warns of unpaid sales and unsent drafts when the user signs out', async () => {
  // Drafts are stored by user ID, and the sales in them by shop ID. Both IDs must be those of the
  // signed-in user, or the app wouldn't find the drafts.
  const { id, shopId } = JSON.parse((await loginStorageOf('owner')).CLOUD_USER_KEY!)
  const sale = { tab: 'cash', stage: 'waiting', time: Date.now() }
  const drafts = { messages: { kept: [] }, sales: { [shopId]: [sale] } }
  const page = await openMinePage('owner', {
    expected: /ERR_FAILED/,
    stored: {
      worker_userInfo: '{"card_id":"320506199003124528"}',
      drafts: JSON.stringify({ [id]: drafts }),
    },
  })
  // The user must be signed out on this device even if the back end can't be reached.
  await page.route('**/auth/token/logout', (route) => route.abort())
  await tap(page, '退出登录')
  // One dialog must contain both warnings, the unpaid sale before the unsent drafts, followed by
  // the question.
  await userActions(page).answer(/还有订单没有收到款.*还有消息或填写的内容没有提交.*确定要退出登录吗/)
  await page.getByPlaceholder('请输入账号').waitFor()
  // After a reload, the app reads the storage again. It must not find a login there.
  await page.reload()
  await page.getByPlaceholder('请输入账号').waitFor()
  const kept = await page.evaluate(() => ({ ...localStorage }) as Record<string, string>)
  // Of all entries with this prefix, only the expiry time may remain. The shop remains too, but
  // the worker's personal data must be gone.
  expect(Object.keys(kept).filter((key) => key.startsWith('CLOUD_'))).toEqual(['CLOUD_EXPIRES_IN'])
  expect(kept).toHaveProperty('shopId')
  expect(kept).not.toHaveProperty('worker_userInfo')
  // The unpaid sale is dropped, while the message drafts are kept for the next time this user
  // signs in.
  expect(JSON.parse(kept.drafts!)).toEqual({ [id]: { messages: drafts.messages } })
})

test('opens earnings and message subscriptions only after the user has linked a consumer account', async () => {
  // This user has no linked account at first, so both menu entries answer with a toast instead of
  // opening a page.
  const page = await openMinePage('depot')
  await tap(page, '收益绑定')
  await waitForToast(page, '未绑定用户，请先绑定')
  await tap(page, '消息订阅')
  await waitForToast(page, '未绑定C端账号，请先绑定C端账号！')

  await tap(page, '账号绑定')
  const field = page.getByPlaceholder('请输入用户手机号码')
  // Has 19 digits and is refused for its form. The next number has the valid 11 digits, but no
  // account belongs to it.
  await field.fill('1468092517364711425')
  await tap(page, '提交')
  await waitForToast(page, '请填写正确的手机号码')
  await field.fill('13900000000')
  await tap(page, '提交')
  await waitForToast(page, '该手机号未注册小程序账号')
  // This phone number belongs to one of the sample customers.
  await field.fill('13813602426')
  await tap(page, '提交')
  await waitForToast(page, '绑定成功')
  // The menu entry disappears once the account is linked, which shows that the page knows of the
  // change.
  await page.getByRole('button', { name: '账号绑定' }).waitFor({ state: 'detached' })

  await tap(page, '消息订阅')
  await page.frameLocator('iframe[title="消息订阅"]').getByRole('heading', { name: '第一步' }).waitFor()
  await page.getByRole('button', { name: '在浏览器中打开' }).waitFor()
  await page.goBack()
  await tap(page, '收益绑定')
  // The same entry that showed a toast before now opens a page.
  await page.waitForURL('**/upgrade/upgrade')
})

test('changes the language of the menu and the tab bar', async () => {
  const page = await openMinePage('owner')
  await tap(page, '系统配置')
  await tap(page, '语言切换')
  await page.getByText('英文（全球）').click()
  await waitForToast(page, 'success')
  for (const text of ['Account and security', 'Log out', 'News'])
    await page.getByRole('button', { name: text }).waitFor()
})

test('changes the avatar only after both the upload and the profile have been saved', async () => {
  const page = await openMinePage('agent', { expected: /status of 413/ })
  // Kept to prove later that a refused change leaves the stored picture alone.
  const { avatar } = await storedUser(page)
  await tap(page, '账号与安全')

  // Status 413 means that the file is too large. The app must turn it into a message about the
  // permitted files.
  await page.route('**/upms/file/upload**', (route) => route.fulfill({ status: 413 }))
  await choosePictures(page.getByRole('button', { name: '头像' }), 'photo')
  await waitForToast(page, '只能上传jpg/png文件，且不超过500kb')
  await page.unroute('**/upms/file/upload**')

  // The user must learn of the failure even if he has left the page, because the page doesn't keep the selected picture.
  await page.route('**/upms/file/upload**', async (route) => {
    // The response is held back until the previous page is visible, so the failure arrives after
    // the user has left.
    await page.goBack()
    await page.getByRole('button', { name: '账号与安全' }).waitFor()
    await route.fulfill({ json: { msg: '存储服务繁忙' } })
  })
  await choosePictures(page.getByRole('button', { name: '头像' }), 'photo')
  await waitForToast(page, '上传失败：存储服务繁忙')
  await page.unroute('**/upms/file/upload**')
  await tap(page, '账号与安全')

  // Now the upload succeeds, but saving the profile fails. The stored user must keep the old
  // picture.
  const accept = await refuseRequests(page, '**/upms/user/edit')
  await choosePictures(page.getByRole('button', { name: '头像' }), 'photo')
  await waitForToast(page, '修改失败')
  expect((await storedUser(page)).avatar).toBe(avatar)

  await accept()
  await choosePictures(page.getByRole('button', { name: '头像' }), 'photo')
  await waitForToast(page, '修改成功')
  await page.goBack()
  // The page must show the picture that is stored now, so the address is read again instead of
  // using the old one.
  await page.locator(`.mine img[src="${(await storedUser(page)).avatar}"]`).waitFor()
  expect((await storedUser(page)).avatar).toContain('/sandbox/files/')
})

test('goes back only one page if the user taps the back button twice quickly', async () => {
  const page = await openMinePage('owner', { isUnhurried: true })
  await tap(page, '账号与安全')
  await tap(page, '修改密码')
  await page.waitForURL('**/reset-password')
  // If both taps went back, the app would be on the "mine" page. That page has no button "修改密码",
  // so the next tap would fail.
  await topPage(page).getByRole('button', { name: '返回' }).dblclick({ delay: 120 })
  await tap(page, '修改密码')
  await page.waitForURL('**/reset-password')
})

test("copies a worker's name to the user account without overwriting other fields with outdated values", async () => {
  const { CLOUD_USER_KEY } = await loginStorageOf('worker')
  // These are the current values. The stored copy below differs in `type` and `roleIds`, as if it
  // were outdated.
  const user = JSON.parse(CLOUD_USER_KEY!) as SysUser
  const page = await open('adminPackage/pages/user/about', 'worker', {
    settings: { isShow: false, slimHomeTenantId: tenant },
    stored: {
      worker_userInfo: JSON.stringify({ id: '1', name: '林师傅' }),
      CLOUD_USER_KEY: JSON.stringify({ ...user, type: '2', roleIds: ['1'] }),
    },
  })
  // Answered here, so that the sample user in the back end isn't changed.
  await page.route('**/upms/user/edit', (route) => route.fulfill({ json: { code: 0, data: null } }))
  // Must start before the page changes, because the app sends the request without a tap.
  const saved = page.waitForRequest('**/upms/user/edit')
  // Changing the hash switches the page without reloading the app.
  await page.evaluate(() => (location.hash = '#/pages/user/user'))
  await page.getByRole('heading', { name: '林师傅' }).waitFor()
  // Apart from the name, the request must contain the current values. With the stored copy, `type`
  // would be "2" and `roleIds` would be ["1"].
  expect((await saved).postDataJSON()).toEqual({ ...user, nickName: '林师傅' })
  await page.getByRole('button', { name: '首页' }).click()
  await page.waitForURL('**/pages/home/index')
})

test('keeps the entered feedback until it has been sent successfully', async () => {
  const page = await openMinePage('owner')
  await tap(page, '意见反馈')
  const [title, content] = [
    page.getByPlaceholder('请输入问题标题信息'),
    page.getByPlaceholder('请输入详细问题信息'),
  ]
  // A title of spaces only counts as empty.
  await title.fill('   ')
  await content.fill(' 小票不出纸 \n')
  await tap(page, '提交信息')
  await page.getByRole('alert').getByText('请填写标题').waitFor()
  await title.fill('打印机 ')
  await page.getByRole('radio', { name: '投诉' }).click()
  // Waits for each picture before choosing the next. For the second one, `count` is 2 and the
  // element with index 1 must appear.
  for (const count of [1, 2, 3]) {
    await choosePictures(page.getByRole('button', { name: '选择图片' }), 'photo')
    await page
      .locator('.up .pic')
      .nth(count - 1)
      .waitFor()
  }
  // Three pictures are the maximum, so the button to add more disappears. It returns as soon as
  // one is deleted.
  await page.getByRole('button', { name: '选择图片' }).waitFor({ state: 'detached' })
  await page.getByRole('button', { name: '删除' }).first().click()
  await page.getByRole('button', { name: '选择图片' }).waitFor()

  // Feedback can't be sent if a picture failed to upload. Otherwise, the picture would be missing without notice.
  const store = await refuseRequests(page, '**/upms/file/upload?**')
  await choosePictures(page.getByRole('button', { name: '选择图片' }), 'photo')
  await tap(page, '提交信息')
  await page.getByRole('alert').getByText('有图片没有上传成功，请重试或删除').waitFor()
  await store()
  // The last picture is the one that failed. Two uploaded pictures remain, which the request below
  // must contain.
  await page.getByRole('button', { name: '删除' }).last().click()

  const accept = await refuseRequests(page, '**/mall/userComplaint')
  await tap(page, '提交信息')
  await waitForToast(page, '系统维护中')
  // The space at the end is still there. The app removes it only from the data it sends, not from
  // the field.
  await expect(title).toHaveValue('打印机 ')
  await accept()
  // Collects requests from here on, so the refused attempt above isn't included.
  const sent: unknown[] = []
  page.on(
    'request',
    (request) => request.url().endsWith('userComplaint') && sent.push(request.postDataJSON()),
  )
  // The second tap must not send the feedback again.
  await page.getByRole('button', { name: '提交信息' }).dblclick()
  await waitForToast(page, '提交成功')
  await page.waitForURL('**/pages/user/user')
  const picture = expect.stringContaining('/sandbox/files/')
  // Exactly one request is expected, with the two remaining pictures and without the spaces and
  // the line break around the texts.
  expect(sent).toEqual([{ type: 2, title: '打印机', pictures: [picture, picture], content: '小票不出纸' }])
})

test.each([
  ['设置', 'adminPackage/pages/user/setting/index'],
  ['隐私管理', 'adminPackage/pages/privacyManagement/index'],
] as const)(
  'keeps the user signed in if closing the account on the page "%s" fails',
  async (heading, route) => {
    const page = await open(route, 'owner')
    // With this refusal the account still exists, so the app must not discard the login.
    await refuseRequests(page, '**/auth/token/close')
    await tap(page, '注销账号')
    await userActions(page).answer('是否确定要注销账号')
    await waitForToast(page, '注销失败：系统维护中')
    // The page still being visible wouldn't be enough. The stored login must be there too.
    expect(await storedUser(page)).toMatchObject({ username: 'owner' })
    await page.getByRole('heading', { name: heading }).waitFor()
  },
)

test('opens a signed contract on another host in a new tab, and saves one on the same host under its name', async () => {
  const page = await openMinePage('clerk', { settings: { technicianTenantId: tenant } })
  const accept = await refuseRequests(page, '**/signing/router/rest', '合同服务未开通')
  await tap(page, '我的合同')
  await waitForToast(page, '合同服务未开通')
  await accept()

  const singning_result_url = 'https://contracts.example/contract.pdf'
  // The contract opens in a new tab, and routes of `page` don't apply to other tabs. That is why
  // the route belongs to the context.
  await page.context().route(singning_result_url, (route) => route.fulfill({ body: 'contract' }))
  await page.route('**/signing/router/rest', (route) =>
    route.fulfill({ json: { code: 0, data: { list: [{ singning_result_url }] } } }),
  )
  // Must be waited for before the tap, because the tab could open before the next line runs.
  const outside = page.waitForEvent('popup')
  await tap(page, '我的合同')
  const tab = await outside
  await tab.waitForURL(singning_result_url)
  // Without an opener, the page of the other host can't navigate the app's tab.
  expect(await tab.evaluate(() => window.opener as unknown)).toBeNull()
  // Closed so that the count of open pages at the end of the test is only about the downloads.
  await tab.close()

  // From here on, the local back end supplies the contract, and its file is on the same host as
  // the app.
  await page.unroute('**/signing/router/rest')
  // Browsers without a PDF viewer save the file.
  const document = page.waitForEvent('download')
  await tap(page, '我的合同')
  expect((await document).suggestedFilename()).toBe('contract.pdf')
  await page.getByText('正在打开合同').waitFor({ state: 'detached' })

  // An HTML file must not be opened as a page of the app's own origin, because its scripts could read the login.
  await page.route('**/contract.pdf', (route) => route.fulfill({ contentType: 'text/html', body: '<p>' }))
  const saved = page.waitForEvent('download')
  await tap(page, '我的合同')
  // The file keeps its name although the response says that it is HTML.
  expect((await saved).suggestedFilename()).toBe('contract.pdf')
  // Neither download may leave an additional tab open.
  expect(page.context().pages()).toHaveLength(1)
})

test('shows teachers the QR code of their page, and other users a message instead', async () => {
  const page = await open('adminPackage/pages/userCode/userCode', 'teacher')
  const asked = await page.waitForRequest('**/wxqrcode/unlimited')
  const { id } = await storedUser(page)
  // The scene has three parts joined by "&": the user's ID, a number and a fixed 6.
  expect(asked.postDataJSON()).toMatchObject({ scene: expect.stringMatching(`^${id}&\\d+&6$`) })
  // Only the first three and the last four digits of the phone number may be visible.
  await page.getByText('手机号：138****0007').waitFor()
  // The data of a JPEG file starts with "/9j/" in base64, so an error message in place of a
  // picture would fail here.
  await page.locator('img[src^="data:image/jpg;base64,/9j/"]').waitFor()

  const other = await open('adminPackage/pages/userCode/userCode', 'owner')
  await other.getByText('您还不是教师').waitFor()
  // Loading again wouldn't make this user a teacher, so the page must not offer it.
  await expect(other.getByRole('button', { name: '重新加载' })).toHaveCount(0)
})
