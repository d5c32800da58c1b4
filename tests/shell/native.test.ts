/*
 * Checks what the app does on a phone: push notices, the permission for them, the storage of the
 * login and updates of the app itself. No phone is involved. `installPhoneBridge` runs in the page
 * before the app and simulates the native side, with replies in `answers`, a record of the calls
 * in `asked` and events through `tell`. Tests add their own replies in a further script. These
 * scripts run again on every load, so whatever has to outlast a reload is kept in the session
 * storage.
 */
import { createHash, generateKeyPairSync, sign } from 'node:crypto'
import { zipSync } from 'fflate'
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { installPhoneBridge } from '../bridge'
import type { PhoneWindow } from '../bridge'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

/**
 * The functions passed to `evaluate` run in the page and can't use variables of this file. Types
 * vanish before that, so this one can be used inside them.
 */
type Native = Window & PhoneWindow

test('opens the messages after a tap on a push notice', async () => {
  const page = await openApp('about:blank', {
    settings: { isShow: false },
    // Pending requests of the page can fail with this error when the user signs out.
    expected: /status of 401/,
  })
  const login = await loginStorageOf('depot')
  // The login is handed to the simulated phone here instead of being passed to `openApp` as stored
  // data.
  await page.addInitScript(installPhoneBridge, login)
  await page.addInitScript(() => {
    const native = window as unknown as Native
    // The service reports that it is stopped every time, however often the app resumes it.
    native.answers['PushService.isStopped'] = () => ({ stopped: true })
    // Kept in the session storage because the list of calls is lost when the app restarts after
    // signing out.
    native.answers['PushService.removeAlias'] = () => void (sessionStorage.left = 'yes')
    // Adds the alias to the list of calls, so that the test can also check for which user the app
    // registers.
    native.answers['PushService.setAlias'] = ({ alias }) => void native.asked.push(`alias ${alias as string}`)
  })
  await page.goto(inject('app'))
  // Waits for exactly this number of calls. If there are already more, it runs into the time
  // limit.
  const waitForCalls = (wish: string, times: number) =>
    page.waitForFunction(
      ([name, count]) => (window as unknown as Native).asked.filter((one) => one === name).length === count,
      [wish, times] as const,
    )
  const emitPushEvent = (event: string, data: object) =>
    page.evaluate(([name, all]) => (window as unknown as Native).tell('PushService', name, all), [
      event,
      data,
    ] as const)
  const alias = `alias ${JSON.parse(login.CLOUD_USER_KEY!).id}`

  // Without a connection, the push service refuses to register the user. The app must register the user again once the service is
  // connected.
  await waitForCalls(alias, 1)
  await waitForCalls('PushService.resume', 4)
  await emitPushEvent('alias', { code: 6002 })
  await emitPushEvent('connected', { id: '1a0018970a8d3f' })
  await emitPushEvent('connected', { id: '' })
  await waitForCalls(alias, 2)
  // Two events have reported a connection. The stored ID must be the one from the first.
  await expect.poll(() => page.evaluate(() => localStorage.register_id)).toBe('1a0018970a8d3f')

  // The characters "&", "#", "+" and "%" have a meaning in addresses and must still be shown
  // unchanged. The extras aren't valid JSON, which must not stop the app.
  const notice = { title: '退款 & 售后', content: '订单#1 +5%', extras: '{' }
  await emitPushEvent('notice', { ...notice, opened: false })
  const sound = 'https://sounds.example/order.mp3'
  await page.route(sound, (route) => route.fulfill({ body: '' }))
  // Starts before the event is sent, because the app may request the sound immediately.
  const heard = page.waitForRequest(sound)
  await emitPushEvent('notice', { ...notice, opened: true, extras: JSON.stringify({ mp3_url: sound }) })
  await heard
  await waitForCalls('Haptics.vibrate', 1)
  const { shown } = userActions(page)
  await expect(shown.getByRole('button', { name: notice.title })).toContainText(notice.content)
  // The notice may contain customer data, so its text must not appear in the browser's history.
  expect(page.url()).toMatch(/TUI-Conversation\/conversation\/conversation$/)
  // The tap leads to the list of work orders. After going back, the content of the notice must no
  // longer be shown.
  await shown.getByRole('button', { name: notice.title }).click()
  await expect(page).toHaveURL(/workorderList\?status=1$/)
  await page.goBack()
  await shown.getByRole('heading', { name: '用户消息' }).waitFor()
  await expect(shown).not.toContainText(notice.content)

  await page.evaluate(() => (location.hash = '#/adminPackage/pages/user/setting/index'))
  await page.getByRole('switch', { name: '消息通知' }).click()
  let isHeard = false
  // The route added last is used first, so this one replaces the route that returned the sound.
  await page.route(sound, () => void (isHeard = true))
  await emitPushEvent('notice', { title: '静音', opened: true, extras: JSON.stringify({ mp3_url: sound }) })
  // With notifications switched off, the notice is still listed. Waiting for it also gives the app
  // time to request the sound by mistake.
  await shown.getByRole('button', { name: '静音' }).waitFor()
  expect(isHeard).toBe(false)

  // After signing out, the user's notices must not appear on the locked phone.
  await page.evaluate(() => (location.hash = '#/pages/user/user'))
  // Signing out must also remove the user's alias from the push service, which sets the value that
  // the last line waits for.
  await shown.getByRole('button', { name: '退出登录' }).click()
  await userActions(page).answer('确定要退出登录吗')
  await page.getByPlaceholder('请输入账号').waitFor()
  // Waits until the app has stopped push notices. The app restarts after signing out, but the session storage keeps this value.
  await page.waitForFunction(() => sessionStorage.left === 'yes')
})

