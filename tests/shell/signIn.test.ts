/*
 * Checks how a login begins, survives and ends: by password or text message, after a restart,
 * without a connection, with an expired token, and when another user follows. Tests fill
 * localStorage through openApp, or sessionStorage through reloadWithSessionStorage, and then
 * compare the page and the stored keys with what they expect. Routes imitate failures of the back
 * end; they have to be set before the app sends the request and removed before a step that needs
 * real replies. answerFirst holds or replaces one reply while later requests go through.
 */
import type { Page, Route } from 'playwright-core'
import { inject, test } from 'vitest'
import { accounts, smsCode } from '../../sandbox/accounts.ts'
import {
  expect,
  openApp,
  setUpTestBrowser,
  reloadWithSessionStorage,
  loginStorageOf,
  topPage,
} from '../browser'

setUpTestBrowser()

const waitForWorkbench = (page: Page) => page.getByRole('heading', { name: '我的待办' }).waitFor()
const waitForLoginPage = (page: Page) => page.getByPlaceholder('请输入账号').waitFor()
/**
 * Copies the entries into a plain object, because evaluate returns serialized data. The result is
 * a snapshot, so read it again after each change.
 */
const readStorage = (page: Page) => page.evaluate(() => ({ ...localStorage }) as Record<string, string>)
/**
 * An empty result means that nothing of the login is left, apart from CLOUD_EXPIRES_IN, which is
 * left out of the check.
 */
const loginKeys = async (page: Page) =>
  Object.keys(await readStorage(page)).filter((key) => key.startsWith('CLOUD_') && key !== 'CLOUD_EXPIRES_IN')

test('opens the workbench after the user has corrected the errors in the sign-in form', async () => {
  const page = await openApp(inject('app'))
  const signIn = page.getByRole('button', { name: '登 录' })
  const waitForToast = (text: string) => page.getByRole('status').getByText(text).waitFor()

  await signIn.click()
  await waitForToast('请输入登录账号')
  // The trailing space stays in the field until the sign-in succeeds, so the app has to accept the
  // name in spite of it.
  await page.getByPlaceholder('请输入账号').fill('owner ')
  await page.getByPlaceholder('请输入密码').fill('654321')
  await signIn.click()
  await waitForToast('请勾选用户协议!')
  await page.getByRole('checkbox').click()
  await signIn.click()
  await waitForToast('用户名或密码错误')
  await expect(page.getByPlaceholder('请输入密码')).toHaveValue('654321')

  await page.getByPlaceholder('请输入密码').fill('123456')
  // The second click arrives while the first sign-in may still be running and must not disturb it.
  await signIn.dblclick()
  await waitForWorkbench(page)
  const { shopId, user_info, CLOUD_USER_KEY } = await readStorage(page)
  const user = JSON.parse(CLOUD_USER_KEY!)
  // Three stored entries have to agree: the selected shop and user_info must match the shop and
  // the id in CLOUD_USER_KEY, and user_info holds nothing but the id.
  expect([JSON.parse(shopId!).id, JSON.parse(user_info!)]).toEqual([user.shopId, { id: user.userId }])
})

test('completes an interrupted sign-in at the next start of the app', async () => {
  // The stored user and worker are leftovers of someone else. In the end, user_info must carry the
  // new id, and the worker must be '{}', because the new worker record can't be loaded and the old
  // one must not remain.
  const page = await openApp('about:blank', {
    stored: { user_info: '{"id":"9"}', worker_userInfo: '{"id":"5","name":"林秀英"}' },
    expected: /status of 500/,
  })
  const user = '**/upms/user/info'
  await page.route(user, (route) => route.fulfill({ status: 500, body: '{}' }))
  // Simulates that the user's worker record can't be loaded.
  await page.route('**/work/router/rest', (route) => route.fulfill({ json: { code: 1 } }))
  await page.goto(inject('app'))
  await page.getByPlaceholder('请输入账号').fill('owner')
  await page.getByPlaceholder('请输入密码').fill('123456')
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: '登 录' }).click()
  await page.getByText('登录失败,请重新登录').waitFor()

  // The sign-in got as far as the user's record, which failed. With the route gone, the reload has
  // to finish from stored data, without the form being filled in again.
  await page.unroute(user)
  await page.reload()
  await waitForWorkbench(page)
  const { user_info, worker_userInfo, CLOUD_USER_KEY } = await readStorage(page)
  expect([JSON.parse(user_info!).id, worker_userInfo]).toEqual([JSON.parse(CLOUD_USER_KEY!).userId, '{}'])
})

