import { beforeEach, expect, test, vi } from 'vitest'
import { dialogState } from '@/platform/dialogs'
import { startBackEnd } from '../../tests/backend'

const system = vi.hoisted(() => ({ platform: 'web', isNativeApp: false }))
vi.mock('@/platform/system', () => system)

const observatory = { latitude: 31.1774276, longitude: 121.5272106 }
const onTheMap = { latitude: expect.closeTo(31.1753039, 6), longitude: expect.closeTo(121.5315419, 6) }
const fallback = { latitude: 23.13534, longitude: 113.27143, address: '北京市通州区北京市人民政府' }

const phone = {
  serviceIsOn: true,
  allowed: 'granted',
  /** How the user responds to the permission request. */
  says: 'granted',
  isAsking: false,
  place: observatory as typeof observatory | undefined,
  openedSettings: 0,
}
const start = { ...phone }

/** Positions that the phone reports, with the milliseconds until each report. By default, it only reports `phone.place`. */
let reports: { after: number; accuracy: number }[] = []

function watchPosition(done: (position: object) => void, fail: (error: object) => void) {
  if (!phone.place) setTimeout(fail, 0, { code: 1 })
  for (const { after, accuracy } of reports) setTimeout(done, after, { coords: { ...phone.place, accuracy } })
  return 1
}

/** Mocked plug-ins of the phone. */
const native: Record<string, () => unknown> = {
  checkPermissions() {
    if (!phone.serviceIsOn) throw new Error('Location services are not enabled.')
    return { coarseLocation: phone.allowed }
  },
  async requestPermissions() {
    // Android shows one permission request at a time and ignores the others.
    if (!phone.isAsking) {
      phone.isAsking = true
      await new Promise((answered) => setTimeout(answered))
      Object.assign(phone, { isAsking: false, allowed: phone.says })
    }
    return { coarseLocation: phone.allowed }
  },
  open: () => phone.openedSettings++,
  set: () => undefined,
}
const methods = Object.keys(native).map((name) => ({ name, rtype: 'promise' }))
vi.stubGlobal('Capacitor', {
  PluginHeaders: ['Geolocation', 'NativeSettings', 'Preferences'].map((name) => ({ name, methods })),
  nativePromise: async (_plugin: string, method: string) => native[method]!(),
})

const back = startBackEnd()
const stored = () => JSON.parse(back.storage.get('user_location') ?? 'null')

/** Simulates a browser or phone in the given state, and imports the tested module. */
function on(platform: 'web' | 'android' | 'ios', state: Partial<typeof phone> = {}) {
  Object.assign(system, { platform, isNativeApp: platform !== 'web' })
  Object.assign(phone, start, state)
  return import('./position')
}

/** Confirms or cancels the open dialog and returns its text. */
async function answer(yes: boolean) {
  const { question, answer } = await vi.waitUntil(() => dialogState.modals[0])
  answer(yes)
  return question.content
}

beforeEach(() => {
  reports = [{ after: 0, accuracy: 10 }]
  vi.stubGlobal('navigator', { geolocation: { watchPosition, clearWatch: () => undefined } })
  back.isDown = false
  back.storage.clear()
  dialogState.toast = undefined
})

test('returns the position with its address, or without an address if the map service is down', async () => {
  const { GetLocation, GetWorkLocation } = await on('web')
  const address = {
    ...{ province: '江苏省', city: '苏州市', district: '姑苏区' },
    ...{ street: '星湖街', streetNum: '328号创意产业园B2层', poiName: '' },
  }
  const own = await GetLocation()
  expect(own).toMatchObject(observatory)
  expect(await own.address).toEqual(address)
  const work = await GetWorkLocation()
  expect(work).toMatchObject(onTheMap)
  expect(await work.address).toEqual(address)
  const asked = back.seen.map(({ line }) => new URLSearchParams(line.split('?')[1]).get('location'))
  expect(asked).toEqual(Array(2).fill(`${work.latitude},${work.longitude}`))

  back.isDown = true
  expect(await (await GetLocation()).address).toBeUndefined()
})

