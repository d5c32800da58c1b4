/*
 * Checks the sheets from which the owner sends order and product cards in a chat. The first test
 * watches the customer's side in a second page of the same browser context, to see what really
 * arrives. The other one covers chats with a group or a colleague, where the recipient isn't the
 * order's customer and the app therefore asks before it sends.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

test('sends an order card to a customer only once after a double tap', async () => {
  const stored = await loginStorageOf('owner')
  const customer = await openApp(`${inject('app')}/sandbox/customer/chats`, { stored })
  await customer.getByRole('link', { name: '→ 沈国强' }).first().click()
  await customer.waitForURL(/C2C/)
  // The address has the form `chats/12/C2C34`, and the first number is the customer's ID.
  const [, id] = /chats\/(\d+)/.exec(customer.url())!
  // Counts only the messages from the owner, which start with the owner's name.
  const got = customer.getByRole('listitem').filter({ hasText: /^沈国强：/ })

  const page = await customer.context().newPage()
  await page.goto(`${inject('app')}/#/timPackage/pages/TUI-Chat/chat?conversationID=C2C${id}`)
  const { press, tapBesideSheet } = userActions(page)
  const sheet = page.locator('.form-sheet:visible')
  const send = sheet.getByRole('button', { name: '发送', exact: true })

  const asking = page.waitForRequest(/orderinfo\/page/)
  await press('发送订单')
  // In a chat with a customer, the sheet must request the orders of this customer only.
  expect(new URL((await asking).url()).searchParams.get('userId')).toBe(id)
  await send.first().dblclick()
  await expect(got.filter({ hasText: '"orderNo"' })).toHaveCount(1)

  await press('发送商品')
  // A tap beside the sheet closes it without sending anything.
  await tapBesideSheet()
  await expect(sheet).toHaveCount(0)
  await press('发送商品')
  // The search covers all categories, not only the selected one.
  await sheet.getByRole('button', { name: '卡券' }).click()
  await sheet.getByPlaceholder('输入关键字搜索商品').fill('阳光玫瑰')
  await page.keyboard.press('Enter')
  // The search must leave a single product, because `send` has to match exactly one button for the
  // double tap.
  await expect(send).toHaveCount(1)
  await send.dblclick()
  await expect(got.filter({ hasText: /"title":"[^"]*阳光玫瑰/ })).toHaveCount(1)
})

test.each([
  ['a group', 'GROUPneighbourhood'],
  ['a colleague', 'C2C1854808000000000001'],
])(
  "shows an order's customer and asks for confirmation before sending the order card to %s",
  async (_, conversationID) => {
    // The test starts on an empty page, because the home page also loads orders and the test would read the wrong response.
    const page = await openApp('about:blank', { stored: await loginStorageOf('owner') })
    const { shown, press, answer } = userActions(page)
    const asking = page.waitForResponse(/orderinfo\/page/i)
    await page.goto(`${inject('app')}/#/adminPackage/pages/mall/order/list`)
    // The first order of the real response serves as the expected value, since the sheet is
    // expected to list the same order first.
    const [order] = (await (await asking).json()).data.records
    await page.goto(`${inject('app')}/#/timPackage/pages/TUI-Chat/chat?conversationID=${conversationID}`)

    const sheet = page.locator('.form-sheet:visible')
    const send = sheet.getByRole('button', { name: '发送', exact: true }).first()
    // The order number may also be in the DOM without being shown, so only visible copies count.
    const card = shown.getByText(order.orderNo).filter({ visible: true })
    await press('发送订单')
    await expect(sheet.getByText(`客户：${order.userInfo.nickName}`).first()).toBeVisible()
    await send.click()
    // After a refusal the sheet stays open, and the next tap asks again. The single card at the
    // end shows that the refused attempt sent nothing.
    await answer(order.userInfo.nickName, '取消')
    await send.click()
    await answer(order.userInfo.nickName)
    await expect(sheet).toHaveCount(0)
    await expect(card).toHaveCount(1)
  },
)
