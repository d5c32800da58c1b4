/*
 * Tests promotions in a browser on their way from the list through the form and back to the list.
 * openList opens a list as the owner and adds helpers for the form's pickers, sheets and questions
 * to the shared user actions. The tests fill in the form, compare the data of the POST or PUT
 * request with the expected promotion, and then look for the promotion in the tabs of the list.
 * Since new promotions are changed, stopped or restarted later in the same test, the steps within
 * a test depend on their order.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const id = expect.stringMatching(/^\d{19}$/)

async function openList(route: string) {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/${route}`, {
    stored: await loginStorageOf('owner'),
  })
  const actions = userActions(page)
  const { shown, press } = actions
  return {
    ...actions,
    // Matches rows that contain the text anywhere, so a name that is part of another name would
    // find both rows.
    row: (name: string) => actions.rows.filter({ hasText: name }),
    choose: (name: string) => shown.getByRole('radio', { name, exact: true }).click(),

    /** Selects a year in the date picker that a row opens. */
    async pickYear(row: string, year: number) {
      await shown.getByRole('button', { name: row }).click()
      await actions.turnWheels(String(year))
    },

    // Returns the sheet so that the caller can continue in it, for example with a search that
    // finds nothing.
    async addGoods(name: string) {
      await shown.getByRole('button', { name: /^选择商品/ }).click()
      const sheet = page.getByRole('dialog', { name: '选择商品' })
      await sheet.getByRole('textbox').fill(name)
      await sheet.getByRole('button', { name: '搜索' }).click()
      await sheet.getByRole('button', { name: `添加${name}` }).click()
      return sheet
    },

    async addRegion(...names: string[]) {
      await shown.getByRole('button', { name: /^请选择地区/ }).click()
      const sheet = page.getByRole('dialog', { name: '选择地区' })
      // Each name is clicked in its own list box, from the province down to the district: 江苏省 in
      // the first, 苏州市 in the second, 吴中区 in the third. The position is necessary because a name
      // can occur on two levels, as 北京市 does.
      for (const [at, name] of names.entries())
        await sheet.getByRole('listbox').nth(at).getByRole('option', { name, exact: true }).click()
      await sheet.getByRole('button', { name: /完成|Confirm/ }).click()
      await sheet.waitFor({ state: 'hidden' })
    },

    // Presses the last button of the question, so this relies on the confirming button being the
    // last one.
    async confirm(text: string) {
      const question = page.getByRole('alertdialog').filter({ hasText: text })
      await question.getByRole('button').last().click()
    },

    /** Saves the promotion and returns the data of the request. */
    async saveAndReadRequest(method: 'POST' | 'PUT') {
      // The wait starts before the button is pressed, or a fast request could be missed.
      const saving = waitForPromotionRequest(page, method)
      await press('确认创建')
      return (await saving).postDataJSON()
    },
  }
}

/**
 * The method has to be given because the app also loads promotions from addresses below this one.
 */
const waitForPromotionRequest = (page: Page, method: string) =>
  page.waitForRequest((one) => one.method() === method && one.url().includes('/mall/marketActivity'))

const nextYear = new Date().getFullYear() + 1
/**
 * Accepts any date, not only the current one. What it checks is that a promotion starts at
 * midnight, while the end is expected at 23:59:59.
 */
const today = expect.stringMatching(/^\d{4}-\d\d-\d\d 00:00:00$/)
const nextYearAt = (time: string) => expect.stringMatching(new RegExp(`^${nextYear}-\\d\\d-\\d\\d ${time}$`))

