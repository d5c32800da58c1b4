/*
 * Drives the app in a browser through articles, videos, notices, embedded web pages and
 * agreements, and checks what the user sees and what is sent. Tests get a page from openApp, often
 * with a stored login, then replace chosen back-end replies with routes. refuseFirstRequests and
 * jsonReply serve the cases in which a request is turned down and repeated. Routes and listeners
 * must be in place before the action that triggers the request, so some tests start at about:blank
 * and load the app later.
 */
import type { Page, Route } from 'playwright-core'
import { inject, test } from 'vitest'
import { installPhoneBridge } from '../bridge'
import type { PhoneWindow } from '../bridge'
import { expect, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const pageAddress = (target: string) => `${inject('app')}/#/${target}`
const articles = 'adminPackage/pages/article/article-list/index'
const article = 'adminPackage/pages/article/article-info/index'
const host = 'pages/public/webview/webview'

/**
 * A refusal differs from a success in the body alone: code 0 means success, any other code comes
 * with a message, and the HTTP status stays 200 in both cases.
 */
const jsonReply = (data: unknown, code = 0, msg = '') => ({ json: { code, msg, data } })

/** Refuses the first requests to an address and returns the payloads of all requests. */
async function refuseFirstRequests(page: Page, address: string, method: string, times: number) {
  const sent: string[] = []
  await page.route(address, (route: Route) => {
    if (route.request().method() !== method) return route.fallback()
    // GET requests have no body, so their address is recorded instead. The entry is added before
    // the count is compared: with times = 1, the first request makes the length 1 and is refused,
    // the second makes it 2 and passes.
    sent.push(route.request().postData() ?? route.request().url())
    return sent.length > times ? route.fallback() : route.fulfill(jsonReply(null, 1, '内容含有敏感词'))
  })
  // The array keeps growing after this return, so callers should read it once the requests they
  // expect have been made.
  return sent
}

test('keeps the text and the recipient of a reply to a comment if sending fails', async () => {
  const page = await openApp(pageAddress(articles), {
    stored: await loginStorageOf('owner'),
    settings: { isShow: false },
  })
  await page
    .getByRole('button', { name: /新店开张第一周/ })
    .last()
    .click()
  const sent = await refuseFirstRequests(page, '**/mall/articleinfo/comment', 'POST', 1)

  const field = page.getByLabel('评论')
  const first = page.locator('.comment').first()
  // Sending without text must stop at the form. A request from this click would be recorded in
  // sent and break the length check below.
  await page.getByRole('button', { name: '发布' }).click()
  await page.getByText('评论不能为空').waitFor()
  await first.getByRole('button', { name: '回复', exact: true }).click()
  const name = await first.getByRole('heading').innerText()
  await expect(field).toHaveAttribute('placeholder', `回复  ${name}`)
  await field.fill('周三下午也一样吗？')
  await field.press('Enter')
  await page.getByText('内容含有敏感词').waitFor()
  await expect(field).toHaveValue('周三下午也一样吗？')

  // Both clicks together may cause one request: the refused attempt plus this one gives the two
  // entries expected below. Equal payloads show that the failure changed neither the text nor the
  // recipient.
  await page.getByRole('button', { name: '发布' }).dblclick()
  await first.getByRole('button', { name: '共6条回复' }).click()
  await first.getByText('周三下午也一样吗？').waitFor()
  expect(sent).toHaveLength(2)
  expect(sent[1]).toBe(sent[0])
  expect(JSON.parse(sent[1]!)).toMatchObject({ isParent: 0, parentId: expect.stringMatching(/^\d+$/) })
  await expect(field).toHaveValue('')
  await expect(field).toHaveAttribute('placeholder', `回复  ${name}`)

  // The recipient outlives a successful reply and is dropped when the user taps beside the input.
  await field.click()
  await page.locator('.scrim').click({ position: { x: 9, y: 300 } })
  await expect(field).toHaveAttribute('placeholder', '添加评论')
})

test("updates a video's likes only if the back end accepts the request", async () => {
  const page = await openApp(pageAddress('adminPackage/pages/study/studyCenter'), {
    stored: await loginStorageOf('clerk'),
  })
  await page.getByRole('button', { name: /水果店老板的一天/ }).click()
  const likes = page.locator('.about-video .counts')
  // The text holds at least two numbers, and the second is the count of likes. With "120" and "8"
  // in it, index 1 picks 8 and the test later waits for 9.
  const before = await likes.innerText()
  await refuseFirstRequests(page, '**/mall/videoLikes/likes?**', 'GET', 1)
  const like = page.getByRole('button', { name: '点赞' })
  await like.click()
  await page.getByText('内容含有敏感词').waitFor()
  await expect(likes).toHaveText(before, { useInnerText: true })
  await like.click()
  await expect(likes.getByText(String(Number(before.match(/\d+/g)![1]) + 1))).toBeVisible()
  await page.getByRole('button', { name: '点赞', pressed: true }).waitFor()

  await refuseFirstRequests(page, '**/mall/videoRemark', 'POST', 1)
  const field = page.getByLabel('评论')
  await field.fill('凌晨四点真不容易')
  await page.getByRole('button', { name: '发布' }).click()
  await page.getByText('内容含有敏感词').waitFor()
  // An absence check passes at once if nothing is there yet, so it has to follow the wait for the
  // refusal message.
  await expect(page.getByText('发表成功')).toHaveCount(0)
  await page.getByRole('button', { name: '发布' }).click()
  await page.getByText('发表成功').waitFor()
  await page.locator('.comment').first().getByText('凌晨四点真不容易').waitFor()
  await expect(field).toHaveValue('')
})

test('runs no scripts from the text of a notice', async () => {
  const page = await openApp('about:blank', {
    stored: await loginStorageOf('owner'),
    settings: { isShow: false },
    expected: /inline event handler/,
  })
  // Collects requests from before the app loads, so the check for article requests below covers
  // the start of the page too.
  const asked: string[] = []
  page.on('request', (request) => asked.push(request.url()))
  // The image, the script element, the iframe and the link would each set window.taken in their
  // own way if they ran. The last element tries to lie over the top 40 pixels of the app with a
  // fixed position.
  const content = `<hr><p>照常发货</p><img src="data:," onerror="window.taken = 1"><script>window.taken = 1</script>
    <iframe srcdoc="<script>parent.taken = 1</script>"></iframe><a href="javascript:window.taken = 1">详情</a>
    <div style="position: fixed !important; inset: 0 0 auto; height: 40px; z-index: 9999">假的登录</div>`
  await page.route('**/mall/noticeInfo/7', (route) =>
    route.fulfill(jsonReply({ title: '春节安排', content })),
  )
  await page.goto(pageAddress(`${article}?noticeId=7`))
  await page.getByRole('heading', { name: '春节安排' }).waitFor()
  await page.getByText('详情', { exact: true }).click()
  await page.getByText('照常发货').click()
  expect(await page.evaluate(() => 'taken' in window)).toBe(false)
  await expect(page.getByRole('button', { name: /点赞|发布/ })).toHaveCount(0)
  expect(asked.filter((url) => url.includes('articleinfo'))).toEqual([])
  // Playwright clicks a button only when it receives the pointer, so this step times out if the
  // box from the notice covers it.
  await page.getByRole('button', { name: '首页' }).click()
})

test.each([
  ['type=protocolUrl&title=登录', '浏览', /agreement\.html$/],
  ['type=sign&title=登录', '浏览', 'sign.example'],
  ['type=webLine&title=登录&url=https%3A%2F%2Fapp%40guide.example%2F%3Fa%3D1', '浏览', 'guide.example'],
  ['type=webLine&url=javascript:alert(1)', '浏览', undefined],
  ['type=securityKey', '浏览', undefined],
])(
  'embeds only trusted web pages in the app: link parameters %s, page title "%s"',
  async (query, title, shown) => {
    const page = await openApp(pageAddress(`${host}?${query}`), {
      stored: { ...(await loginStorageOf('owner')), signUrl: 'https://sign.example/contract' },
    })
    await page.getByRole('heading', { name: title }).waitFor()
    const frame = page.locator('iframe')
    if (shown instanceof RegExp) return expect(frame).toHaveAttribute('src', shown)
    await expect(frame).toHaveCount(0)
    if (!shown) return expect(page.locator('.page')).toBeEmpty()

    // The popup is a page of its own, so the route belongs to the context; a route on this page
    // would not apply to it.
    await page.context().route(`https://${shown}/**`, (route) => route.fulfill({ body: '' }))
    await expect(page.getByText(shown, { exact: true })).toBeVisible()
    const outside = page.waitForEvent('popup')
    await page.getByRole('button', { name: '在浏览器中打开' }).click()
    await outside
  },
)

test("prevents an embedded web page from reading the app's data", async () => {
  const page = await openApp(pageAddress('pages/login/login'))
  // Reading parent.localStorage throws if the frame has a different origin, and then taken is not
  // set. The link loads the document a second time, so the script also runs after a navigation
  // within the frame.
  const body = '<a href="?2">2</a><script>try { parent.taken = parent.localStorage } catch {}</script>'
  await page.route('**/sandbox/pages/**', (route) => route.fulfill({ contentType: 'text/html', body }))
  await page.getByRole('button', { name: '《用户协议》' }).click()
  await page.frameLocator('iframe').getByText('2').click()
  // Index 0 is the main frame. The navigation in the iframe also adds a history entry, yet the
  // back button must lead to the login page.
  await page.frames()[1]!.waitForURL('**?2')
  expect(await page.evaluate(() => 'taken' in window)).toBe(false)
  await page.getByRole('button', { name: '返回' }).click()
  await page.waitForURL('**/#/pages/login/login')
})

test("opens web pages on an iPhone in a separate browser, so that they can't use the app's plug-ins", async () => {
  const page = await openApp('about:blank')
  await page.addInitScript(installPhoneBridge, {})
  // Extends the Capacitor object as soon as it runs, so the bridge has to be installed first.
  await page.addInitScript(() => {
    const { Capacitor } = window as unknown as { Capacitor: { PluginHeaders: object[] } }
    Capacitor.PluginHeaders.push({ name: 'Browser', methods: [{ name: 'open', rtype: 'promise' }] })
    Object.assign(Capacitor, { getPlatform: () => 'ios' })
  })
  await page.goto(inject('app'))
  await page.getByRole('button', { name: '《用户协议》' }).click()
  await page.waitForFunction(() => (window as unknown as PhoneWindow).asked.includes('Browser.open'))
  await expect(page.locator('iframe')).toHaveCount(0)
  await page.waitForURL('**/#/pages/login/login')
})

test('shows a message and closes the page if the tenant has no text for an agreement', async () => {
  const page = await openApp(pageAddress('pages/login/login'), { settings: { protocolUrl: '' } })
  // A successful reply without data stands for an agreement that has no text.
  await page.route('**/getByType/7/**', (route) => route.fulfill(jsonReply(null)))
  await page.getByRole('button', { name: '《用户协议》' }).click()
  await page.getByText('用户协议 未配置，请联系管理员！').waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  await page.waitForURL('**/#/pages/login/login')
})
