/*
 * Checks the upkeep pages of a shop: replies to reviews, freight templates and goods categories.
 * Each test opens its page with the owner's login data and works through the visible forms, first
 * with input that the app must refuse and then with input that it must store. The results are read
 * from the list that the app shows afterwards and, for the freight templates, also from the
 * request body. The steps of a test build on one another, since later ones edit or delete what
 * earlier ones created.
 */
import type { Page } from 'playwright-core'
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

/**
 * `expected` is passed on for the test below that loses a response on purpose.
 */
const open = async (route: string) =>
  openApp(`${inject('app')}/#/${route}`, { stored: await loginStorageOf('owner'), expected: lostAnswerError })

/**
 * The exact name matters, because many names here contain others: 回复 is part of 立即回复, and 编辑时令尝鲜
 * contains the name of the category itself.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

test('keeps the entered reply to a review if saving fails', async () => {
  const page = await open('adminPackage/pages/mall/goodsappraises/list')
  // Evaluated at each use, so once this review has a reply, the locator moves on to the next open
  // one. The answered review is therefore found by its reply text further down.
  const waiting = page.locator('.list > li').filter({ hasText: '立即回复' }).first()
  const reply = page.getByPlaceholder('请输入回复内容')
  // Seven characters repeated 30 times give 210, a length for which the test expects saving to
  // fail.
  const long = '谢谢您的支持！'.repeat(30)
  await waiting.getByRole('button').click()
  await press(page, '回复')
  await page.locator('.toast', { hasText: '请输入回复内容' }).waitFor()
  await reply.fill(long)
  await press(page, '回复')
  await page.getByText('回复失败，请重试').waitFor()
  await press(page, '取消')
  await reply.waitFor({ state: 'hidden' })

  await expect(page.getByText('卖家回复:谢谢您的支持')).toHaveCount(0)
  // Cancelling closes the form but must not discard the text, so opening it again shows the 210
  // characters.
  await waiting.getByRole('button').click()
  await expect(reply).toHaveValue(long)
  await reply.fill('谢谢您的支持！')
  // The reply gets through, but its response doesn't. The app must still find out that it worked
  // and report success.
  await loseNextAnswer(page, /goodsappraises$/)
  await press(page, '回复')
  await page.getByText('回复成功').waitFor()
  const answered = page.locator('.list > li').filter({ hasText: '卖家回复:谢谢您的支持！' })
  await expect(answered.getByText('回复时间')).toHaveCount(1)
  await expect(answered.getByRole('button')).toHaveCount(0)
})

test('creates a freight template of each type', async () => {
  const page = await open('businessPackage/pages/templateFreight/index')
  const fill = async (fields: Record<string, string>) => {
    for (const [label, text] of Object.entries(fields))
      await page.getByRole('textbox', { name: label, exact: true }).fill(text)
  }
  // Submits the form, waits until the list has a button with the template's name and returns the
  // body that was sent. Use it only where saving should succeed: if the form is refused before
  // sending, the wait for the request times out.
  const save = async (name: string) => {
    const saving = page.waitForRequest((request) => request.method() !== 'GET')
    await press(page, '提交')
    const sent = (await saving).postDataJSON()
    await page.getByRole('button', { name, exact: true }).waitFor()
    return sent
  }
  const common = { shopId: expect.any(String), isarea: false, sort: '9' }

  await press(page, '新增运费模板')
  await press(page, '提交')
  // A list of texts checks number and order too, so an empty form must report these six errors
  // together.
  await expect(page.getByRole('alert')).toHaveText([
    '请填写模板名称',
    '请填写首件、首体积、首重量',
    '请填写首运费',
    '请填写续件、续体积、续重量',
    '请填写续运费',
    '请输入排序字段',
  ])
  await page.getByRole('radio', { name: '按重量' }).click()
  const price = { '首重(kg)': '3', '首运费(元)': '18', '续重(kg)': '1', '续运费(元)': '4.5' }
  await fill({ 模板名称: '冷链专送', ...price, 排序: '9' })
  // Pressed directly and not through `save`, because the name is already taken. Only the name is
  // corrected afterwards; the other entries must have survived the refusal.
  await press(page, '提交')
  await page.getByText('模板名称已存在').waitFor()
  await fill({ 模板名称: '冷链次日达' })
  const numbers = { firstNum: '3', firstFreight: '18', continueNum: '1', continueFreight: '4.5' }
  const byWeight = {
    ...common,
    ...numbers,
    name: '冷链次日达',
    type: 1,
    chargeType: 2,
    step: [],
    defaultFlag: 0,
  }
  expect(await save('冷链次日达')).toEqual(byWeight)

  await press(page, '新增运费模板')
  await page.getByRole('radio', { name: '卖家包邮' }).click()
  await fill({ 模板名称: '满额包邮', 排序: '9' })
  await page.getByRole('switch', { name: '是否默认' }).click()
  // No first or further amounts are expected here, unlike in the template by weight. The switch
  // turns `defaultFlag` from 0 into 1.
  expect(await save('满额包邮')).toEqual({
    ...common,
    ...{ name: '满额包邮', type: 2, chargeType: 1, step: [], defaultFlag: 1 },
  })

  await press(page, '新增运费模板')
  await page.getByRole('radio', { name: '骑手配送' }).click()
  await press(page, '增加阶梯')
  await page.getByText('请输入起步距离').waitFor()
  await fill({ 模板名称: '夜间配送', 起步距离: '3', 起步价: '6', 排序: '9' })
  await press(page, '增加阶梯')
  await fill({ 阶梯1距离: '5', 阶梯1运费: '9' })
  await save('夜间配送')

  await press(page, '夜间配送')
  await press(page, '增加阶梯')
  // Step 1 ran from 3 to 5. Moving its end to 6 must also move the start of step 2, so the steps
  // become 3 to 6 and 6 to 8 without a gap or an overlap.
  await fill({ 阶梯2距离: '8', 阶梯2运费: '12', 阶梯1距离: '6' })
  expect(await save('夜间配送')).toMatchObject({
    type: 3,
    step: [
      { start: '3', end: '6', freight: '9' },
      { start: '6', end: '8', freight: '12' },
    ],
  })
})

test('adds a goods category, moves it below another one and deletes it', async () => {
  const page = await open('adminPackage/pages/goodscategory/index')
  const picker = page.getByRole('dialog', { name: '上级分类' })
  await press(page, '添加')
  await press(page, '保存')
  await page.locator('.toast', { hasText: '请输入分类名称' }).waitFor()
  await page.getByPlaceholder('请输入分类名称').fill('时令尝鲜')
  await page.getByRole('radio', { name: '是', exact: true }).click()
  await press(page, '保存')

  await press(page, '编辑时令尝鲜')
  await page.getByRole('button', { name: '上级分类 顶级分类' }).click()
  // The category itself is offered in the picker but must be refused. The picker stays open, so
  // the next clicks continue in it.
  await picker.getByRole('button', { name: '时令尝鲜', exact: true }).click()
  await page.getByText('不能移到自己或自己的下级分类').waitFor()
  await picker.getByRole('button', { name: '展开新鲜水果' }).click()
  await picker.getByRole('button', { name: '柑橘', exact: true }).click()
  await page.getByText('新鲜水果 | 柑橘', { exact: true }).waitFor()
  await press(page, '保存')

  // The list reloads after saving. Until then, it shows the category at its old place.
  await expect(page.getByRole('button', { name: '编辑时令尝鲜' })).toHaveCount(0)
  await press(page, '展开新鲜水果')
  await press(page, '展开柑橘')
  await press(page, '编辑时令尝鲜')
  await page.getByRole('button', { name: '上级分类 新鲜水果 | 柑橘' }).waitFor()
  await page.getByRole('dialog', { name: '商品分类' }).getByRole('button', { name: '关闭' }).click()
  await press(page, '删除时令尝鲜')
  await userActions(page).answer('确定删除 时令尝鲜 这条分类吗')
  // The inexact name also covers the edit and delete buttons of the category. `first()` avoids an
  // error for several matches, and the wait ends only when none is left.
  await page.getByRole('button', { name: '时令尝鲜' }).first().waitFor({ state: 'detached' })
  // Deleting the child must leave its parent in place.
  await expect(page.getByRole('button', { name: '柑橘', exact: true })).toHaveCount(1)
})