test.each([
  ['the first exact one', [1500, 400, 20, 5], 2000, 20],
  ['the most exact one after three seconds', [1500, 400, 600], 3000, 400],
])('returns %s of several positions', async (_case, accuracies, time, accuracy) => {
  reports = accuracies.map((accuracy, second) => ({ after: second * 1000, accuracy }))
  const { GetWorkLocation } = await on('web')
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const found = vi.fn()
  const position = GetWorkLocation().then(found)
  await vi.advanceTimersByTimeAsync(time - 1)
  expect(found).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  vi.useRealTimers()
  await position
  expect(found).toHaveBeenCalledWith(expect.objectContaining({ ...onTheMap, accuracy }))
})

test('returns the stored position while it is new enough, and otherwise reads it again', async () => {
  const { getUserLocationInterval } = await on('web')
  const known = { latitude: 1, longitude: 2, address: 'here', timestamp: Date.now() - 59_000 }
  back.storage.set('user_location', JSON.stringify(known))
  expect(await getUserLocationInterval()).toEqual(known)

  back.isDown = true
  const renewed = await getUserLocationInterval({ isHighAccuracy: true }, -1)
  expect(renewed).toMatchObject({ ...observatory, address: 'here' })
  expect(renewed.timestamp).toBeGreaterThan(known.timestamp)
  expect(stored()).toEqual(renewed)

  phone.place = undefined
  expect(await getUserLocationInterval({}, 0)).toEqual({ ...fallback, timestamp: expect.any(Number) })
  expect(stored()).toMatchObject(fallback)
  expect(dialogState.toast?.text).toBe('访问位置被拒绝，为了你的体验建议开启定位权限')

  phone.place = observatory
  back.isDown = false
  expect(await getUserLocationInterval({}, 0)).toMatchObject({ address: { city: '苏州市' } })
})

const off = { serviceIsOn: false }
const notNow = { allowed: 'prompt', says: 'prompt-with-rationale' }
const never = { allowed: 'denied', says: 'denied' }

test.each([
  ['web', { place: undefined }, 'GetWorkLocation'],
  ['android', notNow, 'GetWorkLocation'],
  ['android', never, 'GetLocation'],
] as const)(
  'tells the user that access to the location was denied (platform %s, phone %o, function %s)',
  async (platform, state, name) => {
    const position = await on(platform, state)
    await expect(position[name]()).rejects.toThrow('auth deny')
    expect(dialogState.toast?.text).toBe('访问位置被拒绝')
    expect(dialogState.modals).toEqual([])
  },
)

test.each([
  ['android', off, 'GetWorkLocation', '打开GPS', '请打开手机定位服务权限后重新进入'],
  ['android', off, 'getUserLocationInterval', '打开GPS', '请打开手机定位服务权限后重新进入'],
  ['android', never, 'GetWorkLocation', 'auth deny', '获取定位失败，是否给应用授权打开定位'],
  ['ios', off, 'GetLocation', '打开GPS', '请打开定位服务功能'],
  ['ios', never, 'GetWorkLocation', '打开GPS', '请打开定位服务功能'],
] as const)(
  "opens the phone's settings if they prevent reading the position (platform %s, phone %o, function %s)",
  async (platform, state, name, reason, question) => {
    const position = await on(platform, state)
    const failure = expect(position[name]()).rejects.toThrow(reason)
    expect(await answer(true)).toBe(question)
    await failure
    await vi.waitUntil(() => phone.openedSettings)
    expect(dialogState.toast).toBeUndefined()
    expect(stored()).toBeNull()
  },
)

test.each([true, false])(
  'uses a fallback position while the location service of an iPhone is off (user opens the settings: %s)',
  async (yes) => {
    const { getUserLocationInterval } = await on('ios', off)
    const position = getUserLocationInterval()
    expect(await answer(yes)).toBe('为了提供更好的功能应用体验，请打开定位服务功能')
    expect(await position).toMatchObject(fallback)
    expect(stored()).toMatchObject(fallback)
    await vi.dynamicImportSettled()
    expect(phone.openedSettings).toBe(Number(yes))
  },
)

test('asks for the location permission only once if two positions are requested at the same time', async () => {
  const { GetWorkLocation, getUserLocationInterval } = await on('android', { allowed: 'prompt' })
  const both = () => Promise.allSettled([GetWorkLocation(), getUserLocationInterval({}, 0)])
  expect(await both()).toMatchObject([{ value: onTheMap }, { value: observatory }])

  phone.serviceIsOn = false
  const positions = both()
  await answer(true)
  await positions
  await vi.dynamicImportSettled()
  expect([dialogState.modals.length, phone.openedSettings]).toEqual([0, 1])
})
