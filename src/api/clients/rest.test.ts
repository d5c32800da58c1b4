import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { runBackHandler, dialogState } from '@/platform/dialogs'
import { isRouteAmongOpenPages, relaunch, topPage } from '@/platform/router'
import type { Page } from '@/platform/router'
import { startBackEnd } from '../../../tests/backend'
import { ReplyError } from '../reply'

vi.mock('@/platform/router', () => ({
  isRouteAmongOpenPages: vi.fn(),
  relaunch: vi.fn(),
  topPage: { value: undefined },
}))

const back = startBackEnd()

let restRequest: (typeof import('./rest'))['restRequest']
let dispatchRequest: (typeof import('./rest'))['dispatchRequest']
let guestRequest: (typeof import('./guest'))['guestRequest']
let serviceRequest: (typeof import('./service'))['serviceRequest']
let globalData: (typeof import('@/store/globalData'))['globalData']

beforeEach(async () => {
  back.answer = undefined
  back.isDown = false
  await back.signIn('owner')
  ;({ restRequest, dispatchRequest } = await import('./rest'))
  ;({ guestRequest } = await import('./guest'))
  ;({ serviceRequest } = await import('./service'))
  ;({ globalData } = await import('@/store/globalData'))
  back.seen.length = 0
  vi.clearAllMocks()
})
afterEach(() => {
  vi.useRealTimers()
  dialogState.modals.splice(0)
  expect(dialogState.loading).toEqual([])
})

const url = '/mall/orderinfo/page'
const expired = '证书过期请重新登录'
const reply = (status: number, msg = '') => Response.json({ code: 1, msg, data: null }, { status })
const asked = () => dialogState.modals.map(({ question }) => question.content)
const lines = () => back.seen.map(({ line }) => line)

/** Returns the result of a request: its data, its error message, or "unanswered" if there is no result within a second. */
const end = (call: Promise<unknown>) =>
  Promise.race([
    call.catch((failure: Error) => ({ failed: failure.message })),
    new Promise((late) => setTimeout(late, 1000, 'unanswered')),
  ])

test.each<[string, () => Response, string[], unknown]>([
  ['a refusal', () => reply(200, '库存不足'), [], { code: 1, msg: '库存不足', data: null }],
  ['an expired login', () => reply(401, expired), [expired], { failed: expired }],
  ['an expired login with status 200', () => reply(200, expired), [expired], { failed: expired }],
  ['a missing permission', () => reply(403, '没有权限'), [], { failed: '没有权限' }],
  ['an unknown URL', () => reply(404), ['加载失败，请联系管理员'], { failed: '' }],
  ['an outdated app', () => reply(426, '请升级'), ['请升级'], 'unanswered'],
  ['a crash of the back end', () => reply(500, '空指针'), [], { failed: '空指针' }],
  [
    "a Wi-Fi network's sign-in page",
    () => new Response('<html>'),
    ['加载失败，请联系管理员'],
    { failed: '' },
  ],
  ['an empty response', () => new Response('null'), ['加载失败，请联系管理员'], { failed: '' }],
  ['an error page of a proxy', () => new Response('<html>', { status: 502 }), [], { failed: '' }],
])('shows a dialog or returns an error after %s', async (_, answer, questions, value) => {
  back.answer = answer
  expect(await end(restRequest({ url }))).toEqual(value)
  expect(asked()).toEqual(questions)
})

test('shows no dialog if a request is not sent because no shop is selected', async () => {
  const shop = () => {
    throw new ReplyError('请先选择门店')
  }
  expect(await end(restRequest({ url, method: 'POST', shop }))).toEqual({ failed: '请先选择门店' })
  expect(asked()).toEqual([])
})

test('shows a message if the back end does not respond, and can send the request again', async () => {
  const save = () => end(restRequest({ url, method: 'post', data: { id: '1' } }))
  back.isDown = true
  expect(await save()).toEqual({ failed: 'request:fail' })
  back.isDown = false
  back.answer = () => new Promise<Response>(() => undefined)
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  for (const ask of [restRequest, dispatchRequest]) {
    const seen = back.seen.length
    const late = ask({ url }).catch((failure: Error) => failure.message)
    await vi.waitFor(() => expect(back.seen).toHaveLength(seen + 1))
    vi.advanceTimersByTime(30_000)
    expect(await late).toBe('request:fail timeout')
    expect(asked()).toEqual(['请求超时，请刷新重试或者检查网络连接'])
    dialogState.modals[0]!.answer(true)
  }
  vi.useRealTimers()

  back.answer = () => reply(200)
  expect(await save()).toMatchObject({ msg: '' })
  expect(back.seen.at(-1)).toMatchObject({ line: `POST ${url}`, body: '{"id":"1"}' })
})