test('asks the user to turn on notifications only if Android no longer asks for the permission itself', async () => {
  const page = await openApp('about:blank')
  await page.addInitScript(installPhoneBridge, {})
  await page.addInitScript(() => {
    const { answers } = window as unknown as Native
    // Android would still ask by itself at first. The test later stores "denied", which also
    // applies after the reload.
    answers['Notices.checkPermissions'] = () => ({ notices: sessionStorage.notices ?? 'prompt' })
  })
  const waitForCall = (wish: string) =>
    page.waitForFunction((name) => (window as unknown as Native).asked.includes(name), wish)
  const question = page.getByText('您还没有打开通知权限，请前往设置中打开')

  // The version request shows that the start has got far enough. Without waiting for it, the
  // question could simply not be there yet.
  const isDone = page.waitForResponse('**/appVersion/latest?*')
  await page.goto(inject('app'))
  await waitForCall('Notices.requestPermissions')
  await isDone
  await expect(question).toHaveCount(0)

  await page.evaluate(() => (sessionStorage.notices = 'denied'))
  await page.reload()
  await userActions(page).answer('您还没有打开通知权限')
  // Once the permission is denied, the app can only send the user to the system settings.
  await waitForCall('NativeSettings.openAndroid')
})

test('stores the login and private data on an iPhone only in the keychain', async () => {
  // Personal data of a worker, which must be moved to the keychain just like the login.
  const worker = { worker_userInfo: '{"id":"1","id_card":"32050519900307888X"}' }
  const page = await openApp('about:blank', {
    stored: { ...(await loginStorageOf('owner')), ...worker },
    // Pending requests of the page can fail with this error when the user signs out.
    expected: /status of 401/,
  })
  await page.addInitScript(installPhoneBridge, {})
  await page.addInitScript(() => {
    const native = window as unknown as Native & { Capacitor: { PluginHeaders: object[] } }
    // Capacitor learns from these headers which methods a native plugin has. Without them, the app
    // couldn't call the simulated keychain.
    const methods = ['get', 'set'].map((name) => ({ name, rtype: 'promise' }))
    native.Capacitor.PluginHeaders.push({ name: 'LoginKeychain', methods })
    Object.assign(native.Capacitor, { getPlatform: () => 'ios' })
    // The keychain holds a single text with all entries as JSON. It lies in the session storage,
    // so it is still there after the reload.
    native.answers['LoginKeychain.get'] = () => ({ text: sessionStorage.keychain ?? '' })
    native.answers['LoginKeychain.set'] = ({ text }) => void (sessionStorage.keychain = text)
  })
  // Returns two lists of keys: first those in the local storage, then those in the keychain.
  const storedKeys = () =>
    page.evaluate(() =>
      [localStorage, JSON.parse(sessionStorage.keychain)].map((place) => Object.keys(place)),
    )
  const login = ['CLOUD_ACCESS_TOKEN', 'CLOUD_REFRESH_TOKEN', 'CLOUD_USER_ACCESS_TOKEN', 'CLOUD_USER_KEY']
  const secret = [...login, 'shopId', 'worker_userInfo']

  await page.goto(`${inject('app')}/#/pages/user/user`)
  await page.getByRole('button', { name: '退出登录' }).waitFor()
  const [open, safe] = await storedKeys()
  // Sorting puts capitals before small letters, which is the order of `secret`. The keychain must
  // contain these entries and no others.
  expect(safe!.sort()).toEqual(secret)
  expect(open).toContain('user_info')
  // Entries must be moved and not just copied, so none of them may remain in the local storage.
  expect(open!.filter((key) => secret.includes(key))).toEqual([])
  // Copies in the phone's preferences must be removed too.
  expect(await page.evaluate(() => (window as unknown as Native).asked)).toContain('Preferences.remove')

  // The button to sign out must be there again after the reload, so the login must have been kept.
  await page.reload()
  await page.getByRole('button', { name: '退出登录' }).click()
  await userActions(page).answer('确定要退出登录吗')
  await page.getByPlaceholder('请输入账号').waitFor()
  // After signing out, the shop is the only entry left in the keychain.
  expect((await storedKeys())[1]).toEqual(['shopId'])
})

