/*
 * Follows withdrawals of commissions from the selection through the form and the bank card to the
 * decision in the office. Several tests lose a response on purpose and then check that nothing is
 * sent twice. For this they use `collectRequestBodies`, whose list keeps growing while the test
 * runs and is compared at the end. Agent, reviewer and colleague work in separate pages against
 * the same back end, so each page can show an outdated state until it reloads.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  uploadPictures,
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

const open = async (username: string, route: string) =>
  userActions(
    await openApp(`${inject('app')}/#/assetPackage/pages/${route}`, {
      stored: await loginStorageOf(username),
      expected: lostAnswerError,
    }),
  )

/** Collects the bodies of all POST requests to an address from now on. */
function collectRequestBodies(page: Page, address: string) {
  const bodies: Record<string, unknown>[] = []
  page.on('request', (one) => {
    // The address has to match up to its end, so requests with a query or a longer path, such as
    // `/withdraw/requests/…`, aren't collected.
    if (one.method() === 'POST' && one.url().endsWith(address)) bodies.push(one.postDataJSON())
  })
  return bodies
}

test("sends an agent's withdrawal request and the reviewer's decision only once", async () => {
  const agent = await open('coach', 'applyCashout/applyCashout')
  const asked = collectRequestBodies(agent.page, '/das/front/withdraw/request')
  const { shown, rows, press, field, fill, expectToast, answer } = agent

  // Used for the first request and again after the refusal, when the same two commissions must be
  // available. 25.3 + 12.1 gives the 37.4 in the list, while the form shows 34.78.
  async function choose() {
    await rows.filter({ hasText: '￥25.3' }).click()
    await rows.filter({ hasText: '￥12.1' }).click()
    await expect(shown.getByText('￥37.4')).toBeVisible()
    await press('申请提现')
    await expect(shown.getByText('34.78')).toBeVisible()
    await fill({ 联系方式: '13800000008', 提现备注: '请尽快 & 谢谢' })
  }
  await choose()
  // Without a bank account the form must stop the request. The single entry expected in `asked`
  // proves that nothing was sent here.
  await press('申请提现')
  await expectToast('提现账户不能为空!')

  await shown.getByRole('button', { name: '提现账户' }).click()
  await answer('请先进行实名认证', '去实名')
  // This number has only 15 digits and must be refused. The corrected one below has 18.
  await fill({ 身份证号码: '320501198001010', 真实姓名: '艾尔肯·买买提' })
  await press('保存')
  await expectToast('身份证号码不正确')
  await fill({ 身份证号码: '320501198001010011' })
  await press('保存')
  await expect(shown.getByText('艾尔肯·买买提')).toBeVisible()
  // The card number is typed with spaces but sent without them, as the request below shows.
  await fill({ 所在银行: '招商银行', 银行卡号: '6214 8301 0000 1234', 开户支行: '苏州分行' })
  await press('点击保存')
  // Of the 16 digits, only the first three and the last three are shown.
  await expect(shown.getByText('621**********234')).toBeVisible()
  // The visits to the identity and bank card pages must not clear what the user entered in the
  // form before.
  await expect(field('联系方式')).toHaveValue('13800000008')

  // The response gets lost. Before the app sends the request again, it must check whether the first one was saved.
  await loseNextAnswer(agent.page, '**/das/front/withdraw/request')
  // The check for an earlier request fails as well, so the app can't know the outcome. It must
  // then report the missing connection and not send the request again.
  await agent.page.route('**/das/front/withdraw/requests/**', (route) => route.abort())
  await press('申请提现')
  await answer('没有收到答复，可能已经办好了')
  await press('申请提现')
  await expectToast('当前无网络')
  // Now the check gets through and finds the first request. The app reports success without
  // sending a second one.
  await agent.page.unroute('**/das/front/withdraw/requests/**')
  await press('申请提现')
  await expectToast('已提交')
  await expect(rows.first()).toBeVisible()
  // Commissions that are part of a request must disappear from the selection.
  await expect(rows.filter({ hasText: '￥25.3' })).toHaveCount(0)
  // Three taps after the account was entered led to a single request. Its remark keeps the &
  // unchanged.
  expect(asked).toEqual([
    {
      ids: [expect.stringMatching(/^\d{19}$/), expect.stringMatching(/^\d{19}$/)],
      uid: expect.stringMatching(/^\d{19}$/),
      uname: '艾尔肯·买买提',
      detail: '请尽快 & 谢谢',
      bankAccount: '招商银行 (6214830100001234)',
    },
  ])

  const office = await open('admin', 'withdrawalApplication/withdrawalApplication')
  const decisions = collectRequestBodies(office.page, '/das/admin/withdraw/approve')
  // A locator is evaluated anew at each use, so after a reload or a change of tab it refers to the
  // row that is then the first.
  const newest = office.rows.filter({ hasText: '艾尔肯·买买提' }).first()
  const review = () => newest.getByRole('button', { name: '审核', exact: true }).click()
  const sheet = office.page.locator('.form-sheet:visible')
  const colleague = await open('admin', 'withdrawalApplication/withdrawalApplication')
  const listed = colleague.rows.first().getByRole('button', { name: '审核', exact: true })
  // The colleague's list must be loaded before the review, or it would already show the decision.
  await listed.waitFor()
  await review()
  await expect(sheet).toContainText('￥34.78')
  await sheet.getByRole('radio', { name: '驳回' }).click()
  await sheet.getByRole('textbox', { name: '备注：' }).fill('户名不符')
  await sheet.getByRole('button', { name: '提交审核' }).click()
  await office.expectToast('审核完成')
  await expect(newest.getByRole('button', { name: '审核', exact: true })).toHaveCount(0)
  // The colleague's list still shows the request as pending, although it was already reviewed. The app must refuse the tap, so
  // that the colleague doesn't pay a second time.
  await listed.click()
  await colleague.expectToast('该申请已审核')
  await expect(colleague.page.locator('.form-sheet:visible')).toHaveCount(0)
  await newest.getByRole('button', { name: /艾尔肯/ }).click()
  await expect(office.shown.getByRole('radio', { name: '驳回' })).toBeChecked()
  await expect(office.shown.getByText('户名不符')).toBeVisible()
  // The start of the card number must not appear in the page's address.
  expect(office.page.url()).not.toContain('6214')
  await office.back()

  // The commissions of a refused request can be selected again.
  await agent.page.reload()
  // Fills in the form again as well, because the reload has discarded the contact and the remark.
  await choose()
  await press('申请提现')
  await expectToast('已提交')

  await office.tab('待审核')
  await review()
  // The sheet was last used for a refusal. The new review must start with approval and an empty
  // remark, or the old decision could be submitted for another request.
  await expect(sheet.getByRole('radio', { name: '审核通过' })).toBeChecked()
  await expect(sheet.getByRole('textbox', { name: '备注：' })).toHaveValue('')
  await uploadPictures(sheet.getByRole('button', { name: '选择图片' }), '转账凭证')
  // One picture is the limit, so the button disappears after the first.
  await expect(sheet.getByRole('button', { name: '选择图片' })).toHaveCount(0)
  // The decision is saved but its response gets lost. The app finds the request reviewed, can't
  // tell by whom, and asks the user to check.
  await loseNextAnswer(office.page, '**/das/admin/withdraw/approve')
  await sheet.getByRole('button', { name: '提交审核' }).click()
  await office.answer('的申请已审核。没有收到答复，请核对是不是您提交的')
  await expect(newest).toHaveCount(0)
  // The lost response must not cause a third entry. The two decisions also show that remark and
  // files aren't carried over.
  expect(decisions).toEqual([
    { id: expect.any(String), result: false, memo: '户名不符', transferType: '1', files: [] },
    { id: expect.any(String), result: true, memo: '', transferType: '1', files: [expect.any(String)] },
  ])

  const records = await open('coach', 'cashoutList/cashoutList')
  // The later request comes first. The refused one is listed with the reviewer's reason.
  await expect(records.rows).toHaveText([/￥34.78\s*已通过/, /￥34.78\s*提现失败.*户名不符/])
})

