/*
 * Tests the forms for demands, service plans and service logs of one customer's health file.
 * `openForm` opens a form by its address with a shop already selected and returns the page
 * actions, extended by `choose` and `bodiesSentTo`. The tests fill in a form, save it inside
 * `bodiesSentTo` where the sent data matters, and compare the recorded bodies. Several tests lose
 * or refuse a response in between, to check that the app neither stores an entry twice nor drops
 * input.
 */
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import {
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

/**
 * The ids stay strings. With 19 digits they exceed the largest integer that a JavaScript number
 * holds exactly, so converting them would change the last digits.
 */
const file = '1688538000000000017'
const userId = '1836985000000000001'
const shopId = '1512740000000000001'
const shopName = '城南鲜果生活超市（吴中路旗舰店）'

/**
 * `more` is appended to the query, so it can add a parameter or repeat one. `options` is spread
 * last and can override the defaults.
 */
async function openForm(name: string, more = '', options: StartOptions = {}) {
  const query = `id=${file}&userId=${userId}${more}`
  const address = `${inject('app')}/#/businessPackage/pages/healthServer/components/${name}?${query}`
  const stored = {
    ...(await loginStorageOf('owner')),
    shopId: JSON.stringify({ id: shopId, name: shopName }),
  }
  const page = await openApp(address, { stored, expected: lostAnswerError, ...options })
  const actions = userActions(page)
  return {
    ...actions,
    address,
    choose: async (row: string, choice: string) => {
      await actions.shown.getByRole('button', { name: row }).click()
      await actions.pick(choice)
    },
    /** Returns the bodies of the requests that an action sends to an address. */
    async bodiesSentTo(address: string, action: () => Promise<unknown>) {
      // Records only while `action` runs, so the action must itself wait for a visible result such
      // as a toast. A request that starts later is missed. The address has to be the end of the
      // URL, without a query after it.
      const bodies: object[] = []
      // The body is parsed only for matching requests, and `void` discards the result of the
      // expression.
      const note = (request: { url(): string; postDataJSON(): object }) =>
        void (request.url().endsWith(address) && bodies.push(request.postDataJSON()))
      page.on('request', note)
      await action()
      page.off('request', note)
      return bodies
    },
  }
}

test("records a customer's demand only once if the response is lost", async () => {
  // The demand must be stored for the customer of the health file, even if a link names another account.
  const { page, press, choose, fill, expectToast, shown, bodiesSentTo } = await openForm(
    'customerDemand',
    '&userId=1',
  )
  await press('保存')
  await expectToast('请输入需求描述')
  await expect(shown.getByRole('alert')).toHaveText(['请输入需求描述', '请选择需求途径', '请选择跟进状态'])

  await fill({ '客户问题/需求': '午后头晕，站久了腿肿' })
  await choose('需求解决途径', '生美')
  await choose('需求状态', '待跟进')
  // The entry is created but the app never hears of it. It must report success without a second
  // create request, which would show up as another item in `bodies`.
  await loseNextAnswer(page, /customerDemand\/create/)
  const bodies = await bodiesSentTo('/customerDemand/create', async () => {
    await press('保存')
    await expectToast('操作成功')
  })
  const description = '午后头晕，站久了腿肿'
  // `userId` is the customer's id from the constant above, not the 1 that the link added.
  const fields = { userId, fileId: file, shopId, commitUserId: 'owner' }
  expect(bodies).toEqual([{ description, resolveWay: '生美', state: 1, $state: '待跟进', ...fields }])
})

test("keeps the fields of a customer's demand that the form doesn't show", async () => {
  const demandId = '1762089000000000002'
  const { page, address, press, choose, field, expectToast, shown, bodiesSentTo } = await openForm(
    'customerDemand',
    `&demandId=${demandId}`,
  )
  await expect(field('客户问题/需求')).toHaveValue('换季时两颊泛红发干，想修复皮肤屏障')
  await choose('需求状态', '已满足')
  const [body] = await bodiesSentTo('/customerDemand/modify', async () => {
    await press('保存')
    await expectToast('操作成功')
  })
  // The form was used only to change the state. `planCount` and `createTime` come from the loaded
  // record and would be missing if the app sent just the form's fields.
  expect(body).toMatchObject({
    id: demandId,
    state: 3,
    $state: '已满足',
    planCount: 1,
    commitUserId: 'owner',
  })
  expect(body).toHaveProperty('createTime')

  // The tab bar shows that the app has left the form. Only then is the address loaded again, to
  // read the stored state.
  await page.locator('.tabbar').waitFor()
  await page.goto(address)
  await expect(shown.getByRole('button', { name: '需求状态' })).toContainText('已满足')
})

test('sends only the refused service plans again', async () => {
  const demandId = '1762089000000000014'
  const { page, press, choose, fill, turnWheels, expectToast, shown, bodiesSentTo } = await openForm(
    'plan',
    `&demandId=${demandId}`,
    { isOpenedByApp: true },
  )
  // A further plan may only be added once the current one is complete. The message names the plan
  // by its number.
  await press('+添加规划')
  await expectToast('请填写规划 1')
  await choose('业务类型', '医美')
  await choose('规划周期', '按天规划')
  await shown.getByRole('button', { name: '预计到店日期' }).click()
  // Next year, so the day lies in the future whenever the test runs. In 2026 this gives
  // 2027-01-15, which is split into the values for the three wheels.
  const day = `${new Date().getFullYear() + 1}-01-15`
  await turnWheels(...day.split('-'))
  await fill({ 预计收款总额: '12800' })
  await press('+添加规划')
  await press('保存')
  await expectToast('请填写规划 2')
  await choose('规划类型', '消费')
  await choose('规划周期', '按周期规划')
  await fill({ 预计消费总额: '98000000' })

  const refusal = { code: 1, msg: '预计金额过大' }
  // Refuses only the plan whose body contains 98000000. The plan over 12800 goes on to the real
  // back end, so one click on save has two different outcomes.
  await page.route(/servicePlan\/save/, (route) =>
    route.request().postData()!.includes('98000000') ? route.fulfill({ json: refusal }) : route.fallback(),
  )
  const [first, second] = await bodiesSentTo('/servicePlan/save', async () => {
    await press('保存')
    await expectToast('预计金额过大')
  })
  const common = { fileId: file, userId, demandId, bizType: 2, $bizType: '医美', state: 1 }
  expect(first).toEqual({
    ...common,
    ...{ planType: 1, $planType: '收款', planCycle: 1, $planCycle: '按天规划', planAmount: '12800' },
    ...{ comingBeginDate: day, comingEndDate: '' },
  })
  // The business type was chosen for plan 1 only, yet plan 2 must carry it as well.
  expect(second).toMatchObject({ ...common, planType: 2, planCycle: 2, planAmount: '98000000' })

  // The first plan was saved, so it can't be edited any more. The second plan was refused and can be corrected.
  await fill({ 预计消费总额: '9800' })
  await press('规划 1')
  await expect(shown.getByRole('textbox', { name: '预计收款总额' })).toBeDisabled()
  // Only one body may follow, that of plan 2. Its new amount 9800 no longer matches the refusing
  // handler.
  const again = await bodiesSentTo('/servicePlan/save', async () => {
    await press('保存')
    await expectToast('保存成功')
  })
  expect(again).toEqual([{ ...second, planAmount: '9800' }])
})

test("doesn't take the user's own changes to a stored plan for a colleague's after a lost response", async () => {
  const planId = sampleIdGenerator('serviceplan')()
  const { page, press, answer, field, expectToast } = await openForm('plan', `&planId=${planId}`)
  // Filling waits for the form, so the plan is loaded before the handler below exists. The first
  // version thus has no `readCount`, and later reads return 1, 2 and so on.
  await field('预计收款总额').fill('900')
  // Some back ends count how often a plan was read.
  let count = 0
  await page.route('**/servicePlan/detail/*', async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = await response.json()
    await route.fulfill({ response, json: { ...reply, data: { ...data, readCount: ++count } } })
  })
  await loseNextAnswer(page, '**/servicePlan/save')
  await press('保存')
  await answer('没有收到答复')
  // The stored plan now differs from the loaded one by the user's own 900 and by the read count.
  // Neither may count as a colleague's change, so this attempt must succeed without a question.
  await press('保存')
  await expectToast('保存成功')
})

test('saves a service log with its content, time and staff member', async () => {
  const { press, choose, fill, shown, turnWheels, expectToast, bodiesSentTo } = await openForm('addLog')
  await fill({ 服务内容: '肩颈舒缓护理\n右侧较紧', 增值护理盘点: '赠送手部护理一次' })
  await shown.getByRole('button', { name: '护理时间' }).click()
  // The wheels are year, month, day, hour and minute. The app adds the seconds, which gives
  // 2024-03-05 09:07:00.
  await turnWheels('2024', '03', '05', '09', '07')
  await choose('服务人', '沈国强')
  const [body] = await bodiesSentTo('/serviceLog/create', async () => {
    await press('保存')
    await expectToast('新增成功')
  })
  // The test typed neither the shop's name nor the customer's. The app has to add the shop from
  // the stored selection and take the customer's name from the data it loaded.
  expect(body).toEqual({
    ...{ userId, fileId: file, shopId, shopName, realName: '欧阳晓梅' },
    serviceContent: '肩颈舒缓护理\n右侧较紧',
    serviceInventory: '赠送手部护理一次',
    createTime: '2024-03-05 09:07:00',
    ...{ serviceUserId: '1854808000000000002', serviceNickname: '沈国强' },
  })
})