/** Makes the back end return this release as the latest one. */
async function offerRelease(page: Page, release: object) {
  // The values in `release` replace the defaults, so a test only names what matters to it.
  const data = { version: '1054', forceUpdate: 0, ...release }
  await page.route('**/mallapi/appVersion/latest?*', (route) => route.fulfill({ json: { code: 0, data } }))
}

test('offers a new version in the browser and opens its link in another tab', async () => {
  const page = await openApp('about:blank')
  const link = 'https://store.example/app'
  await page.context().route(link, (route) => route.fulfill({ body: 'here' }))
  // The back end may send the flag as text and line breaks as a backslash with an "n". Both kinds
  // of line break must separate the lines, and the comparison below treats them as single spaces.
  await offerRelease(page, { downloadLink: link, forceUpdate: '1', updateContent: '更快了\\n更稳了\n更省电' })
  await page.goto(inject('app'))
  const popup = page.getByRole('dialog', { name: '发现新版本' })
  await expect(popup.getByText('更快了')).toHaveText('更快了 更稳了 更省电')
  // Waited for before the tap, so that the new tab can't be missed.
  const opened = page.waitForEvent('popup')
  await popup.getByRole('button', { name: '立即升级' }).click()
  await (await opened).waitForURL(link)
  await popup.waitFor({ state: 'detached' })
})

const link = 'https://updates.example/app.WGT'
const { privateKey, publicKey } = generateKeyPairSync('ed25519')
/**
 * In a JWK, `x` is the bare public key in base64url. The app's setting takes it in ordinary
 * base64.
 */
const updateKey = Buffer.from(publicKey.export({ format: 'jwk' }).x!, 'base64url').toString('base64')

/**
 * Opens the app on a simulated phone with a forced update to version 1054. If `version` isn't 1054, the update's signature is
 * invalid.
 */