test('signs in with a phone number and the code from a text message', async () => {
  const page = await openApp(inject('app'), { settings: { isShow: false }, expected: /status of 401/ })
  await page.getByRole('button', { name: '验证码登录' }).click()
  const getCode = page.getByRole('button', { name: '获取验证码' })
  // Has eleven digits like a real number, so a check of the length alone would let it pass.
  await page.getByPlaceholder('请输入手机号码').fill('12345678901')
  await getCode.click()
  await page.getByText('请填写正确的手机号码').waitFor()
  await page.getByPlaceholder('请输入手机号码').fill(accounts.find(({ type }) => type === '9')!.phone)
  await getCode.click()
  await page.getByText('验证码发送成功').waitFor()
  // Switching the form to the password and back must not restart the wait for the next code: the
  // button still shows the seconds left and stays disabled.
  await page.getByRole('button', { name: '密码登录' }).click()
  await page.getByRole('button', { name: '验证码登录' }).click()
  await expect(page.getByRole('button', { name: /^\d+s$/ })).toBeDisabled()

  await page.getByPlaceholder('请输入短信验证码').fill('0000')
  await page.getByRole('button', { name: '登 录' }).click()
  await page.getByText('验证码错误或已过期').waitFor()
  await page.getByPlaceholder('请输入短信验证码').fill(smsCode)
  await page.getByRole('button', { name: '登 录' }).click()
  await page.getByText('历史完成').waitFor()
})

/** Handles the first request to an address with the given function. Later requests are sent normally. */
async function answerFirst(page: Page, address: string, answer: (route: Route) => Promise<void>) {
  let isFirst = true
  await page.route(address, (route) => {
    // The flag changes right after the handler is called, not when its answer is finished. A
    // second request that arrives while the first is held back therefore goes to the back end.
    const answers = isFirst ? answer(route) : route.continue()
    isFirst = false
    return answers
  })
}

// In the first case the held request ends with 401 while the clerk is filling in the form. In the
// second, it ends with the owner's record after the clerk has signed in.
test.each([
  ['while the next user signs in', 401],
  ['after the next user has signed in', 200],
])('ignores a response for the previous user if it arrives %s', async (_, status) => {
  const page = await openApp('about:blank', {
    stored: await loginStorageOf('owner'),
    expected: /status of 401/,
  })
  const ended = { status: 401, json: { code: 1, msg: '证书过期请重新登录' } }
  let answer = () => {}
  await answerFirst(page, '**/upms/user/info', async (route) => {
    const response = await route.fetch()
    // The reply is fetched with the owner's login and then waits here. Until this line runs,
    // answer does nothing; afterwards, calling it releases the reply.
    await new Promise<void>((done) => (answer = done))
    await route.fulfill(status === 200 ? { response } : ended)
  })
  // Ends the owner's session while the user request is still held: this request gets 401, and the
  // token can't be renewed either, so the app asks the user to sign in.
  await answerFirst(page, '**/mall/orderinfo/countAll?*', (route) => route.fulfill(ended))
  await page.route('**/auth/oauth/token?refresh_token=*', (route) => route.fulfill(ended))
  await page.goto(inject('app'))
  await page.getByRole('alertdialog').getByRole('button', { name: '去登录' }).click()

  const name = page.getByPlaceholder('请输入账号')
  await name.fill('clerk')
  await page.getByPlaceholder('请输入密码').fill('123456')
  if (status === 200) {
    await page.getByRole('checkbox').click()
    await page.getByRole('button', { name: '登 录' }).click()
    await waitForWorkbench(page)
  }
  // Starts listening before the release, since the response could otherwise be missed.
  const late = page.waitForResponse('**/upms/user/info')
  answer()
  await (await late).finished()
  // The checks below look for things that must not happen and would pass too early. The pause
  // gives the app time to handle the late response.
  await page.waitForTimeout(200)
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  if (status === 401) await expect(name).toHaveValue('clerk')
  else expect(JSON.parse((await readStorage(page)).CLOUD_USER_KEY!).username).toBe('clerk')
})

test('restores the stored login after a restart, also with an expired token', async () => {
  const login = await loginStorageOf('owner')
  const page = await openApp(inject('app'), { stored: login })
  await waitForWorkbench(page)

  const token = JSON.parse(login.CLOUD_USER_ACCESS_TOKEN!)
  // Here expires_in is a point in time in milliseconds, so the current time has already passed
  // when the app reads it after the reload. A different access token then proves the renewal.
  await reloadWithSessionStorage(page, {
    CLOUD_USER_ACCESS_TOKEN: JSON.stringify({ ...token, expires_in: Date.now() }),
  })
  await waitForWorkbench(page)
  expect((await readStorage(page)).CLOUD_ACCESS_TOKEN).not.toBe(token.access_token)
})

