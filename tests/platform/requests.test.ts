import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser('fixture')

async function signIn(page: Page) {
  await page.getByRole('heading', { name: 'index' }).waitFor()
  await page.evaluate(async () => {
    await window.api.sendCode({ phone: '13800000002', type: 1 })
    window.api.saveAccessToken(await window.api.loginByPhone('13800000002', '1234'))
  })
}

test('uploads pictures with and without a login', async () => {
  const page = await openApp(inject('fixture'), {
    stored: await loginStorageOf('owner'),
    expected: /ERR_INTERNET_DISCONNECTED|status of 401/,
  })
  await signIn(page)
  // The first upload fails with status 401, so the app has to renew the token.
  await page.route('**/upms/file/upload?*', (route) => route.fulfill({ status: 401 }), { times: 1 })
  const links = await page.evaluate(async () => {
    const { localFile, uploadImg, uploadWithoutLogin } = window.api
    const file = localFile(
      new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], '照片.svg', { type: 'image/svg+xml' }),
    )
    return Promise.all([uploadImg(file), uploadWithoutLogin(file)])
  })
  for (const link of links)
    expect((await page.request.get(link)).headers()['content-type']).toBe('image/svg+xml')

  await page.route('**/upload/open?*', (route) => route.fulfill({ json: { code: 1, msg: '图片过大' } }))
  void page.evaluate(() =>
    window.api.uploadWithoutLogin(window.api.localFile(new File(['a'], 'a.png'))).catch(() => undefined),
  )
  await page.getByText('上传失败：图片过大').waitFor()

  await page.context().setOffline(true)
  void page.evaluate(() =>
    window.api.uploadImg(window.api.localFile(new File(['a'], 'a.png'))).catch(() => undefined),
  )
  await page.getByText('上传失败：当前无网络').waitFor()
})

test('accepts a renewed token that arrives while the phone is asleep', async () => {
  const page = await openApp(inject('fixture'), {
    stored: await loginStorageOf('owner'),
    expected: /status of 401/,
  })
  await signIn(page)
  await page.clock.install()
  await page.route('**/upms/user/info', (route) => route.fulfill({ status: 401 }), { times: 1 })
  await page.route('**/oauth/token?refresh_token=*', async (route) => {
    const response = await route.fetch()
    await page.clock.fastForward('01:00:00')
    await route.fulfill({ response })
  })
  expect(await page.evaluate(() => window.api.getUserInfo())).toMatchObject({ code: 0 })
})

test('tells the user about a missing connection or an expired login', async () => {
  const page = await openApp(inject('fixture'), {
    stored: await loginStorageOf('owner'),
    expected: /ERR_INTERNET_DISCONNECTED|status of 401/,
  })
  await signIn(page)
  const ask = () => page.evaluate(() => void window.api.getUserInfo())
  const question = page.getByRole('alertdialog')

  await page.context().setOffline(true)
  await ask()
  await question.getByText('请求超时，请刷新重试或者检查网络连接').waitFor()
  await question.getByRole('button', { name: '确定' }).click()

  await page.context().setOffline(false)
  await page.evaluate(() => window.api.restRequest({ url: '/auth/token/logout', method: 'DELETE' }))
  await ask()
  await ask()
  await question.getByText('证书过期请重新登录').waitFor()
  await question.getByRole('button', { name: '取消' }).click()
  await page.getByRole('heading', { name: 'login' }).waitFor()
  await question.waitFor({ state: 'detached' })
})