test('creates a money-off promotion, then changes, stops, restarts and deletes it', async () => {
  const list = await openList('fullDecrement/fullDecrement')
  const { page, shown, press, tab, row, field } = list
  // The characters & and % have a special meaning in URLs, so this name would suffer if it were
  // passed on in a URL without encoding.
  const name = '满百立减 A&B 100%'
  await press('创建活动')
  await press('确认创建')
  // Saving the empty form must show all messages at once. With an array, toHaveText requires
  // exactly these five in this order.
  await expect(shown.getByRole('alert')).toHaveText([
    '请输入活动名称',
    '请选择活动开始时间',
    '请选择活动结束时间',
    '满减规则必须填写大于0的数字',
    '请选择活动商品',
  ])
  await field('活动名称:').fill(name)
  await list.pickYear('活动开始时间', nextYear - 1)
  await list.pickYear('活动结束时间', nextYear)
  await list.addGoods('武鸣沃柑')
  await list.addGoods('巨峰葡萄')
  await list.addRegion('江苏省', '苏州市', '吴中区')
  await list.addRegion('广东省', '东莞市', '虎门镇')
  await field('满').fill('100')
  // Text that isn't a number has to be refused like an empty field. Everything else is filled in
  // by now, so only this value can prevent saving.
  await field('减').fill('十元')
  await press('确认创建')
  await list.expectToast('满减规则必须填写大于0的数字')

  await field('减').fill('10')
  const created = await list.saveAndReadRequest('POST')
  // Each region is sent as a path of three codes, one for each level: 江苏省, 苏州市 and 吴中区 become
  // 320000, 320500 and 320506. The result is kept in `created`, because the later change is
  // compared with it.
  expect(created).toEqual({
    type: 1,
    name,
    beginTime: today,
    endTime: nextYearAt('23:59:59'),
    spuType: 1,
    condition: 1,
    costType: 1,
    rules: [{ condition: '100', value: '10' }],
    spuIds: [id, id],
    area: [
      ['320000', '320500', '320506'],
      ['440000', '441900', '441912'],
    ],
    adaptUser: 1,
    shopIds: [id],
    useRule: { danping: false, coupon: false },
  })

  await shown.getByText('活动创建完成').waitFor()
  await press('查看已创建活动')
  await expect(row(name)).toContainText(/活动类型：满减\s*活动地区：江苏省-苏州市-部分区域/)
  await row(name).getByRole('button', { name: '编辑' }).click()
  // Waits for the stored promotion to appear in the form. Input entered earlier could be
  // overwritten when it loads.
  await expect(shown.getByText('广东省-东莞市-虎门镇')).toBeVisible()
  await field('减').fill('12')
  await shown.getByRole('checkbox', { name: '优惠券类折扣' }).click()
  // A change sends the whole promotion again with its id, not only the fields that differ.
  expect(await list.saveAndReadRequest('PUT')).toEqual({
    ...created,
    id,
    rules: [{ condition: '100', value: '12' }],
    useRule: { danping: false, coupon: true },
  })

  await press('查看已创建活动')
  const stopping = waitForPromotionRequest(page, 'PUT')
  await row(name).getByRole('button', { name: '中止' }).click()
  await list.confirm('是否确认终止当前活动?')
  // Unlike a change in the form, stopping sends only the id and the new status.
  expect((await stopping).postDataJSON()).toEqual({ id, status: 3 })
  await list.expectToast('终止成功')
  await expect(row(name)).toHaveCount(0)

  await tab('已结束')
  await row(name).getByText(name).click()
  await expect(shown.getByText('满100元，减12元')).toBeVisible()
  await press('修改活动')
  await press('确认创建')
  // The end date is still in the future, but the promotion was stopped. Saving would start it
  // again, so the form asks first.
  await list.confirm('活动已结束，保存后会重新开始')
  await press('查看已创建活动')
  await tab('进行中')
  await row(name).getByText(name).click()
  await expect(shown.getByText('进行中')).toBeVisible()
  await press('删除活动')
  await list.confirm('确定删除此活动么？')
  // Waiting for another promotion shows that the list has loaded. On a list that is still empty,
  // the count of 0 below would prove nothing.
  await expect(row('会员日两件八八折')).toBeVisible()
  await expect(row(name)).toHaveCount(0)
})

test('creates a percentage discount with several tiers', async () => {
  const list = await openList('fullDecrement/fullDecrement')
  const { shown, press, row, field, choose } = list
  await press('创建活动')
  await choose('满折')
  await choose('按件数')
  await choose('阶梯满减')
  await press('增加规则')
  await press('增加规则')
  // Choosing 重复满减 leaves a single rule. Going back to 阶梯满减 must not bring the dropped tiers back:
  // after one more 增加规则, the request below contains exactly two rules.
  await choose('重复满减')
  await expect(field('满')).toHaveCount(1)
  await choose('阶梯满减')
  await press('增加规则')
  // The first tier can't be deleted, so at least one rule remains.
  await expect(shown.getByRole('button', { name: '删除', exact: true }).first()).toBeDisabled()
  await field('满').first().fill('2')
  await field('打').first().fill('9')
  await field('满').last().fill('5')
  await field('打').last().fill('7.5')

  await list.addGoods('武鸣沃柑')
  // Once goods are selected, this choice is locked. That's why the test tries the kinds of rules
  // before it adds goods.
  await expect(shown.getByRole('radio', { name: '重复满减' })).toBeDisabled()
  // Adding the same goods again must only show a message. The request below still contains a
  // single id.
  const sheet = await list.addGoods('武鸣沃柑')
  await list.expectToast('此商品已存在，请勿重复添加')
  await sheet.getByRole('textbox').fill('没有的商品')
  await sheet.getByRole('button', { name: '搜索' }).click()
  await sheet.getByText('暂无数据').waitFor()
  await sheet.getByRole('button', { name: '关闭' }).click()
  await list.addRegion('北京市', '北京市', '东城区')
  await list.addRegion('北京市', '北京市', '东城区')
  await list.expectToast('此地区已存在，请勿重复添加')
  // Choosing 全国 has to discard the region selected before, so `area` is empty in the request.
  await choose('全国')
  await field('活动名称:').fill('两件九折')
  // A start in the next year puts the promotion in the tab 待生效.
  await list.pickYear('活动开始时间', nextYear)
  await list.pickYear('活动结束时间', nextYear + 1)

  const consent = shown.getByRole('checkbox', { name: '我已阅读并同意' })
  // Consent is given from the start, so the first click withdraws it and the second one gives it
  // again.
  await consent.click()
  await press('确认创建')
  await list.expectToast('请同意《商家自营销协议》')
  await consent.click()
  expect(await list.saveAndReadRequest('POST')).toMatchObject({
    type: 2,
    condition: 2,
    costType: 2,
    rules: [
      { condition: '2', value: '9' },
      { condition: '5', value: '7.5' },
    ],
    spuIds: [id],
    area: [],
  })
  await press('查看已创建活动')
  await list.tab('待生效')
  await expect(row('两件九折')).toContainText('满折')
  // After creating the promotion, the list is the first page in the history, so there is no back button.
  await expect(shown.getByRole('button', { name: '返回' })).toHaveCount(0)
})