test('keeps the user signed in without a connection, even with an expired token', async () => {
  const login = await loginStorageOf('owner')
  const token = { ...JSON.parse(login.CLOUD_USER_ACCESS_TOKEN!), expires_in: 1 }
  const page = await openApp('about:blank', {
    stored: { ...login, CLOUD_USER_ACCESS_TOKEN: JSON.stringify(token) },
    expected: /ERR_INTERNET_DISCONNECTED/,
  })
  // Matches the paths of the back end, so the app's own files still load while its data requests
  // fail.
  const backEnds = /\/(auth|upms|mall)\//
  await page.route(backEnds, (route) => route.abort('internetdisconnected'))
  const refused = page.waitForEvent('requestfailed', (request) => request.url().endsWith('/upms/user/info'))
  await page.goto(inject('app'))
  await refused
  await page.getByRole('heading', { name: '我的待办' }).waitFor()
  // The app repeats the request by itself, so no dialog covers the page.
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  // No reload follows: the count and the new token must come from requests that the app repeats on
  // its own. The token may change later than the count, so it is polled.
  await page.unroute(backEnds)
  await expect(page.getByRole('button', { name: '待发货' })).toHaveText(/^\d/)
  await expect.poll(async () => (await readStorage(page)).CLOUD_ACCESS_TOKEN).not.toBe(token.access_token)
})

// One case invalidates the token by its time, the other by its value. Both replace the refresh
// token with 'used', so that the renewal fails too. langKey isn't part of the login and has to
// survive.
test.each([
  ['has expired', { expires_in: 1 }],
  ['is unknown to the back end', { access_token: 'forgotten' }],
])("opens the login page if the stored login %s and can't be renewed", async (_, fields) => {
  const login = await loginStorageOf('owner')
  const token = { ...JSON.parse(login.CLOUD_USER_ACCESS_TOKEN!), ...fields }
  const page = await openApp(inject('app'), {
    stored: {
      ...login,
      langKey: 'zh-cn',
      CLOUD_REFRESH_TOKEN: 'used',
      CLOUD_USER_ACCESS_TOKEN: JSON.stringify(token),
    },
    expected: /status of 4\d\d/,
  })
  await page.getByText('登录失败,请重新登录').waitFor()
  await waitForLoginPage(page)
  expect(await loginKeys(page)).toEqual([])
  expect((await readStorage(page)).langKey).toBe('zh-cn')
})

test('keeps the selected shop if the same user signs in again, but not for another user', async () => {
  const page = await openApp(inject('app'), {
    stored: await loginStorageOf('driver'),
    expected: /status of 4\d\d/,
  })
  const shop = (name: string) => topPage(page).getByRole('button', { name })
  async function signIn(username: string) {
    await page.getByPlaceholder('请输入账号').fill(username)
    await page.getByPlaceholder('请输入密码').fill('123456')
    await page.getByRole('checkbox').click()
    await page.getByRole('button', { name: '登 录' }).click()
  }
  await shop('城南鲜果').click()
  await shop('阿婆家常菜馆').click()
  await page.getByRole('heading', { name: '首页' }).waitFor()

  // Forces a new sign-in: the expired token makes the app ask for a new one, and that request is
  // refused once. The limit of one keeps this route from affecting later renewals.
  async function comeBack(username: string) {
    await page.route(/oauth\/token\?refresh_token=/, (route) => route.fulfill({ status: 401, json: {} }), {
      times: 1,
    })
    const token = JSON.parse(await page.evaluate(() => sessionStorage.CLOUD_USER_ACCESS_TOKEN))
    await reloadWithSessionStorage(page, {
      CLOUD_USER_ACCESS_TOKEN: JSON.stringify({ ...token, expires_in: 1 }),
    })
    await signIn(username)
  }
  await comeBack('driver')
  await shop('阿婆家常菜馆').waitFor()

  // Simulates that the user has lost access to the shop. Requests for the user's record then fail if they contain the shop's id.
  await page.route('**/mall/shopinfo/appList?*', async (route) => {
    const response = await route.fetch()
    // Ids of 16 or more digits can exceed the exact range of JavaScript numbers:
    // 1234567890123456789 would turn into 1234567890123456800. Quoting them before parsing keeps
    // every digit. Only the first shop is passed on, so the selected one is missing from the list.
    const [first] = JSON.parse((await response.text()).replace(/:(\d{16,})/g, ':"$1"')).data
    await route.fulfill({ response, json: { code: 0, data: [first] } })
  })
  await page.route('**/upms/user/info', (route) =>
    route.request().headers()['shop-id'] ? route.fulfill({ status: 403, json: {} }) : route.fallback(),
  )
  await comeBack('driver')
  await shop('城南鲜果').waitFor()
  // Removes the simulated loss of access, so that the admin gets the real list of shops.
  await page.unrouteAll()
  await comeBack('admin')
  await shop('城南鲜果').waitFor()
})
