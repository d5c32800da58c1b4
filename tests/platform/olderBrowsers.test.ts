/*
 * Runs the app in a browser from which newer functions have been removed, so that code relying on
 * them fails here. One journey signs in, sells goods and sends a chat message; the other opens a
 * file dialog twice. Both open a blank page first, because the removal has to be registered before
 * the app loads.
 */
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, userActions } from '../browser'

setUpTestBrowser()

/** Removes functions that the oldest supported browsers lack. */
function removeNewFunctions() {
  // The list stands inside the function because Playwright sends the function's text to the page,
  // where variables of the test are out of reach.
  const removed: [object, string][] = [
    [AbortSignal, 'timeout'],
    [CanvasRenderingContext2D.prototype, 'roundRect'],
    [HTMLElement.prototype, 'inert'],
    [Intl, 'Segmenter'],
    [Object, 'hasOwn'],
    [String.prototype, 'toWellFormed'],
    [window, 'structuredClone'],
  ]
  // Unlike `delete` in strict mode, this returns false instead of throwing if a property cannot be
  // removed.
  for (const [owner, name] of removed) Reflect.deleteProperty(owner, name)
}

test('lets users sign in, sell goods and chat in the oldest supported browsers', async () => {
  const page = await openApp('about:blank')
  await page.addInitScript(removeNewFunctions)
  await page.goto(inject('app'))
  const { shown, field, press } = userActions(page)
  await page.getByPlaceholder('请输入账号').fill('owner')
  await page.getByPlaceholder('请输入密码').fill('123456')
  await page.getByRole('checkbox').click()
  await press('登 录')

  await shown.getByText('收银台').click()
  await press('常用商品')
  await press('添加云南高山香蕉 自然熟')
  await page.getByRole('dialog', { name: '常用商品' }).getByRole('button', { name: '关闭' }).click()
  await press('确认下单')
  await press('现金')
  await shown.getByText('订单收款成功').waitFor()

  await page.goto(`${inject('app')}/#/timPackage/pages/TUI-Chat/chat?conversationID=GROUPneighbourhood`)
  await field('消息').fill('今天有香蕉')
  await press('发送')
  await expect(shown.getByRole('listitem').last()).toContainText('今天有香蕉')
})

test('lets users choose a picture again after a file dialog that has closed without an event', async () => {
  const page = await openApp('about:blank')
  await page.addInitScript(removeNewFunctions)
  await page.goto(inject('app'))
  const { press, shown } = userActions(page)
  await press('商家入驻')
  await press('企业开店')
  const picture = shown.getByRole('button', { name: '正面照' }).first()
  // The wait starts before the click, or the event could be missed. The test neither chooses a
  // file nor cancels, so the second call shows that the button still works without any event from
  // the first dialog.
  const openDialog = () => Promise.all([page.waitForEvent('filechooser'), picture.click({ delay: 100 })])
  await openDialog()
  await openDialog()
})
