/*
 * Walks through the health service pages as a shop's staff would use them: the customer list,
 * several detail pages of a customer and the forms reached from there. `openHealth` starts the app
 * on one of these pages and returns the page actions, among them `rows` and `shown`. Most checks
 * read the page after an action, to show that lists and counters are up to date without a reload.
 * A few also inspect the request that was sent.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf, scrollToLast } from '../browser'

setUpTestBrowser()

const place = 'businessPackage/pages/healthServer'
const customer = '1836985000000000001'
const ownFile = '1688538000000000017'

async function openHealth(page: string) {
  return userActions(
    await openApp(`${inject('app')}/#/${place}/${page}`, { stored: await loginStorageOf('owner') }),
  )
}

test('finds a customer by name, sends a coupon to the customer and sets a tag', async () => {
  // `rows` and `shown` are locators, so the same variables serve on whichever page or tab is open
  // at the time.
  const { page, shown, rows, press, fill, expectToast, pick } = await openHealth('list')
  await expect(rows.first()).toContainText('最近访问时间')
  await fill({ 输入客户名称进行搜索: '思思' })
  await press('搜索')
  await expect(rows).toHaveCount(1)

  await press('赠送')
  await page.getByRole('button', { name: '增加优惠券' }).click()
  await pick('满减券')
  // Starts waiting before the confirming click, because the request may leave at once.
  const sending = page.waitForRequest((request) => request.url().endsWith('/publishCouponsToSpecUser'))
  await page.getByRole('button', { name: '确认赠送' }).click()
  // The coupon id depends on the data, so only its form is checked. The user id must be that of
  // the customer found by the search.
  expect((await sending).postDataJSON()).toEqual({
    publishCouponToSpecUserDtos: [{ couponId: expect.stringMatching(/^\d{19}$/), count: 1 }],
    userId: '1836985000000000003',
  })
  await expectToast('操作成功')

  await press('更多')
  await page.getByRole('button', { name: '设置标签' }).click()
  await page.getByRole('button', { name: '请选择 会员标签' }).click()
  await pick('需要回访')
  await page.getByRole('button', { name: '保存' }).click()
  await expectToast('设置成功')
  await press('详情')
  // The pattern wants the tag after the name in the same header, so the detail page must already
  // show the tag that was just set.
  await expect(shown.locator('header.sheet')).toContainText(/陈思思.*需要回访/)
})

test("shows a customer's health file, reports, demands, service plans and purchases", async () => {
  const { page, shown, rows, press, tab, answer, expectToast, back } = await openHealth(
    `deatil?id=${customer}`,
  )
  const openSubTab = (name: string) => shown.getByRole('radio', { name, exact: true }).click()
  await expect(shown.locator('header.sheet')).toContainText('画像完成率100%')
  await expect(shown.getByText('艾灸足三里/每周两次')).toBeVisible()

  await tab('报告')
  await openSubTab('体质')
  await expect(rows.nth(1)).toContainText(/欧阳晓梅的体质报告.*体质:/)
  await tab('喜恶')
  await openSubTab('禁忌')
  await expect(shown.getByText('薰衣草精油')).toBeVisible()

  await tab('需求')
  await openSubTab('已满足')
  await expect(rows).toHaveCount(1)
  await expect(rows).toContainText('已关联 1 条客户规划')

  await tab('规划')
  const wish = '入睡困难，夜里醒两三次'
  // Finds the plan by the text of its demand. As the locator is evaluated anew, it looks for the
  // same plan under 已成交 later on.
  const plan = rows.filter({ hasText: wish })
  await plan.getByRole('button', { name: '设为已成交' }).click()
  // Cancelling must leave the plan as it is, so the same button can be clicked again.
  await answer('确定将该规划设为已成交吗?', '取消')
  await plan.getByRole('button', { name: '设为已成交' }).click()
  // The click above only opens the question. The request follows the answer, so it is enough to
  // start waiting here.
  const saving = page.waitForRequest((request) => request.url().endsWith('/servicePlan/save'))
  await answer('确定将该规划设为已成交吗?', '设为已成交')
  // Only the state of the plan changes. The other fields are sent unchanged.
  expect((await saving).postDataJSON()).toMatchObject({
    state: 3,
    bizType: 3,
    planAmount: 6280,
    fileId: ownFile,
  })
  await expectToast('设置成功')
  // The plan has to leave the open sub-tab as soon as its state changes.
  await expect(plan).toHaveCount(0)
  await openSubTab('已成交')
  await expect(plan.getByRole('button', { name: '设为已成交' })).toBeDisabled()

  await tab('日志')
  // Scrolls to the end before counting, so that rows which are only loaded on scrolling are
  // included.
  await scrollToLast(rows)
  await expect(rows).toHaveCount(13)

  await tab('数据')
  await expect(shown.locator('.display')).toContainText('当前资产')
  await expect(rows.filter({ hasText: '行为类型：购买商品' }).first()).toBeVisible()

  await press('更多')
  await answer('暂未上线，敬请期待', '知道了')
  await press('查看全部')
  await expect(shown.getByRole('heading', { name: '会员备注' })).toBeVisible()
  // Going back must return to the 数据 tab that was open before, not to the start of the page.
  await back()
  await expect(shown.locator('.display')).toContainText('当前资产')
})

test("shows a customer's new demands and service plans immediately", async () => {
  const { shown, rows, press, fill, tab, expectToast, pick } = await openHealth(`deatil?id=${customer}`)
  const choose = async (row: string, choice: string) => {
    await shown.getByRole('button', { name: row }).click()
    await pick(choice)
  }
  await tab('需求')
  await press('添加需求')
  await fill({ '客户问题/需求': '手脚冰凉，想在冬至前调理' })
  await choose('需求解决途径', '大健康')
  await choose('需求状态', '待跟进')
  await press('保存')
  await expectToast('操作成功')
  // Also used on the 规划 tab, where the new plan's row shows the text of its demand.
  const demand = rows.filter({ hasText: '手脚冰凉，想在冬至前调理' })
  await expect(demand).toContainText('已关联 0 条客户规划')

  await demand.getByRole('button', { name: '创建关联规划' }).click()
  await choose('业务类型', '大健康')
  await choose('规划周期', '按天规划')
  await fill({ 预计收款总额: '1200' })
  await press('保存')
  await expectToast('保存成功')
  // The counter goes from 0 to 1 after the plan is saved, without loading the page again.
  await expect(demand).toContainText('已关联 1 条客户规划')
  await tab('规划')
  await expect(demand).toContainText('预估收款金额：￥1200')

  // The form for a new demand must not contain the data of the demand that was edited before.
  await tab('需求')
  await demand.getByRole('button', { name: '修改' }).click()
  await choose('需求状态', '跟进中')
  await press('保存')
  await expectToast('操作成功')
  // With the state 跟进中, the demand no longer belongs in the sub-tab that is open.
  await expect(demand).toHaveCount(0)
  await press('添加需求')
  await expect(shown.getByRole('textbox', { name: '客户问题/需求' })).toHaveValue('')
})

test.each([customer, ownFile])(
  "opens a customer's health file by the id of the customer or of the file: %s",
  async (id) => {
    const { shown, rows, tab, answer } = await openHealth(`fileDetail?id=${id}`)
    // Both ids must lead to the same file, so the header has to show the customer's id even if the
    // page was opened with the file's id.
    await expect(shown.locator('header.sheet')).toContainText(customer)
    await expect(shown.getByText('下午三点后在家')).toBeVisible()

    await tab('报告')
    await expect(rows.first()).toContainText('完成至少三项检测')
    await expect(rows.last().getByRole('button', { name: '查看报告' })).toBeVisible()
    await tab('规划')
    // On this page, the 规划 tab only leads to a notice, which must be closed before the next tab
    // can be used.
    await answer('暂未上线，敬请期待', '知道了')
    await tab('需求')
    await expect(rows.first()).toContainText('需求填写人：吴美玲')
    // The first rows appear without scrolling. The count of 14 is checked only after the end of
    // the list has been reached.
    await scrollToLast(rows)
    await expect(rows).toHaveCount(14)
  },
)

test("shows the status and the balance of a member's cards", async () => {
  const { rows, tab } = await openHealth(`newDetail?id=${customer}`)
  await tab('卡项信息')
  await expect(rows.filter({ hasText: '正常' })).toContainText('卡内余额：￥55.00')
})

test('asks the user to select a shop before sending a gift or adding a service log', async () => {
  // `shopId` comes after the spread and so replaces any selection in the login data. This is why
  // the test calls `openApp` itself: `openHealth` has no parameter for the stored data.
  const stored = { ...(await loginStorageOf('owner')), shopId: '{"id":"-1"}' }
  const { page, shown, rows, answer } = userActions(
    await openApp(`${inject('app')}/#/${place}/list`, { stored }),
  )
  await rows.first().getByRole('button', { name: '赠送' }).click()
  await answer('请先选择门店', '取消')
  // Opens the log form by its address, so the list can't ask for a shop first and the form has to
  // do it.
  await page.goto(`${inject('app')}/#/${place}/components/addLog?userId=${customer}&id=${ownFile}`)
  await expect(shown.getByRole('button', { name: '选择门店' })).toBeVisible()
  // The wait for the button above makes this count meaningful. Without a shop, the page must offer
  // no field to type in.
  await expect(shown.getByRole('textbox')).toHaveCount(0)
})
