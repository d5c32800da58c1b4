import { beforeEach, expect, test, vi } from 'vitest'
import { dialogState } from '@/platform/dialogs'
import { currentRoute } from '@/platform/router'
import { startBackEnd } from '../../../tests/backend'

vi.mock('@/platform/router', async (original) => ({
  ...(await original<typeof import('@/platform/router')>()),
  currentRoute: vi.fn(() => 'pages/home/index'),
}))
vi.spyOn(console, 'warn').mockImplementation(() => undefined)

const back = startBackEnd()

beforeEach(async () => {
  back.answer = undefined
  await back.signIn('owner')
  back.seen.length = 0
})

const odd = () => ({
  name: '提现 100% &+#',
  ids: ['3', '1'],
  params: { shopId: '1' },
  price: 0.5,
  none: null,
  gone: undefined,
  image: 'a.png',
  sign: 'of an earlier call',
})

const load = async () => ({
  ...(await import('./service')),
  ...(await import('./packages')),
  ...(await import('./signed')),
  ...(await import('./delivery')),
})

test('signs requests so that every back end accepts them, whatever the fields contain', async () => {
  const roads = await load()
  const calls: Record<string, () => Promise<unknown>> = {
    'GET /work/router/rest': () => roads.serviceRequest('a.b', { ...odd(), params: undefined }),
    'POST /php/router/admin': () => roads.serviceRequest('a.b', odd(), { httpMethod: 'POST', admin: true }),
    'GET /php/router/rest': () => roads.communityRequest('a.b', { ...odd(), params: undefined }),
    'POST /php/router/rest': () =>
      roads.communityRequest('a.b', odd(), { httpMethod: 'POST', isGetIdAuto: true }),
    'POST /php/router/service': () => roads.courseRequest('a.b', odd(), { httpMethod: 'POST' }),
    'GET /php/router/rest ': () => roads.scriptRequest('a.b', odd()),
    'POST /work/router/rest': () =>
      roads.workOrderRequest('OrderMatching.a', odd(), { httpMethod: 'POST', route: '/php/router/admin' }),
    'POST /php/router/rest ': () => roads.bookingRequest('a.b', odd(), { httpMethod: 'POST' }),
  }
  for (const [line, call] of Object.entries(calls)) {
    const reply = await call().catch((failure: { answer: unknown }) => failure.answer)
    expect(reply, line).toMatchObject({
      code: 1,
      message: expect.stringMatching(/^(a\.b|OrderMatching\.a) 不存在$/),
    })
    expect(back.seen.at(-1)!.line.split('?')[0]).toBe(line.trim())
  }
  expect(await roads.deliveryRequest('WagonPlan.a', { ...odd(), mast_id: '1' })).toMatchObject({
    message: 'WagonPlan.a 不存在',
  })
  expect(dialogState.loading).toEqual([])
})

test('sends the id of the user or of the linked consumer account, depending on the back end', async () => {
  const roads = await load()
  const { getUser, removeUser } = await import('@/store/service')
  const { consumerAccount } = await import('@/store/records')
  const { id } = getUser()!
  const named = async (call: Promise<unknown>) => {
    await call
    return new URLSearchParams(back.seen.at(-1)!.line.split('?')[1]).get('user_id')
  }
  const other = { user_id: '7' }
  expect(await named(roads.scriptRequest('a.b'))).toBe(id)
  expect(await named(roads.scriptRequest('a.b', other))).toBe('7')
  expect(await named(roads.scriptRequest('a.b', other, { keepUser: false }))).toBeNull()
  expect(await named(roads.workOrderRequest('a.b'))).toBe(consumerAccount().id)
  expect(await named(roads.workOrderRequest('a.b', other))).toBe('7')
  expect(await named(roads.bookingRequest('a.b', other))).toBe(consumerAccount().id)

  vi.mocked(currentRoute).mockReturnValueOnce('adminPackage/pages/appointmentList/index')
  expect(await named(roads.scriptRequest('a.b'))).toBeNull()

  // Workers can apply for a job without an account, so the request must also work without a login.
  removeUser()
  expect(await roads.scriptRequest('a.b')).toMatchObject({ message: 'a.b 不存在' })
})

test('returns the refusal of a course request to the caller, but throws if the error code is unknown', async () => {
  const { courseRequest, communityRequest } = await load()
  const answer = (code: number | string) => (back.answer = () => Response.json({ code, message: '已约满' }))
  answer(-1)
  expect(await courseRequest('a.b')).toMatchObject({ message: '已约满' })
  answer('1')
  await expect(courseRequest('a.b')).rejects.toThrow('已约满')
  expect(await communityRequest('a.b')).toMatchObject({ code: 1 })
  expect(dialogState.modals).toEqual([])
})

