/*
 * These browser tests check chats between the shop's staff, customers and groups: sending,
 * failing, unread counts and scrolling. The app runs in the page, while the other side of a talk
 * is played through the sandbox's web pages, mostly with the functions of `customerPhoneOf`. A
 * test typically opens a chat, lets one side write, and polls the other side until the text
 * arrives. Failures are caused by going offline, aborting requests or answering them with an error
 * code.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  expect,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
  topPage,
} from '../browser'

setUpTestBrowser()

const admin = '1854808000000000001'
const owner = '1854808000000000002'
const chatAddress = (conversationID: string) =>
  `${inject('app')}/#/timPackage/pages/TUI-Chat/chat?conversationID=${conversationID}`

/** Returns the id of the chat with a customer, and functions to write and read messages as this customer. */
async function customerPhoneOf(page: Page, name: string) {
  const path = '/sandbox/customer/chats'
  // The list is an HTML page, and the customer's id is taken from the link whose text ends with
  // "→" and the name. A link to `/123/C2C456` gives the id 123. An unknown name makes the
  // destructuring throw, which ends the test at once.
  const list = await (await page.request.get(`${inject('app')}${path}`)).text()
  const [, id] = new RegExp(`/(\\d+)/C2C\\d+">[^<]*→ ${name}<`).exec(list)!
  const address = `${inject('app')}${path}/${id}/C2C${owner}`
  return {
    conversationID: `C2C${id}`,
    // Posts the customer's form directly. The redirect that may follow isn't needed, so it isn't
    // followed.
    writes: (text: string, kind = '文字') =>
      page.request.post(address, { form: { text, kind }, maxRedirects: 0 }),
    reads: async () => (await page.request.get(address)).text(),
  }
}

/**
 * The button's name must match exactly, because "发送" is also a part of "发送失败，点此处理", the name of
 * the button at each failed message.
 */
const typeMessage = async (page: Page, text: string) => {
  await topPage(page).getByRole('textbox', { name: '消息' }).fill(text)
  await topPage(page).getByRole('button', { name: '发送', exact: true }).click()
}

test('exchanges chat messages with a customer, also after a lost connection', async () => {
  const page = await openApp(inject('app'), {
    stored: await loginStorageOf('owner'),
    expected: /ERR_INTERNET_DISCONNECTED|ERR_FAILED|ERR_NETWORK/,
  })
  const customer = await customerPhoneOf(page, '沈国强')
  await page.goto(chatAddress(customer.conversationID))
  const rows = topPage(page).getByRole('log').getByRole('listitem')
  await rows.first().waitFor()
  await customer.writes('在吗？')
  await expect(rows.last()).toContainText('在吗？')
  await typeMessage(page, '在的')
  // Sending continues after the click, so the customer's page is polled until the text is there.
  await expect.poll(customer.reads).toContain('在的')

  await page.context().setOffline(true)
  await typeMessage(page, '稍等一下')
  await typeMessage(page, '马上发货')
  const failed = topPage(page).getByRole('button', { name: '发送失败，点此处理' })
  await expect(failed).toHaveCount(2)
  await page.context().setOffline(false)

  // After a restart of the app, the unsent messages must still be there.
  await page.reload()
  await expect(failed).toHaveCount(2)
  await page.goto(`${inject('app')}/#/pages/message/conversation/conversation`)
  // The list of chats shows the newest unsent message, which is the second of the two.
  await topPage(page).getByRole('button', { name: '[发送失败] 马上发货' }).click()
  const pick = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await failed.first().click()
  await pick('重新发送')
  // One failed message must be left before the next step, because `failed.click()` throws an error
  // as long as the locator matches two buttons.
  await expect(failed).toHaveCount(1)
  await failed.click()
  await pick('删除')
  await expect(failed).toHaveCount(0)
  await expect(rows.last()).toContainText('稍等一下')
  // The deleted message must never have reached the customer, not even when the connection came
  // back.
  expect(await customer.reads()).not.toContain('马上发货')
})