test('shows only one dialog if several requests fail because the login has expired', async () => {
  const three = () => Promise.all([1, 2, 3].map(() => end(restRequest({ url }))))
  const expire = () => (back.answer = () => reply(401, expired))
  expire()
  await three()
  // While the dialog is still open, some requests get a response without a login error. The next request with an expired login
  // must not open a second dialog.
  back.answer = () => reply(200)
  await three()
  expire()
  await three()
  expect(asked()).toEqual([expired])
  runBackHandler()
  await end(restRequest({ url }))
  expect(asked()).toEqual([])
  expect(relaunch).toHaveBeenCalledExactlyOnceWith('pages/login/login')
})

test('shows no error dialog after the user has left the page', async () => {
  back.isDown = true
  const late = [restRequest({ url }), dispatchRequest({ url }), guestRequest({ url })].map(end)
  Object.assign(topPage, { value: {} as Page })
  await Promise.all(late)
  expect(asked()).toEqual([])
})

test('ignores the refusal of an old request after another user has signed in', async () => {
  const answers: ((answer: Response) => void)[] = []
  back.answer = () => new Promise<Response>((answer) => answers.push(answer))
  const late = end(restRequest({ url }))
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  back.answer = undefined
  await back.signIn('clerk')
  answers[0]!(reply(401, expired))
  expect(await late).toBe('unanswered')
  expect(asked()).toEqual([])
  // The request of the old login must not be repeated with the new login.
  expect(lines().filter((line) => line.endsWith(url))).toHaveLength(1)
})

test.each([401, 426])('shows no dialog on the login page after a response with status %d', async (status) => {
  vi.mocked(isRouteAmongOpenPages).mockReturnValueOnce(true)
  back.answer = () => reply(status, expired)
  expect(await end(restRequest({ url }))).toEqual({ failed: expired })
  expect(asked()).toEqual([])
  expect(relaunch).not.toHaveBeenCalled()
})

test('sends the login token, the tenant and the shop in the request headers', async () => {
  const { tenant_id } = back.settings as { tenant_id: string }
  const params = { current: 1, name: 'A&shopId=-1 100%', gone: undefined, none: null }
  await restRequest({ url, params, header: { 'shop-id': '' } })
  await restRequest({ url, params: '?current=2&size=20' })
  await end(restRequest({ url: '/mall/any', method: 'POST' }))
  await end(restRequest({ url: '/mall/any', method: 'POST', data: null }))
  expect(back.seen.splice(2).map(({ body }) => body)).toEqual(['{}', ''])
  const { line, headers } = back.seen[0]!
  expect(lines()).toEqual([
    `GET ${url}?current=1&name=A%26shopId%3D-1%20100%25&none=null`,
    `GET ${url}?current=2&size=20`,
  ])
  expect(line).not.toContain('undefined')
  expect(Object.fromEntries(headers)).toMatchObject({
    authorization: `Bearer ${globalData.access_token}`,
    'client-type': 'tenant-app',
    tenant_id,
    'tenant-id': tenant_id,
    'switch-tenant-id': tenant_id,
    'shop-id': '',
  })
  expect(back.seen[1]!.headers.get('shop-id')).toMatch(/^\d{19}$/)
})

const isRenewal = (line: string) => line.includes('grant_type=refresh_token')

test.each<[string, () => Promise<unknown>, () => Response]>([
  ['the REST back end', () => restRequest({ url, method: 'POST' }), () => reply(401, expired)],
  ['the REST back end with status 200', () => restRequest({ url }), () => reply(200, expired)],
  ['the dispatch service', () => dispatchRequest({ url: '/driver' }), () => reply(401)],
  ['the back end for bookings', () => serviceRequest('any'), () => reply(200, expired)],
])('renews the token once and repeats all requests if the token was rejected by %s', async (_, ask, no) => {
  const old = globalData.access_token!
  const names = (call: Request) => call.url.includes(old) || call.headers.get('authorization')?.endsWith(old)
  const good = { code: 0, data: null }
  back.answer = (call) => (isRenewal(call.url) ? undefined : names(call) ? no() : Response.json(good))
  expect(await Promise.all([ask(), ask(), ask()])).toEqual([good, good, good])
  expect(lines().filter(isRenewal)).toHaveLength(1)
  expect(lines()).toHaveLength(7)
  expect(asked()).toEqual([])
})