test('shows no dialog if a background request fails', async () => {
  const { workOrderRequest } = await load()
  const { runWithoutErrorMessages } = await import('../requestContext')
  back.isDown = true
  const read = () => workOrderRequest('a.b')
  await expect(runWithoutErrorMessages(read)).rejects.toThrow('request:fail')
  expect(dialogState.modals).toEqual([])
  await expect(read()).rejects.toThrow('request:fail')
  expect(dialogState.modals.splice(0)).toHaveLength(1)
  back.isDown = false
})

test('renews an expired login token before sending a request', async () => {
  const roads = await load()
  const { globalData } = await import('@/store/globalData')
  globalData.expires_in = 1
  await roads.serviceRequest('a.b')
  expect(back.seen.at(-1)!.line).toContain(`user_token=${globalData.access_token}`)

  back.storage.delete('token')
  back.answer = () => Response.json({ code: 1, msg: '请稍后再试', data: null })
  await expect(roads.deliveryRequest('WagonPlan.a')).rejects.toThrow('请稍后再试')
  back.answer = undefined
  expect(await roads.deliveryRequest('WagonPlan.a')).toMatchObject({ message: 'WagonPlan.a 不存在' })
})

test('renews an invalid login ticket only once if several delivery requests are refused because of it', async () => {
  const { deliveryRequest } = await load()
  const { getUser } = await import('@/store/service')
  const ticket = { userInfo: { userID: getUser()!.id, userSig: 'old' } }
  /** Makes the back end refuse every request whose body contains `what`. Each refusal takes longer than the previous refusal. */
  const refuse = (what: string) => {
    let pause = 0
    back.storage.set('token', JSON.stringify(ticket))
    back.seen.length = 0
    back.answer = () =>
      back.seen.at(-1)!.body.includes(what)
        ? new Promise((answer) =>
            setTimeout(() => answer(Response.json({ code: 1, msg: '票据无效' })), (pause += 200)),
          )
        : undefined
  }
  const calls = () => back.seen.map(({ line }) => line.split(' ')[1])
  const [delivery, renewal] = ['/ship/router/rest', '/message/tim/userSig']

  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 2 * 3_600_000)
  refuse('user_token=old')
  const ask = () => deliveryRequest('WagonPlan.a')
  const done = { message: 'WagonPlan.a 不存在' }
  expect(await Promise.all([ask(), ask()])).toMatchObject([done, done])
  expect(calls()).toEqual([delivery, delivery, renewal, delivery, delivery])

  refuse('user_token=')
  expect(await ask()).toMatchObject({ msg: '票据无效' })
  expect(calls()).toEqual([delivery])
  vi.mocked(Date.now).mockRestore()
  back.answer = undefined
})

test('keeps the user signed in to the app if the login at the legacy back end has ended', async () => {
  const { legacyRequest, legacyUrlTable } = await import('./legacy')
  back.storage.set('userData', '{"user_token_list":{"x-old":"1"}}')
  back.answer = () => Response.json({ resulet: '{"status":"-10086","msg":"请登录"}' })
  expect(await legacyRequest(legacyUrlTable.my_coin, { page: 1 })).toEqual({ status: -10086, msg: '请登录' })
  expect(back.seen.at(-1)!.headers.get('x-old')).toBe('1')
  expect(back.storage.has('userData')).toBe(false)
  expect(back.storage.get('CLOUD_ACCESS_TOKEN')).toMatch(/./)
})

test('treats a wallet response with an empty error message as success', async () => {
  const { distributionRequest, walletRequest } = await import('./distribution')
  expect(await distributionRequest('/dis/admin/rule/rules')).toMatchObject({
    code: 0,
    data: expect.any(Array),
  })
  back.answer = () => Response.json({ message: '余额不足', msg: '', data: 5 })
  expect(await walletRequest('/dis/setting/site/level')).toBe(5)
  await expect(walletRequest('/das/me/yue/summary')).rejects.toThrow('余额不足')
  expect(dialogState.toast?.text).toBe('余额不足')
  back.isDown = true
  await expect(walletRequest('/das/me/yue/summary')).rejects.toThrow('request:fail')
  back.isDown = false
  expect(dialogState.toast?.text).toBe('未知错误')
})

test('subtracts a print from the quota of the given shop, even if the user belongs to another shop', async () => {
  const { cancelPrintTime, getPrintInfo, verificationCode } = await import('../prints')
  const { shopId: other = '' } = await back.signIn('salon')
  const { shopId: own = '' } = await back.signIn('admin')
  const left = async (store_id: string) => (await getPrintInfo({ store_id })).data.data.available_times
  const before = [await left(own), await left(other)]
  await cancelPrintTime({ store_id: other })
  expect([await left(own), await left(other)]).toEqual([before[0], before[1]! - 1])
  const code = { code: 'ZK-1', store_id: other }
  expect(await verificationCode(code)).toMatchObject({ status: 0 })
  expect(back.seen.at(-1)!.body).toContain(`"store_id":"${other}"`)
  expect(await verificationCode(code)).toMatchObject({
    status: -1,
    message: expect.stringMatching(/./),
  })
})
