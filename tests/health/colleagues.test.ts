/*
 * Checks what happens when health data changes behind an open page. `openCare` starts the app anew
 * at each call, so two calls give two users who don't see each other's input. The tests depend on
 * the order of steps: both sides load a record, one changes it, and the other then saves from an
 * outdated copy. The last test plays the other side with direct requests to the back end instead
 * of a second page.
 */
import { inject, test } from 'vitest'
import {
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

const customer = '1836985000000000001'
const ownFile = '1688538000000000017'
const place = 'businessPackage/pages/healthServer'

/**
 * Opens the customer's page, on a certain tab if one is given, and adds shortcuts to the usual
 * page actions.
 */
async function openCare(tab?: string) {
  const address = `${inject('app')}/#/${place}/deatil?id=${customer}`
  const actions = userActions(
    await openApp(address, { stored: await loginStorageOf('owner'), expected: lostAnswerError }),
  )
  if (tab) await actions.tab(tab)
  const choose = async (row: string, choice: string) => {
    await actions.shown.getByRole('button', { name: row }).click()
    await actions.pick(choice)
  }
  // The text must occur in a single row. With several matches, Playwright refuses the click.
  const modify = (text: string) =>
    actions.rows.filter({ hasText: text }).getByRole('button', { name: '修改' }).click()
  const openSubTab = (name: string) => actions.shown.getByRole('radio', { name, exact: true }).click()
  return { ...actions, choose, modify, openSubTab }
}

test('keeps the changes that two colleagues make to the same demand and service plan', async () => {
  // Two pages with the same login, opened one after the other.
  const [actions, colleague] = [await openCare('需求'), await openCare('需求')]
  const demand = '久坐办公，肩颈酸痛'
  // Both forms are open before either is saved, so the second save starts from a record without
  // the colleague's new state.
  for (const one of [actions, colleague]) await one.modify(demand)
  await colleague.choose('需求状态', '跟进中')
  await colleague.press('保存')
  await colleague.expectToast('操作成功')
  await actions.choose('需求解决途径', '大健康')
  await actions.press('保存')
  await actions.expectToast('操作成功')
  // The demand is looked up under the colleague's new state and must show the other user's choice
  // there. This fails if either change was overwritten.
  await actions.openSubTab('跟进中')
  await expect(actions.rows.filter({ hasText: demand })).toContainText('大健康')

  // Both users load the list of plans before one of them changes a plan.
  for (const one of [actions, colleague]) await one.tab('规划')
  await expect(colleague.rows.filter({ hasText: '￥5580' })).toBeVisible()
  await actions.modify('￥5580')
  await actions.fill({ 预计收款总额: '5000' })
  await actions.press('保存')
  await actions.expectToast('保存成功')
  // Opens the form again before the colleague closes the deal, so it holds the old state of the
  // plan.
  await actions.modify('￥5000')
  // This list still shows 5580 although 5000 is stored. Setting the state must not write the old
  // amount back.
  await colleague.rows.filter({ hasText: '￥5580' }).getByRole('button', { name: '设为已成交' }).click()
  await colleague.answer('确定将该规划设为已成交吗?')
  await colleague.expectToast('设置成功')
  await colleague.openSubTab('已成交')
  await expect(colleague.rows.filter({ hasText: '￥5000' })).toBeVisible()
  await actions.fill({ 预计收款总额: '5001' })
  await actions.press('保存')
  await actions.expectToast('保存成功')
  // Finding 5001 under 已成交 shows that the amount was saved and the colleague's state was kept.
  await actions.openSubTab('已成交')
  await expect(actions.rows.filter({ hasText: '￥5001' })).toBeVisible()
})

test("asks before replacing a colleague's answer in a health file", async () => {
  const advisers = [await openCare(), await openCare()] as const
  for (const { press } of advisers) await press('完善画像')
  const [first, second] = advisers
  const answer = '正在使用的护肤品'
  // The second form must have loaded its answer before the first one saves. Otherwise it would
  // start with the new answer, and there would be no conflict to ask about.
  await second.field(answer).waitFor()
  // The user's own change was saved although the response was lost. The app must not report this change as a colleague's change.
  await loseNextAnswer(first.page, '**/customerFile/modifyFile')
  await first.fill({ [answer]: '对青霉素' })
  await first.press('保存')
  await first.answer('没有收到答复')
  // The user goes on typing after the lost response. The stored answer differs from what this form
  // loaded at first, but it is the user's own.
  await first.fill({ [answer]: '对青霉素过敏' })
  await first.press('保存')
  await first.expectToast('保存成功')

  await second.fill({ [answer]: '对花粉过敏' })
  await second.press('保存')
  // Cancelling must neither save nor close the form. The conflict remains, so the next save has to
  // ask again until the user chooses 替换.
  await second.answer(`“${answer}”现在是“对青霉素过敏”`, '取消')
  await second.fill({ [answer]: '对青霉素、花粉过敏' })
  await second.press('保存')
  await second.answer('对青霉素过敏', '替换')
  await second.expectToast('保存成功')
  await expect(second.shown).toContainText('对青霉素、花粉过敏')
})

test('keeps separate health files for people who share an account', async () => {
  const { page, press, fill, expectToast, shown, tab, rows, answer, choose } = await openCare('规划')
  // Sends a request from inside the page, so the relative address reaches the same origin and the
  // token of the login is available. It bypasses the app's own code, which therefore doesn't learn
  // of the change.
  const send = (path: string, data: unknown) =>
    page.evaluate(
      async ([url, body]) => {
        // This function runs in the browser and can't see the test's variables, so address and
        // body are handed over as arguments.
        const authorization = `Bearer ${localStorage.CLOUD_ACCESS_TOKEN}`
        await fetch(url!, {
          method: 'POST',
          headers: { authorization, 'content-type': 'application/json' },
          body,
        })
      },
      [`/health-service/customerFile/${path}`, JSON.stringify(data)],
    )
  await send('createFile', { realName: '欧阳小雨', user_id: customer, self: 0, fileCombos: [] })

  await expect(rows.first()).toBeVisible()
  await press('完善画像')
  await fill({ 正在使用的护肤品: '氨基酸洁面' })
  // Deletes the file while its form is open with unsaved input. Saving must then report that the
  // data is gone.
  await send('batchDelete', [ownFile])
  await press('保存')
  await expectToast('数据已不存在')
  await page.goBack()
  await answer('填写的内容还没有保存', '离开')
  // The customer's account had two health files. One file has been deleted, so the page shows the other file.
  await expect(shown.locator('header.sheet')).toContainText('欧阳小雨')
  // The rows seen at the start belonged to the deleted file. They must not appear under the
  // remaining one.
  await expect(shown.getByText('暂无相关数据')).toBeVisible()

  await send('createFile', { realName: '欧阳小雪', user_id: customer, self: 0, fileCombos: [] })
  await page.goto(`${inject('app')}/#/${place}/list`)
  await fill({ 输入客户名称进行搜索: '小雪' })
  await press('搜索')
  await expect(rows).toHaveCount(1)
  // The search matched the name in the health file, while this line shows the name of the account
  // that it belongs to.
  await expect(rows).toContainText('会员账号：欧阳晓梅')
  // The back end doesn't return a file for the account. The app must then load the customer's file by its id.
  await page.route('**/customerFile/self/*', (one) => one.fulfill({ json: { code: 1, msg: '档案不存在' } }))
  await press('详情')
  await expect(shown.locator('header.sheet')).toContainText('欧阳小雪')
  await tab('需求')
  await expect(shown.getByText('暂无相关数据')).toBeVisible()

  // This file is created without `user_id`, so no account belongs to it.
  await send('createFile', { realName: '欧阳奶奶', self: 0, fileCombos: [] })
  await page.goto(`${inject('app')}/#/${place}/list`)
  await fill({ 输入客户名称进行搜索: '奶奶' })
  await press('搜索')
  // The list of texts allows a single button in the row, so other actions such as 赠送 must not be
  // offered.
  await expect(rows.getByRole('button')).toHaveText(['详情'])
  await press('详情')
  await press('添加需求')
  await fill({ '客户问题/需求': '起夜三次' })
  await choose('需求解决途径', '大健康')
  await choose('需求状态', '待跟进')
  // A demand has to be stored and found again through the file alone, without an account.
  await press('保存')
  await expectToast('操作成功')
  await tab('需求')
  await expect(rows).toContainText('起夜三次')
})
