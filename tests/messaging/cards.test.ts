/*
 * These browser tests check how a chat displays cards and other messages, and which page a tap on
 * a card opens. `openChat` answers the app's request for messages with a list built by the test,
 * so any payload can be tried, including broken ones. It returns the usual user actions plus
 * `opens`, which taps a card by its name. The tests then compare the page's address, or the text
 * and the layout of the chat.
 */
import { inject, test } from 'vitest'
import { defaultSettings } from '../../sandbox/settings.ts'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

type Sent = [type: string, payload: object, isMine?: boolean]

/**
 * A string is passed on unchanged, which allows broken JSON such as `{"orderId":`. Other values
 * are serialized first.
 */
const customMessage = (data: string, extension: unknown): Sent => [
  'custom',
  { data, description: '', extension: typeof extension === 'string' ? extension : JSON.stringify(extension) },
]

/** Opens a chat that contains these messages. */
async function openChat(sent: readonly Sent[], start: StartOptions = {}) {
  const address = `${inject('app')}/#/timPackage/pages/TUI-Chat/chat?conversationID=C2C7`
  const page = await openApp('about:blank', { ...start, stored: await loginStorageOf('owner') })
  // The position in the list serves as ID and as offset of the time, so the messages have distinct
  // IDs and ascending times: the third one gets ID "2" and time 1766600002.
  const messages = sent.map(([type, payload, isMine = false], at) => ({
    ...{ ID: `${at}`, conversationID: 'C2C7', from: '7', time: 1766600000 + at },
    ...{ type, payload, isMine },
  }))
  // The route must be in place before the chat is opened, or the app would load the messages of
  // the server instead.
  await page.route('**/message/im/messages?*', (route) =>
    route.fulfill({ json: { code: 0, msg: null, data: { messages, next: null } } }),
  )
  await page.goto(address)
  const actions = userActions(page)
  return { ...actions, opens: (name: string | RegExp) => actions.shown.getByRole('button', { name }).click() }
}

const orderLine = (title: string, spec = '') => ({ title, spec, price: 39.9, quantity: 2 })
const order = 'adminPackage/pages/mall/order/detail'

test('opens the order or goods page when the user taps a card in a chat', async () => {
  const { page, opens, expectToast, back } = await openChat([
    customMessage('order', {
      orderNo: '8812',
      orderId: '1595388000000000016',
      goods: [orderLine('苹果', '5kg')],
    }),
    customMessage('order', { orderNo: '0177', goods: [orderLine('牛奶')] }),
    customMessage('goods', { title: '面包', price: 12, goods_id: '1889954000000000001' }),
  ])
  // This order has no `orderId`, so the tap only shows a message and the chat stays open. That's
  // why no `back` is needed before the next tap.
  await opens(/牛奶/)
  await expectToast('订单不存在')
  await opens(/5kg/)
  // The id has 19 digits, more than a JavaScript number can hold exactly. The pattern ends with
  // `$`, so a rounded id would fail the test.
  await expect(page).toHaveURL(new RegExp(`${order}\\?id=1595388000000000016$`))
  await back()
  await opens(/面包/)
  await expect(page).toHaveURL(/mall\/goodsspu\/detail\?id=1889954000000000001$/)
})

test('opens rental orders from a chat, but no goods, if the app belongs to a vehicle rental company', async () => {
  // The app counts as a rental company's app if this setting equals its own tenant id, which is
  // compared as text here.
  const settings = { leaseTenantId: String(defaultSettings().tenant_id) }
  const { page, shown, opens, back } = await openChat(
    [
      customMessage('order', { orderId: '5', goods: [orderLine('展示柜', '包周')] }),
      customMessage('order', { orderId: '6', goods: [orderLine('牛奶')] }),
      customMessage('goods', { title: '面包', goods_id: '8' }),
    ],
    { settings },
  )
  // Waits for the goods card first. Otherwise, the next check for zero buttons could pass just
  // because the chat is still empty.
  await expect(shown.getByText('面包')).toBeVisible()
  await expect(shown.getByRole('button', { name: '面包' })).toHaveCount(0)
  await opens(/展示柜/)
  await expect(page).toHaveURL(/leaseGoods\/orderList\/detail\?id=5$/)
  await back()
  // This order has an empty `spec` and opens the normal order page, while the one with the spec
  // "包周" opened the rental page.
  await opens(/牛奶/)
  await expect(page).toHaveURL(new RegExp(`${order}\\?id=6$`))
})

test('shows invalid and malicious chat messages only as text', async () => {
  const script = 'javascript:document.title="taken"'
  const { shown } = await openChat([
    ['text', { text: `<img src=x onerror='${script}'>` }],
    ['text', { text: null }],
    ['image', { url: script }],
    ['audio', { url: 'blob:http://localhost/1', second: 'x' }],
    ['video', { videoUrl: null, thumbUrl: script }],
    ['location', { description: '某地', longitude: 'x', latitude: null }],
    customMessage('order', '{"orderId":'),
    customMessage('goods', { title: ['x'], imageUrl: script, price: '1234567890123456789', goods_id: null }),
    customMessage('order', {
      orderNo: '1'.repeat(99),
      goods: [null, orderLine('宽'.repeat(99), 'w'.repeat(99))],
    }),
    customMessage('evaluation', { score: 1e9, comment: '<b>好</b>' }),
    ['custom', { data: null, extension: null }],
    ['text', { text: '还在吗[微笑]' }, true],
  ])
  for (const text of [
    `<img src=x onerror='${script}'>`,
    '图片无法显示',
    '语音无法播放',
    '视频无法播放',
    '某地',
    '<b>好</b>',
    '还在吗🙂',
  ])
    await expect(shown.getByText(text, { exact: true })).toBeVisible()
  await expect(shown.getByText('[自定义消息]')).toHaveCount(2)
  // The score of 1e9 must be limited to five stars.
  await expect(shown.getByRole('img', { name: '5星' })).toBeVisible()
  // `scrollWidth` includes overflowing content, so the names of 99 characters must wrap or be cut
  // to keep the list at 375 pixels.
  await expect(shown.locator('.messages')).toHaveJSProperty('scrollWidth', 375)
})
