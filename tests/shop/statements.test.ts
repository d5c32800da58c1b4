/*
 * Follows settlement statements from the list through their details to the confirmation with an
 * invoice. The first test takes one statement through its states, from waiting to confirmed to
 * paid, so its steps have to stay in this order. The second starts with paid statements and opens
 * the confirmation by its address, because the list offers no button for it.
 */
import { inject, test } from 'vitest'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'
import { decideInOffice } from '../decideInOffice'

setUpTestBrowser()

/**
 * Type 1 lists the statements that still have to be settled, type 2 those that have been paid.
 */
const openStatements = async (type: number) =>
  userActions(
    await openApp(`${inject('app')}/#/businessPackage/pages/accountingCenter/reconciled?type=${type}`, {
      stored: await loginStorageOf('owner'),
    }),
  )

test('lets a shop leave a settlement statement unconfirmed at first, and confirm it later with an invoice', async () => {
  // The action is renamed here, because the expected request body below is called answer.
  const { page, shown, rows, press, back, answer: reply } = await openStatements(1)
  await expect(shown.getByRole('heading', { name: '待对账账单' })).toBeVisible()
  await expect(rows.locator('.tag')).toHaveText(['待审核', '待复核', '待对账', '待对账', '待发放'])
  await expect(rows.filter({ has: page.getByRole('button', { name: '对账确认' }) })).toHaveCount(2)

  // The third row is the first one that waits for confirmation. A locator searches again at each
  // use, so the later checks see the current state of this row and rely on it keeping its place.
  const statement = rows.nth(2)
  const name = (await statement.getByRole('heading').textContent())!
  const total = (await statement.locator('.amt').textContent())!
  await statement.getByRole('button', { name: '查看明细' }).click()
  await expect(shown.locator('.display')).toContainText(total)
  await expect(rows).toHaveCount(8)
  await expect(rows.first()).toContainText('订单编号：')
  await back()

  async function confirmed() {
    const sending = page.waitForRequest('**/mall/orderStatement/confirm')
    await press('确认完成')
    return (await sending).postDataJSON()
  }
  const link = expect.stringMatching(/^http/)
  // The part that both confirmations have in common. Each check adds whether the shop has
  // confirmed or wants to wait.
  const answer = {
    orderStatementId: expect.stringMatching(/^\d{19}$/),
    invoice: [{ url: link, response: { link } }],
  }

  await statement.getByRole('button', { name: '对账确认' }).click()
  await expect(shown.locator('.subject')).toContainText(name)
  await press('确认完成')
  await expect(shown.getByRole('alert')).toHaveText('请上传凭证发票')
  await choosePictures(shown.getByRole('button', { name: '选择图片' }), 'invoice')
  // Choosing to wait still sends the invoice, but with isConfirm set to false, and the statement
  // keeps its state.
  await shown.getByRole('radio', { name: '再等等' }).click()
  expect(await confirmed()).toEqual({ ...answer, isConfirm: false })
  await page.getByText('成功').waitFor()
  await expect(statement.locator('.tag')).toHaveText('待对账')

  await statement.getByRole('button', { name: '对账确认' }).click()
  await choosePictures(shown.getByRole('button', { name: '选择图片' }), 'invoice')
  // Refunds have lowered the amount of the statement in the meantime, so the invoice is too high.
  await page.route('**/orderStatement/list/page**', async (route) => {
    const response = await route.fetch()
    // Replaces every total in the list with 12.3 and leaves the rest of the response as it is.
    const body = (await response.text()).replaceAll(/"totalAmount":[\d.]+/g, '"totalAmount":12.3')
    await route.fulfill({ response, body })
  })
  await press('确认完成')
  // The form has noticed the new amount and asks with the name and the amount. After the user
  // cancels, the form stays open with its invoice, so the next press can send it once the real
  // amount is back.
  await reply(`${name}，￥12.3`, '取消')
  await page.unroute('**/orderStatement/list/page**')
  expect(await confirmed()).toEqual({ ...answer, isConfirm: true })
  await expect(statement.locator('.tag')).toHaveText('待发放')
  await expect(statement.getByRole('button')).toHaveText(['查看明细'])

  // The shop can't finish the payment by itself. Only after the approval does the statement appear
  // in the list of type 2.
  await decideInOffice(page, '通过')
  await page.goto(page.url().replace('type=1', 'type=2'))
  await expect(rows.filter({ hasText: name }).locator('.tag')).toHaveText('已发放')
})

test('lists paid settlement statements separately, and refuses to confirm them again', async () => {
  const { page, shown, rows, press } = await openStatements(2)
  await expect(shown.getByRole('heading', { name: '已对账账单' })).toBeVisible()
  await expect(rows.first().locator('.tag')).toHaveText('已发放')
  await expect(shown.getByRole('button', { name: '对账确认' })).toHaveCount(0)

  await rows.first().getByRole('button', { name: '查看明细' }).click()
  await expect(shown.locator('.display')).toBeVisible()
  // The query is behind the # sign, where the search part of a URL doesn't reach. For
  // '#/page?id=5', splitting at the question mark leaves 'id=5'.
  const id = new URLSearchParams(new URL(page.url()).hash.split('?')[1]).get('id')
  await page.goto(`${inject('app')}/#/businessPackage/pages/accountingCenter/reconciliation?id=${id}`)
  await choosePictures(shown.getByRole('button', { name: '选择图片' }), 'invoice')
  await press('确认完成')
  await page.getByText('该账单不在待对账状态').waitFor()
  // The picture can still be deleted, so the refusal hasn't emptied the form.
  await expect(shown.getByRole('button', { name: '删除' })).toBeVisible()
})