test('loads only the videos of a chat that are visible', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner') })
  const customer = await customerPhoneOf(page, '沈国强')
  for (let count = 0; count < 10; count++) await customer.writes('', '视频')
  await page.goto(chatAddress(customer.conversationID))
  const videos = topPage(page).getByRole('button', { name: '播放视频' }).locator('video')
  // The chat opens at its end, so the last video is visible and has a source, while the first one
  // is still out of view.
  await expect(videos.last()).toHaveAttribute('src', /course/)
  await expect(videos).toHaveCount(10)
  await expect(videos.first()).not.toHaveAttribute('src')
  await videos.first().scrollIntoViewIfNeeded()
  await expect(videos.first()).toHaveAttribute('src', /course/)
  // Scrolling away must also remove the source again, so a long chat doesn't keep all its videos
  // loaded.
  await expect(videos.last()).not.toHaveAttribute('src')
})

test("lists a chat even if its first message couldn't be sent", async () => {
  const page = await openApp(chatAddress('C2C1854808000000000014'), {
    stored: await loginStorageOf('owner'),
    expected: /ERR_FAILED/,
  })
  await topPage(page).getByRole('heading', { name: '姚静怡' }).waitFor()
  // This pattern has no query, so it matches the request that sends a message but not one for
  // `messages?...`, which loads the history.
  await page.route('**/message/im/messages', (route) => route.abort())
  await typeMessage(page, '明天给您送到')
  await topPage(page).getByRole('button', { name: '发送失败，点此处理' }).waitFor()
  await page.goto(`${inject('app')}/#/pages/message/conversation/conversation`)
  await topPage(page).getByRole('button', { name: '[发送失败] 明天给您送到' }).click()
  await topPage(page).getByRole('heading', { name: '姚静怡' }).waitFor()
})

test("shows a customer's new message in the list of chats and counts it as unread", async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner') })
  const customer = await customerPhoneOf(page, '沈国强')
  await page.goto(`${inject('app')}/#/pages/message/conversation/conversation`)
  const first = topPage(page).getByRole('listitem').first()
  // Waits until the row shows its old last message. Only then is the badge's number a valid start
  // value: if it is 2, the new message must make it 3.
  await expect(first).toContainText('[服务评价]')
  const count = first.locator('.badge')
  // Reads `textContent`, because `innerText` would be empty for a row that isn't rendered yet.
  const before = Number(await count.textContent())
  await customer.writes('今天几点关门？')
  await expect(first).toContainText('今天几点关门？')
  await expect(count).toHaveText(String(before + 1))
})

test('shows a chat message only once if the response was lost', async () => {
  const page = await openApp(inject('app'), {
    stored: await loginStorageOf('owner'),
    expected: lostAnswerError,
  })
  const customer = await customerPhoneOf(page, '沈国强')
  await page.goto(chatAddress(customer.conversationID))
  await topPage(page).getByRole('listitem').first().waitFor()
  await loseNextAnswer(page, '**/message/im/messages')
  // The listener is registered before the message is typed, since the request may fail before the
  // next line of the test runs.
  const lost = page.waitForEvent('requestfailed')
  await typeMessage(page, '已经发货')
  await lost
  const sent = topPage(page).getByText('已经发货')
  await expect(sent).toHaveCount(1)
  await expect.poll(customer.reads).toContain('已经发货')
  await expect(topPage(page).getByRole('button', { name: /发送失败/ })).toHaveCount(0)
  await expect.poll(customer.reads).toContain('已经发货')
  await page.reload()
  await expect(sent).toHaveCount(1)
  // Splitting at the text gives two parts if the text occurs exactly once in the customer's chat.
  // A message stored twice would give three parts.
  expect((await customer.reads()).split('已经发货')).toHaveLength(2)
})