test('creates a promotion with the second item at half price', async () => {
  const list = await openList('halfPrice/index')
  const { shown, press, tab, row, field, choose } = list
  await press('创建活动')
  await field('活动名称:').fill('鲜奶第二份半价')
  await list.pickYear('活动开始时间', nextYear - 1)
  await list.pickYear('活动结束时间', nextYear)
  await press('确认创建')
  await list.expectToast('请选择活动商品')
  await list.addGoods('低温鲜牛奶 950ml')
  await choose('指定地区')
  await shown.getByText('请选择地区，不选则全国有效').waitFor()
  await list.addRegion('上海市', '上海市', '徐汇区')
  const created = await list.saveAndReadRequest('POST')
  // toEqual also proves that this kind of promotion sends neither `rules` nor a `condition`, in
  // contrast to the money-off promotion.
  expect(created).toEqual({
    type: 3,
    name: '鲜奶第二份半价',
    beginTime: today,
    endTime: nextYearAt('23:59:59'),
    spuType: 1,
    costType: 2,
    spuIds: [id],
    area: [['310000', '310100', '310104']],
    adaptUser: 1,
    shopIds: [id],
    useRule: { danping: false, coupon: false },
  })
  await press('查看已创建活动')

  await row('鲜奶第二份半价').getByText('活动商品数：1').click()
  await press('修改活动')
  await expect(shown.getByRole('radio', { name: '指定地区' })).toBeChecked()
  await expect(shown.getByText('上海市-上海市-徐汇区')).toBeVisible()
  await field('活动名称:').fill('鲜奶半价')
  expect(await list.saveAndReadRequest('PUT')).toEqual({ ...created, id, name: '鲜奶半价' })
  await press('查看已创建活动')
  await expect(row('鲜奶半价')).toBeVisible()

  await tab('已结束')
  // The form opens with the old dates of the ended promotion. It must refuse to save until the
  // user selects an end in the future.
  await press('重新发起')
  await choose('全国')
  await press('确认创建')
  await list.expectToast('活动结束时间已过，请重新选择')
  await list.pickYear('活动结束时间', nextYear)
  expect(await list.saveAndReadRequest('PUT')).toMatchObject({ area: [], endTime: nextYearAt('23:59:59') })
  await press('查看已创建活动')
  await expect(shown.getByText('暂无相关数据')).toBeVisible()
  await tab('进行中')
  await expect(row('冬至第二份半价')).toBeVisible()
  // After creating the promotion, the list is the first page in the history, so there is no back button.
  await expect(shown.getByRole('button', { name: '返回' })).toHaveCount(0)
})

test('creates a promotion with a free second item', async () => {
  const list = await openList('halfPrice/index')
  const { shown, press, row, choose } = list
  await press('创建活动')
  await choose('买一送一')
  await shown.getByText('购买同一个活动商品，第二件0元。（第三件恢复原价）').waitFor()
  await list.field('活动名称:').fill('沃柑买一送一')
  await list.pickYear('活动开始时间', nextYear - 1)
  await list.pickYear('活动结束时间', nextYear)
  await list.addGoods('武鸣沃柑')
  expect(await list.saveAndReadRequest('POST')).toMatchObject({ type: 4, area: [], costType: 2 })
  // The back button must lead to the list. If it led to the form, the user could create the promotion twice.
  await shown.getByText('活动创建完成').waitFor()
  await press('返回')
  await expect(row('沃柑买一送一')).toBeVisible()
})

test("shows no save button for a promotion that hasn't loaded", async () => {
  const list = await openList('fullDecrement/fullDecrement')
  const { page, shown, rows, press, field } = list
  // The pattern ends with an id, so it affects a single promotion and not the list. With `times:
  // 1`, only the first attempt fails, and 重新加载 gets the real answer.
  await page.route(
    /marketActivity\/\d+$/,
    (route) => route.fulfill({ json: { code: 1, msg: '活动正在结算' } }),
    {
      times: 1,
    },
  )
  await rows.first().getByRole('button', { name: '编辑' }).click()
  await shown.getByText('活动正在结算').waitFor()
  // The message is already visible here, so the button isn't just late. With a button, the user
  // could replace the stored promotion with an empty form.
  await expect(shown.getByRole('button', { name: '确认创建' })).toHaveCount(0)
  await press('重新加载')
  await expect(field('活动名称:')).toHaveValue('会员日两件八八折')
})
