/*
 * Follows agreements between two shops to accept each other's cards: application, the partner's
 * consent, the platform's approval, termination and refusal. Each `openPage` call gives a user a
 * page with its own login, so one test can act for both sides and see a decision on one page take
 * effect on the other. Lists are refreshed by switching tabs, and the `answer` helper returns only
 * after the dialog has closed, so that the next step doesn't hit the old one.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'
import { decideInOffice } from '../decideInOffice'

setUpTestBrowser()

const ownShop = '城南鲜果生活超市'

/** Opens a page. If `shopId` is given, the user has selected this shop. */
async function openPage(route: string, username: string, shopId?: string) {
  const stored = await loginStorageOf(username)
  // Replaces the shop from the login data, so that a user with several shops acts for the given
  // one.
  if (shopId) stored.shopId = JSON.stringify({ id: shopId })
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/${route}`, { stored })
  const actions = userActions(page)
  return {
    ...actions,
    joint: (name: string) => actions.rows.filter({ hasText: name }),
    dialog: page.locator('.dialog:visible'),
    /** Taps a button of the open dialog and waits until the dialog has closed. */
    async answer(name: string, word?: string) {
      await page.locator('.dialog:visible').getByRole('button', { name, exact: true }).click()
      // The toast is awaited before the dialog's end, since it may disappear by itself after a
      // while.
      if (word) await page.locator('.toast', { hasText: word }).waitFor()
      await expect(page.locator('.dialog:visible')).toHaveCount(0)
    },
  }
}

test("lets two shops accept each other's cards after the platform's approval, and ends the agreement again", async () => {
  const partner = '小桥文化艺术培训中心'
  const owner = await openPage('lianYInShop/index', 'owner')
  await owner.press('申请联营')
  await expect(owner.shown.getByText('怎么申请')).toBeVisible()
  // The same label appears on successive pages: the first press opens the explanation, the second
  // the search, which starts empty.
  await owner.press('申请联营')
  await expect(owner.shown.getByText('暂无相关数据')).toBeVisible()
  await owner.shown.getByRole('textbox').fill('小桥')
  await owner.press('搜索')
  // An array with one pattern also demands that the search finds exactly one shop.
  await expect(owner.rows).toHaveText([/小桥文化艺术培训中心门店id：\d{19}申请联营/])
  // The id is read from the result so that the other user can open the page for this very shop.
  const shopId = /\d{19}/.exec((await owner.rows.textContent())!)![0]
  await owner.press('申请联营')
  await owner.page.locator('.toast', { hasText: '申请成功' }).waitFor()

  await owner.tab('审核中')
  await owner.joint(partner).getByRole('button').click()
  await expect(owner.shown.getByText('等待对方店铺审核')).toBeVisible()
  await owner.back()

  const other = await openPage('lianYinShopExamineList/index', 'admin', shopId)
  await other.joint(ownShop).getByRole('button', { name: '审核' }).click()
  await other.answer('确认通过', '操作成功')
  // The partner's consent is only the first of two steps. The application now waits for the
  // platform, and the partner has nothing left to press.
  await expect(other.joint(ownShop)).toContainText('待平台审核')
  await expect(other.joint(ownShop).getByRole('button')).toHaveCount(0)

  await decideInOffice(other.page, '通过')
  await owner.tab('生效中')
  // A new agreement has no orders yet, so the four figures are dashes instead of zeros.
  await expect(owner.joint(partner)).toHaveText(
    /联营开始时间：.*待收款订单--待收款金额--待付款订单--待付款金额--/,
  )
  const leave = () => owner.joint(partner).getByRole('button', { name: '解除联营' }).click()
  await leave()
  await expect(owner.dialog).toContainText(partner)
  await owner.answer('再考虑下')

  const refusal = { json: { code: 1, msg: '还有未结清的账单', data: null } }
  // Refuses one request only. The dialog closes even then, which is why `leave` opens it again for
  // the attempt that succeeds.
  await owner.page.route('**/relieve/*', (route) => route.fulfill(refusal), { times: 1 })
  await leave()
  await owner.answer('确认解除', '还有未结清的账单')
  await leave()
  await owner.answer('确认解除', '操作成功')
  await expect(owner.joint(partner)).toHaveCount(0)
  await owner.tab('已解除')
  // The agreement was ended, not refused, so the reason stays empty and is shown as dashes.
  await expect(owner.joint(partner)).toContainText('拒绝原因：--')
})

test('shows a shop why its application for a partnership with another shop was refused', async () => {
  const applicant = '素颜坊'
  const { page, joint, tab, dialog, answer } = await openPage('lianYinShopExamineList/index', 'owner')
  const examine = () => joint(applicant).getByRole('button', { name: '审核' }).click()
  const note = dialog.getByRole('textbox', { name: '审批说明:' })
  await examine()
  await expect(dialog).toContainText(applicant)
  await dialog.getByRole('radio', { name: '拒绝' }).click()
  await note.fill('算了')
  await answer('取消')
  // Opening the dialog again after a cancellation must bring back the preset choice and an empty
  // note, so nothing entered for one application slips into the next decision.
  await examine()
  await expect(dialog.getByRole('radio', { name: '通过' })).toBeChecked()
  await expect(note).toHaveValue('')

  await dialog.getByRole('radio', { name: '拒绝' }).click()
  await note.fill('本店暂不接受同类卡项')
  // Registered before the answer is confirmed, because `answer` returns only when the request is
  // already over.
  const sending = page.waitForRequest('**/examine')
  await answer('确认拒绝', '操作成功')
  // The note of the examining shop travels in `platformDesc`, and the refusal is `status` 2.
  const body = { id: expect.stringMatching(/^\d{19}$/), status: 2, platformDesc: '本店暂不接受同类卡项' }
  expect((await sending).postDataJSON()).toEqual(body)
  await expect(joint(applicant)).toHaveCount(0)

  // Changes to the applicant's side, where the row names the shop that refused and repeats its
  // note word for word.
  const clerk = await openPage('lianYInShop/index', 'clerk')
  await clerk.tab('审核驳回')
  await expect(clerk.joint(ownShop)).toHaveText(/审核被商家驳回.*拒绝原因：本店暂不接受同类卡项/)

  // `tab` and `joint` still belong to the examining shop's page, which stayed open in the
  // meantime.
  await tab('已拒绝')
  await expect(joint(applicant)).toContainText('审核时间：')
  await joint(applicant).getByRole('button', { name: '删除' }).click()
  await answer('确认删除', '操作成功')
  await expect(joint(applicant)).toHaveCount(0)
})