test('selects all commissions at once, and keeps them selected after a visit to the withdrawal form', async () => {
  const { shown, rows, press, back } = await open('agent', 'releaseDetail/releaseDetail?type=2')
  const income = shown.locator('.amt-40')
  // Waits for a figure other than zero, because the next line reads the text once and would accept
  // a placeholder.
  await expect(income).toHaveText(/[1-9]/)
  const all = await income.textContent()
  await press('申请提现')
  await rows.first().waitFor()
  await shown.getByRole('checkbox', { name: '全选' }).click()
  const total = shown.locator('.foot .amt')
  await expect(total).toHaveText(`￥${all}`)
  await press('申请提现')
  // The form has to be open before going back, or the test wouldn't leave the list at all.
  await shown.getByText('可提金额').waitFor()
  await back()
  await expect(total).toHaveText(`￥${all}`)
})

test("doesn't offer to enter a new bank card if the stored one can't be loaded", async () => {
  const { page, shown, press } = await open('agent', 'Withdrawal/Withdrawal?sum=10&income_ids=1')
  // The card loads correctly the first time, which shows that the agent has one stored. The
  // failure below therefore concerns an existing card.
  await expect(shown.getByText(/^621\*+/)).toBeVisible()
  // The test uses a refusal by the back end, because the page automatically retries after a connection error.
  await page.route('**/mallapi/user/bank/card?**', (route) =>
    route.fulfill({ json: { code: 1, msg: '系统维护中' } }),
  )
  await shown.getByRole('button', { name: '提现账户' }).click()
  await expect(shown.getByText('系统维护中')).toBeVisible()
  // A missing save button matters here: an empty form would look as if no card was stored, and the
  // user might enter another one.
  await expect(shown.getByRole('button', { name: '点击保存' })).toHaveCount(0)
  await page.unroute('**/mallapi/user/bank/card?**')
  await press('重新加载')
  await expect(shown.getByText('请联系客服人员进行修改')).toBeVisible()
  // After the successful reload the card is displayed, but can't be changed here.
  await expect(shown.getByRole('button', { name: '点击保存' })).toHaveCount(0)
})