test.each<[string, () => Response | undefined, string, 'kept' | 'given up']>([
  ['is also rejected', () => undefined, expired, 'kept'],
  ['is refused', () => reply(401), expired, 'given up'],
  ['fails to load', () => reply(500), '请求超时，请刷新重试或者检查网络连接', 'kept'],
])('repeats a request at most once if the token has expired and the new token %s', async (...row) => {
  const [, renewal, question, outcome] = row
  back.answer = (call) => (isRenewal(call.url) ? renewal() : reply(401, expired))
  await end(restRequest({ url, method: 'POST' }))
  expect(lines().filter((line) => line.endsWith(url))).toHaveLength(renewal() ? 1 : 2)
  expect(asked()).toEqual([question])
  expect(back.storage.has('CLOUD_REFRESH_TOKEN')).toBe(outcome === 'kept')
})

test('shares one token renewal between all requests that need it', async () => {
  const old = globalData.access_token
  const expiry = (left: number) => (globalData.expires_in = Date.now() + left)

  expiry(-1)
  await Promise.all([1, 2, 3].map(() => restRequest({ url })))
  expect(lines().filter(isRenewal)).toHaveLength(1)
  expect(globalData.access_token).not.toBe(old)
  const tokens = () => back.seen.slice(-3).map(({ headers }) => headers.get('authorization'))
  expect(new Set(tokens())).toEqual(new Set([`Bearer ${globalData.access_token}`]))

  // A token that is valid for a few more seconds is renewed without delaying the request.
  const ending = globalData.access_token
  expiry(2000)
  back.seen.length = 0
  await restRequest({ url })
  expect(back.seen.find(({ line }) => !isRenewal(line))!.headers.get('authorization')).toBe(
    `Bearer ${ending}`,
  )
  await vi.waitFor(() => expect(globalData.access_token).not.toBe(ending))
})

test('shows only one dialog if the back end refuses to renew the token', async () => {
  globalData.expires_in = 1
  back.answer = () => reply(401, expired)
  await Promise.all([1, 2, 3].map(() => end(restRequest({ url }))))
  await end(restRequest({ url }))
  expect(lines().filter((line) => line.startsWith('POST /auth'))).toHaveLength(1)
  expect(asked()).toEqual([expired])
  expect(dialogState.toast).toBeUndefined()

  back.answer = undefined
  await back.signIn('owner')
  globalData.expires_in = 1
  const { removeUser } = await import('@/store/service')
  back.answer = () => void removeUser()
  await end(restRequest({ url }))
  expect(back.storage.get('CLOUD_ACCESS_TOKEN')).toBeUndefined()
})

test.each<[string, () => Response, 'kept' | 'given up']>([
  ['an outage', () => reply(500), 'kept'],
  ["a Wi-Fi network's sign-in page", () => new Response('<html>'), 'kept'],
  ['a firewall', () => new Response('<html>', { status: 403 }), 'kept'],
  ['a gateway', () => Response.json({ message: 'Forbidden' }, { status: 403 }), 'kept'],
  ['a disabled account', () => reply(403, '用户已被禁用'), 'given up'],
  ['a refusal', () => reply(401, `无效的令牌: ${back.storage.get('CLOUD_REFRESH_TOKEN')}`), 'given up'],
  ['a refusal with status 200', () => reply(200, '令牌已失效'), 'given up'],
])('keeps the old access token if the renewal fails because of %s', async (_, answer, outcome) => {
  const { access_token } = globalData
  const token = back.storage.get('CLOUD_REFRESH_TOKEN')!
  globalData.expires_in = 1
  back.answer = (call) => (call.url.includes('grant_type=refresh_token') ? answer() : undefined)
  expect(await restRequest({ url })).toMatchObject({ code: 0 })
  expect(globalData.access_token).toBe(access_token)
  expect(back.storage.get('CLOUD_REFRESH_TOKEN')).toBe(outcome === 'kept' ? token : undefined)
  expect(JSON.stringify(vi.mocked(console.info).mock.calls)).not.toContain(token)
})

test("sends the app's own credential when the user signs in", async () => {
  const { loginByPhone } = await import('../login')
  await loginByPhone('13800000002', '0000').catch(() => undefined)
  expect(Object.fromEntries(back.seen[0]!.headers)).toMatchObject({
    authorization: `Basic ${back.settings.clientCredential}`,
    auto_register: '1',
    istoken: 'false',
  })
  expect(dialogState.toast?.text).toBe('验证码错误或已过期')
  expect(back.storage.has('CLOUD_USER_KEY')).toBe(false)
})

test('opens the login page if the driver of a delivery is requested without a login', async () => {
  globalData.access_token = null
  expect(await end(dispatchRequest({ url: '/driver' }))).toEqual({ failed: '' })
  expect(await end(restRequest({ url }))).toBe('unanswered')
  expect(dialogState.toast?.text).toBe('身份验证信息已失效,请重新登录')
  await vi.waitFor(() => expect(relaunch).toHaveBeenCalledExactlyOnceWith('pages/login/login'))
  expect(lines()).toEqual([])
})
