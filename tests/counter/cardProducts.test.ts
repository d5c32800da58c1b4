import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  userActions,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  pickInSheet,
  loginStorageOf,
  topPage,
} from '../browser'

setUpTestBrowser()

const openList = async (username = 'clerk') =>
  openApp(`${inject('app')}/#/businessPackage/pages/card/cardOptionManage/index`, {
    stored: await loginStorageOf(username),
  })

const press = (page: Page, name: string | RegExp) =>
  topPage(page).getByRole('button', { name, exact: true }).click()
const type = (page: Page, name: string, text: string) =>
  topPage(page).getByRole('textbox', { name, exact: true }).fill(text)
const chooseRadio = (page: Page, row: string, name: string) =>
  topPage(page).getByRole('group', { name: row }).getByRole('radio', { name, exact: true }).click()
const rowOf = (page: Page, name: string) => topPage(page).locator('.list > li').filter({ hasText: name })
const sheet = (page: Page, title: string) => page.getByRole('dialog', { name: title })

async function choosePicture(page: Page) {
  await choosePictures(topPage(page).getByRole('button', { name: '选择图片' }), 'card')
  await page.getByText('上传成功').waitFor()
}

/** Adds a gift with a quantity to the card product. */
async function give(page: Page, row: string, things: string, name: string, count: string) {
  await topPage(page).getByRole('button', { name: row }).click()
  const gifts = sheet(page, `赠送${things}`)
  await gifts.getByRole('button', { name: `增加${things}` }).click()
  await pickInSheet(page, name)
  await gifts.getByRole('textbox').last().fill(count)
  await gifts.getByRole('button', { name: `选择${things}信息` }).click()
}

/** Saves the form and returns the body of the request. */
async function saved(page: Page, method: 'POST' | 'PUT') {
  const saving = page.waitForRequest((one) => one.method() === method && /rechargecard\/$/.test(one.url()))
  await press(page, '保 存')
  return (await saving).postDataJSON()
}

const id = expect.stringMatching(/^\d{19}$/)