test("doesn't request the same commissions twice if the app was restarted after a lost response", async () => {
  const { page, rows, press, fill, expectToast, answer } = await open('agent', 'applyCashout/applyCashout')
  const asked = collectRequestBodies(page, '/das/front/withdraw/request')
  await rows.filter({ hasText: '收益' }).first().click()
  await press('申请提现')
  await fill({ 联系方式: '13800000004' })
  await loseNextAnswer(page, '**/das/front/withdraw/request')
  // The app can't check the outcome before the restart either, so the question is still open when
  // the page is reloaded.
  await page.route('**/das/front/withdraw/requests/**', (route) => route.abort())
  await press('申请提现')
  await answer('没有收到答复，可能已经办好了')
  await page.unroute('**/das/front/withdraw/requests/**')

  // The reload stands for the restart: it discards what the page held in memory. The listener that
  // fills `asked` belongs to the browser page and keeps working.
  await page.reload()
  await fill({ 联系方式: '13800000004' })
  await press('申请提现')
  // The commissions are already part of the saved request, so the app must send the user back to
  // the selection.
  await expectToast('所选收益已有变化，请返回重新选择')
  expect(asked).toHaveLength(1)
})

test('keeps and shows a bank card that was saved on another phone in the meantime', async () => {
  const { page, shown, press, fill } = await open('owner', 'authentication/authentication')
  const saved = collectRequestBodies(page, '/mallapi/user/bank/card')
  const own = { belongBank: '苏州银行', cardNum: '6222000000009999', openAccountPlace: '吴中支行' }
  // Null means that no card is stored yet. The route below reads this variable on each request, so
  // a later assignment changes the next response.
  let stored: object | null = null
  const reply = (data: unknown) => ({ json: { code: 0, data } })
  await page.route('**/real/name/check', (route) => route.fulfill(reply(true)))
  await page.route('**/real/name/authentication', (route) => route.fulfill(reply({ realName: '王一' })))
  await page.route('**/user/bank/card?**', (route) => route.fulfill(reply(stored)))
  // The form is opened only after the routes are in place, because it must start without a stored
  // card.
  await page.evaluate(() => (location.hash = '#/assetPackage/pages/cashInfo/inputInfo'))
  await fill({ 所在银行: '招商银行', 银行卡号: '6214 8301 0000 1234', 开户支行: '苏州分行' })
  // Imitates the other phone. This has to happen after the form was filled in and before it is
  // saved.
  stored = own
  await press('点击保存')
  await expect(shown.getByText('请联系客服人员进行修改')).toBeVisible()
  await expect(shown.getByLabel('银行卡号')).toHaveValue('6222 0000 0000 9999')
  // The app must ask for the stored card again before saving, find one, and send nothing. The
  // fields then show the stored number in groups of four.
  expect(saved).toEqual([])
})
