/*
 * Checks what a page may show when it is opened from an address alone. Texts and amounts in a link
 * must not appear as if they came from the app, while texts that the app itself has passed to a
 * page must survive a reload. The last test follows a link through the login form to its page.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

/**
 * Encoding keeps the whole JSON text together as one query value.
 */
const record = encodeURIComponent(
  JSON.stringify({
    id: '1',
    name: '假的',
    uname: '假的',
    orderName: '假的',
    value: 1999,
    paymentPrice: 1999,
  }),
)
/**
 * The same false text and amount appear under many names, because the pages don't all read the
 * same parameters.
 */
const invented = `title=假的&name=假的&content=假的&sum=1999&current=1999&fee=1999&totalPrice=1999&data=${record}`

// Strangers can send such links to a merchant. Some pages only show what the app has passed to them, so another page opens instead.
test.each([
  [
    'assetPackage/pages/withdrawalApplication/withdrawalDetails',
    'withdrawalApplication/withdrawalApplication',
  ],
  ['adminPackage/pages/billingRecords/billingDetails', 'billingRecords/billingRecords'],
  ['adminPackage/pages/checkstand/paySuccess', 'checkstand/index'],
  ['adminPackage/pages/checkstand/codePay', 'checkstand/index'],
  ['assetPackage/pages/Withdrawal/Withdrawal'],
  ['assetPackage/pages/userBalance/recharge'],
  ['adminPackage/pages/logistics/paymentOffline/paymentOffline'],
  ['adminPackage/pages/tgCode/index'],
  ['timPackage/pages/TUI-Conversation/conversation/conversation'],
  ['timPackage/pages/message/list'],
])('shows no texts and amounts that a link has invented: %s', async (route, openedRoute = route) => {
  // A row without a second entry uses its own route as openedRoute, so that page itself must open
  // and leave out the invented values. The other rows expect a different page, such as
  // checkstand/index instead of checkstand/codePay.
  const page = await openApp(`${inject('app')}/#/${route}?outTradeNo=1&poster=true&${invented}`, {
    stored: await loginStorageOf('owner'),
    settings: { isShow: false },
  })
  const { shown } = userActions(page)
  for (const isReloaded of [false, true]) {
    if (isReloaded) await page.reload()
    await expect(page).toHaveURL(RegExp(openedRoute))
    // The page must have some text and nothing busy before the next check, which an empty or
    // loading page would pass without proving anything.
    await expect(shown).toContainText(/./)
    await expect(shown.locator('[aria-busy=true]')).toHaveCount(0)
    await expect(shown).not.toContainText(/假的|1\s*999/)
  }
})

test('still shows the texts with which the app has opened a page after a reload and after going back', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner') })
  const { shown, rows } = userActions(page)
  await shown.getByRole('button', { name: /^消息/ }).click()
  await shown.getByRole('button', { name: /订单消息/ }).click()
  const title = shown.getByRole('heading', { name: '订单消息' })
  await expect(title).toBeVisible()
  await page.reload()
  await expect(title).toBeVisible()
  await rows.first().click()
  await expect(title).toHaveCount(0)
  // This reload happens on the next page, so going back has to build the list again, including its
  // title.
  await page.reload()
  await page.goBack()
  await expect(title).toBeVisible()
})

test('opens the page of a link after the user has signed in', async () => {
  const route = 'adminPackage/pages/mall/order/list'
  const page = await openApp(`${inject('app')}/#/${route}`)
  const { shown, press, back } = userActions(page)
  await page.getByPlaceholder('请输入账号').fill('owner')
  await page.getByPlaceholder('请输入密码').fill('123456')
  await page.getByRole('checkbox').click()
  await press('登 录')
  await expect(shown.getByRole('heading', { name: '实物订单' })).toBeVisible()
  await expect(page).toHaveURL(RegExp(route))
  // One step back must lead to the start page, not to the login form again.
  await back()
  await expect(page).toHaveURL(/pages\/home\/index/)
})