test('creates a card product, edits it, gives a card to a customer and makes the product void', async () => {
  const page = await openList()
  const name = '焕肤卡 A&B #1 50%'
  await press(page, '新增卡项')
  await type(page, '卡名称', name)
  await choosePicture(page)
  await type(page, '充值金额', '1000')
  await type(page, '卡内余额', '1000')
  await type(page, '赠送金额', '88.8')
  await give(page, '赠送优惠券', '优惠券', '新客立减券', '3')
  // If the user closes the sheet without confirming, the selected coupons stay.
  await press(page, '赠送优惠券 已选择 新客立减券....')
  const coupons = sheet(page, '赠送优惠券')
  await coupons.getByRole('button', { name: '删除新客立减券' }).click()
  await coupons.getByRole('button', { name: '关闭' }).click()
  await userActions(page).answer('还没有保存', '离开')
  await press(page, '赠送优惠券 已选择 新客立减券....')
  await expect(coupons.getByRole('textbox')).toHaveValue('3')
  await coupons.getByRole('button', { name: '关闭' }).click()
  await type(page, '赠送积分', '100')
  await give(page, '赠送服务', '服务', '首席设计师剪发', '')
  await press(page, '设置商品 特价权益')
  await sheet(page, '设置特价权益').getByRole('button', { name: '增加商品' }).click()
  await sheet(page, '选择商品信息').getByRole('checkbox').first().click()
  await sheet(page, '选择商品信息').getByRole('button', { name: '选择商品信息' }).click()
  await sheet(page, '设置特价权益').getByRole('button', { name: '确认' }).click()
  await press(page, '保 存')
  await page.getByRole('alert').getByText('请输入正确的折扣').waitFor()
  await press(page, /^设置商品/)
  await sheet(page, '设置特价权益').getByRole('textbox').fill('8.5')
  await sheet(page, '设置特价权益').getByRole('button', { name: '确认' }).click()
  await chooseRadio(page, '发卡数量', '限制数量')
  await type(page, '限制数量', '1')
  await chooseRadio(page, '分销设置', '开启')
  await press(page, '分销规则 请选择分销规则')
  await pickInSheet(page)
  await type(page, '分佣基数', '10000')
  await press(page, '保 存')
  await userActions(page).answer('分佣基数10000元远高于价格1000元', '取消')
  await type(page, '分佣基数', '')

  const right = { discount: null, discountType: null }
  expect(await saved(page, 'POST')).toEqual({
    shopId: id,
    name,
    cardType: 1,
    icon: expect.stringMatching(/^http.*/),
    amount: '1000',
    balance: '1000',
    giveAmount: '88.8',
    effectiveType: 2,
    effectiveValue: 30,
    effectiveDate: '',
    onlineBuy: 0,
    scope: 3,
    num: '1',
    distributionFlag: 'true',
    distributionId: expect.any(String),
    distributionName: '门店统一分佣（10%）',
    commissionBase: '',
    descrition: '',
    sort: '',
    ris: [
      { id, risType: 1, rights: [{ rightId: id, num: 3, ...right }] },
      { id, risType: 2, rights: [{ num: '100' }] },
      { id, risType: 3, rights: [{ rightId: id, num: 1, ...right }] },
      { id, risType: 4, rights: [{ rightId: id, num: null, discount: '8.5', discountType: 1 }] },
    ],
  })

  const row = rowOf(page, name)
  await expect(row).toContainText('有效期：30天有效')
  const loading = page.waitForResponse(/\/mall\/rechargecard\/\d+$/)
  await row.getByRole('button', { name: '编辑' }).click()
  const { data: stored } = await (await loading).json()
  await expect(topPage(page).getByText('已选择 新客立减券....')).toBeVisible()
  const sent = await saved(page, 'PUT')
  expect(stored).toMatchObject(sent)
  expect(Object.keys(sent).sort()).toEqual(Object.keys(stored).sort())

  const colleague = await openList()
  const listed = rowOf(colleague, name)
  await expect(listed).toContainText('销量：0')
  await row.getByRole('button', { name: '发卡' }).click()
  const granting = sheet(page, '发卡')
  const grant = () => granting.getByRole('button', { name: '确认发卡' }).click()
  await grant()
  await page.getByText('请先选择用户！').waitFor()
  await granting.getByRole('textbox').fill('13')
  await page.keyboard.press('Enter')
  await granting.getByRole('radio').nth(1).click()
  await grant()
  await page.getByText('发放成功').waitFor()
  await expect(row).toContainText('销量：1')
  // This list is outdated and still shows 0 sold cards. The warning must show the current number of sold cards.
  await listed.getByRole('button', { name: '作废' }).click()
  await userActions(colleague).answer(`“${name}”，销量：1`, '再考虑下')

  // Only one card of this product can be issued, so the back end refuses a second one. The selected customer must stay selected.
  await row.getByRole('button', { name: '发卡' }).click()
  await granting.getByRole('textbox').fill('13')
  await page.keyboard.press('Enter')
  await granting.getByRole('radio').nth(2).click()
  await grant()
  await page.getByText('发卡失败：该卡已达发卡数量上限').waitFor()
  await expect(granting.getByRole('radio').nth(2)).toBeChecked()
  await granting.getByRole('button', { name: '关闭' }).click()

  await row.getByRole('button', { name: '作废' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确认作废' }).click()
  await page.getByText('作废成功').waitFor()
  await expect(row).toContainText('失效')
  await expect(row.getByRole('button')).toHaveText(['编辑', '发卡', '明细'])
})

test('keeps the entered data if the back end refuses a new card product', async () => {
  const page = await openList()
  await press(page, '新增卡项')
  await chooseRadio(page, '卡类型', '次卡')
  await press(page, '保 存')
  await expect(page.getByRole('alert')).toHaveText([
    '请填写卡名称',
    '请上传图片',
    '请填写金额',
    '请填写卡内余额',
    '服务项必传!',
  ])
  await type(page, '卡名称', '剪发卡')
  await choosePicture(page)
  await type(page, '充值金额', '一百')
  await type(page, '卡内余额', '0')
  await give(page, '赠送服务', '服务', '首席设计师剪发', '10')
  await press(page, '保 存')
  await expect(page.getByRole('alert')).toHaveText('请输入正确的金额')
  await type(page, '充值金额', '100')
  const refusal = { code: 1, msg: '卡名称已存在' }
  await page.route('**/mall/rechargecard/', (route) => route.fulfill({ json: refusal }), { times: 1 })
  await press(page, '保 存')
  const dialog = page.getByRole('alertdialog')
  await expect(dialog).toContainText('操作失败！')
  await expect(dialog).toContainText('卡名称已存在')
  await dialog.getByRole('button').click()

  await expect(topPage(page).getByRole('textbox', { name: '卡名称' })).toHaveValue('剪发卡')
  expect((await saved(page, 'POST')).ris).toMatchObject([{ risType: 3, rights: [{ num: 10 }] }])
  // The list switches to the type of the new card product.
  await expect(rowOf(page, '剪发卡')).toContainText('￥100.00')
})

test('asks before saving more services for a card product whose price a colleague has lowered', async () => {
  const [mine, other] = [await openList(), await openList('salon')]
  for (const page of [mine, other]) {
    await topPage(page).getByRole('tab', { name: '次卡' }).click()
    await rowOf(page, '剪发10次卡').getByRole('button', { name: '编辑' }).click()
  }
  await type(other, '充值金额', '480')
  await saved(other, 'PUT')
  await userActions(other).expectToast('操作成功')

  await press(mine, /^赠送服务/)
  await sheet(mine, '赠送服务').getByRole('textbox').first().fill('30')
  await sheet(mine, '赠送服务').getByRole('button', { name: '选择服务信息' }).click()
  await press(mine, '保 存')
  const saving = mine.waitForRequest((one) => one.method() === 'PUT')
  await userActions(mine).answer('“充值金额”现在是“480”，确定要保存吗？')
  const { amount, ris } = (await saving).postDataJSON()
  expect([amount, ris[0].rights[0].num].map(Number)).toEqual([480, 30])
})

test('gives a card to a customer only once if the response gets lost', async () => {
  const page = await openApp(`${inject('app')}/#/businessPackage/pages/card/cardOptionManage/index`, {
    stored: await loginStorageOf('clerk'),
    expected: lostAnswerError,
  })
  const row = rowOf(page, '尊享储值卡')
  const sold = Number(/销量：(\d+)/.exec((await row.textContent())!)![1])
  await row.getByRole('button', { name: '发卡' }).click()
  const granting = sheet(page, '发卡')
  await granting.getByRole('textbox').fill('13')
  await page.keyboard.press('Enter')
  await granting.getByRole('radio').nth(1).click()
  const grant = () => granting.getByRole('button', { name: '确认发卡' }).click()

  // After the lost response, the app checks whether the customer already has the card. This check fails as well, so the user is
  // told to check the records before trying again.
  await page.route(
    '**/mall/rechargecard/user',
    async (route) => {
      await route.fetch()
      await page.route('**/mall/rechargecard/user/page?*', (reading) => reading.abort(), { times: 1 })
      await route.abort()
    },
    { times: 1 },
  )
  await grant()
  await userActions(page).answer('没有收到答复，可能已经办好了')
  await grant()
  await userActions(page).answer('没有收到答复，请核对是不是您提交的')
  await expect(row).toContainText(`销量：${sold + 1}`)
})

test('keeps the past date of an expired card product if the user confirms the date picker unchanged', async () => {
  const page = await openList()
  await page.route(/\/rechargecard\/\d+$/, async (route) => {
    const response = await route.fetch()
    const reply = await response.json()
    Object.assign(reply.data, { effectiveType: 3, effectiveValue: '2024-05-06' })
    await route.fulfill({ response, json: reply })
  })
  await topPage(page).getByRole('button', { name: '编辑' }).first().click()
  await topPage(page).getByRole('button', { name: '时间设置' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  expect(await saved(page, 'PUT')).toMatchObject({ effectiveDate: '2024-05-06' })
})