test('keeps a new chat message unread while another page covers the chat', async () => {
  const page = await openApp(
    `${inject('app')}/#/timPackage/pages/TUI-Conversation/conversation/conversation`,
    {
      stored: await loginStorageOf('owner'),
    },
  )
  const customer = await customerPhoneOf(page, '沈国强')
  const talk = topPage(page).getByRole('button', { name: '还有货吗？' })
  // The order card is sent first, because the button in the list of chats is found by the text of
  // the last message.
  await customer.writes('', '订单')
  await customer.writes('还有货吗？')
  await talk.click()
  await topPage(page).getByRole('log').getByRole('button', { name: '订单号' }).last().click()
  await expect(topPage(page)).toContainText('订单信息')
  await customer.writes('还有货吗？？')
  // Goes back over the order page and the chat in one step, so that the chat isn't shown again and
  // can't mark the message as read.
  await page.evaluate(() => history.go(-2))
  await topPage(page).getByRole('button', { name: '还有货吗？？' }).waitFor()
  await customer.writes('在吗？')
  // The number 2 stands for the message that came while the order page covered the chat and the
  // one sent after the return. If the covered chat had marked its message as read, the badge would
  // show 1.
  await topPage(page)
    .getByRole('button', { name: /^2 .*在吗？/ })
    .waitFor()
})

test('keeps the scroll position in a chat when messages are added above and below', async () => {
  const page = await openApp(chatAddress(`C2C${owner}`), { stored: await loginStorageOf('admin') })
  const scroller = topPage(page).locator('.thread-scroller')
  const rows = scroller.locator('.messages li')
  await expect(rows.last()).toBeInViewport()

  const count = await rows.count()
  // The scroll position is 0 at the end of the chat and negative above it. With a height of 600
  // and a content of 3000 pixels, `scrollTop` becomes -1200, and the top is at -2400. The handle
  // stays bound to the same row even when rows are added around it.
  const row = await scroller.evaluateHandle((element) => {
    // The distance from here to the oldest loaded message is two screens, so older messages are loaded.
    element.scrollTop = 3 * element.clientHeight - element.scrollHeight
    return [...element.querySelectorAll('.messages li')].at(-10)!
  })
  const place = () => row.evaluate((one) => one.getBoundingClientRect().top)
  const before = await place()
  await expect.poll(() => rows.count()).toBeGreaterThan(count)
  // The older rows are added above, but the observed row must not move by a single pixel.
  await expect.poll(place).toBe(before)

  // The two ids swap the usual roles: here the owner writes to the admin, whose chat is open in
  // the page.
  const colleague = `${inject('app')}/sandbox/customer/chats/${owner}/C2C${admin}`
  await page.request.post(colleague, { form: { text: '看到了吗？', kind: '文字' }, maxRedirects: 0 })
  const news = topPage(page).getByRole('button', { name: '有新消息' })
  await news.waitFor()
  // As the user has scrolled up, a new message must only show the button and not move the chat.
  await expect.poll(place).toBe(before)
  await news.click()
  await expect(rows.last()).toBeInViewport()
  await expect(rows.last()).toContainText('看到了吗？')
  await expect(news).toHaveCount(0)
})

test('sends the delivery rider a push notification about a new message in a group chat', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner') })
  await page.route('**/message/im/members?*', (route) =>
    route.fulfill({ json: { code: 0, data: [{ userID: '1' }, { userID: 'motor7' }] } }),
  )
  // The service refuses the message itself. The test still expects the push request, followed by
  // the mark of a failed message.
  await page.route('**/message/im/messages', (route) => route.fulfill({ json: { code: 1, msg: '群已禁言' } }))
  await page.goto(chatAddress('GROUPneighbourhood'))
  await topPage(page).getByRole('heading', { name: '城南邻里福利群' }).waitFor()
  const alert = page.waitForRequest('**/pushSimpleAlert')
  await typeMessage(page, '餐好了')
  // Of the two members, only `motor7` may be notified, not the user with the id "1".
  expect((await alert).postDataJSON()).toEqual({
    userIds: ['motor7'],
    alert: '餐好了',
    title: '沈国强',
    extras: { message: { conversationID: 'GROUPneighbourhood', name: '城南邻里福利群' } },
  })
  await topPage(page).getByRole('button', { name: '发送失败，点此处理' }).waitFor()
})