async function openWithUpdate(version: number) {
  const page = await openApp('about:blank', { settings: { updateKey } })
  const build = zipSync({
    'index.html': Buffer.from('<p>1054</p>'),
    'assets/start.js': Buffer.from('start()'),
  })
  // The signature covers the version and the hash of the package. For 1053, the hash is right but
  // the line differs from the one for the offered version 1054, so the check fails.
  const line = `${version} ${createHash('sha256').update(build).digest('hex')}`
  // Ed25519 does its own hashing, so no algorithm is named.
  const signature = sign(null, Buffer.from(line), privateKey).toString('base64')
  // The package comes from another origin. With credentials, the browser accepts only the exact
  // origin here and no "*".
  const headers = {
    'access-control-allow-origin': new URL(inject('app')).origin,
    'access-control-allow-credentials': 'true',
  }
  await page.route(link, (route) => route.fulfill({ headers, body: Buffer.from(build) }))
  await page.route(`${link}.sig`, (route) => route.fulfill({ headers, body: signature }))
  await offerRelease(page, { downloadLink: link, forceUpdate: 1 })
  await page.addInitScript(installPhoneBridge, {})
  await page.addInitScript(() => {
    const { answers } = window as unknown as Native
    // Empty again after each reload, so the title then only lists files written since.
    const written: string[] = []
    answers['Filesystem.writeFile'] = ({ path, data }) => {
      written.push(`${path as string}: ${atob(data as string)}`)
      return { uri: '' }
    }
    // The address contains "%20". The app must decode it to a space before it uses it as a path.
    answers['Filesystem.stat'] = ({ path }) => ({ uri: `file:///data/my%20app/${path as string}` })
    answers['WebView.getServerBasePath'] = () => ({ path: sessionStorage.base ?? 'public' })
    // A phone would now load the app from this folder. Here the title records the path and the
    // written files, where the test can read them.
    answers['WebView.setServerBasePath'] = ({ path }) => {
      document.title = [path, ...written].join('; ')
    }
  })
  await page.goto(inject('app'))
  return page
}

test('refuses an update package that is signed for another version', async () => {
  const page = await openWithUpdate(1053)
  await page.getByText('升级包未通过安全校验，已停止升级').waitFor()
  // The signature must be checked before anything is written to the phone.
  expect(await page.evaluate(() => (window as unknown as Native).asked.join())).not.toContain('Filesystem')
  await page.getByRole('button', { name: '关闭' }).click()
  // The old version must remain usable after the message has been closed.
  await page.getByRole('button', { name: '登 录' }).click()
})

test("returns to the original app if an installed update package doesn't start", async () => {
  const page = await openWithUpdate(1054)
  const folder = '/data/my app/updates/a'
  const waitForTitle = (text = folder) => page.waitForFunction((title) => document.title === title, text)
  // Simulates the next start of the app. With "public" the original app runs, and with `folder`
  // the installed update.
  const start = async (base = 'public') => {
    await page.evaluate((path) => (sessionStorage.base = path), base)
    await page.reload()
  }
  // Both files must be written, including the one in a subfolder, before the app switches to the
  // new folder.
  await waitForTitle(`${folder}; updates/a/index.html: <p>1054</p>; updates/a/assets/start.js: start()`)

  const isAsked = page.waitForResponse('**/appVersion/latest?*')
  // The update itself runs here. It must reach the login page, where the button can be tapped
  // without a dialog in the way.
  await start(folder)
  await isAsked
  await page.getByRole('button', { name: '登 录' }).click()

  // The original app runs although an update is installed. It switches to the update again, and
  // the title shows only the folder because no file is written anew.
  await start()
  await waitForTitle()
  await start()
  await waitForTitle()
  // After two attempts that ended in the original app again, it stops switching and offers the
  // update to the user instead.
  await start()
  await page.getByRole('dialog', { name: '发现新版本' }).waitFor()
})
