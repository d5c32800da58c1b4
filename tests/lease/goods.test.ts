/*
 * Creates, edits and withdraws lease goods through the forms of the app and compares the saved
 * request field by field. openLeasePage opens a page as the owner unless a test passes another
 * login. The three form helpers deal with rows that open a sheet, with pictures and with
 * categories, and each works on the page as it is at that moment. A save is checked twice: by the
 * rent.goodsUpdate request and by the list that the user sees afterwards.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import { defaultSettings } from '../../sandbox/settings.ts'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

/**
 * The start options are spread last, so a test can replace the owner's login, as the
 * administrator's test does.
 */
const openLeasePage = async (page: string, start = {}) =>
  userActions(
    await openApp(`${inject('app')}/#/businessPackage/pages/leaseGoods/${page}`, {
      stored: await loginStorageOf('owner'),
      ...start,
    }),
  )

const shopId = sampleIdGenerator('shopinfo')
/**
 * The generator yields a new id with each call, so the order of these two calls decides which shop
 * is which.
 */
const [shop, salon] = [shopId(), shopId()]

/** Opens the sheet of a form row, fills in the sheet and saves it. */
async function fillInSheet(
  page: Page,
  row: string,
  fill: (sheet: ReturnType<Page['locator']>) => Promise<void>,
) {
  await page.getByRole('button', { name: row }).click()
  // Looks for the visible sheet, because sheets of other rows can be in the page while hidden.
  const sheet = page.locator('.form-sheet:visible')
  await fill(sheet)
  await sheet.getByRole('button', { name: '保存' }).click()
  // Without this wait the next call could find the closing sheet as well as its own.
  await sheet.waitFor({ state: 'hidden' })
}

async function choosePicture(page: Page, name: string) {
  await choosePictures(page.getByRole('button', { name: '选择图片' }), name)
  // The picture's address is part of the saved goods, so the upload has to finish before the form
  // is submitted.
  await page.getByText('上传成功').waitFor()
}

async function chooseCategory(page: Page, name: string) {
  await page.getByRole('group', { name: '商品分类' }).getByRole('button').click()
  const sheet = page.locator('.form-sheet:visible')
  // The exact name prevents a category whose name merely contains this text from matching. The
  // choice takes effect with the confirmation that follows.
  await sheet.getByRole('button', { name, exact: true }).click()
  await sheet.getByRole('button', { name: '确定' }).click()
}

test('creates lease goods with a rent per day and a custom rental package', async () => {
  const { page, shown, press, fill, pick, rows, sent, expectToast, answer } =
    await openLeasePage('goodsList/goodsList')
  // The same label is used for the button in the list and later for the one that submits the form.
  await press('添加商品')
  await choosePicture(page, 'tent')
  await fill({ '名称:': '庆典帐篷', 权重设置: '5', 商品型号: 'T-6' })
  await chooseCategory(page, '活动用品')
  for (const [row, text] of [
    ['店铺选择', '城南鲜果'],
    ['租赁计算单位', '天'],
    ['商品系列', '户外系列'],
  ] as const) {
    await shown.getByRole('button', { name: row }).click()
    await pick(text)
  }

  // The deposit is entered in a sheet. If it is missing, the row that opens the sheet shows the error.
  await press('添加商品')
  await expect(shown.getByRole('button', { name: '押金设置' })).toContainText('请输入设备押金')
  await fillInSheet(page, '押金设置', async (sheet) => {
    await sheet.getByLabel('设备押金').fill('800')
    // This choice is saved as cash_free 2.
    await sheet.getByRole('radio', { name: '不支持免押金' }).click()
  })
  await fillInSheet(page, '续租设置', (sheet) => sheet.getByPlaceholder('请输入').fill('2'))
  await fillInSheet(page, '套餐设置', async (sheet) => {
    await sheet.getByLabel('单位价格').fill('120')
    await sheet.getByRole('radio', { name: /^周期付/ }).click()
    await sheet.getByRole('radio', { name: '套餐模式', exact: true }).click()
    // The fields of a package have the same names in every group, so the search must stay within
    // one group.
    const first = sheet.getByRole('group', { name: '套餐1' })
    for (const [name, text] of Object.entries({
      '规格:': '周末',
      '周期:': '3',
      '单周期租金:': '300',
      '分佣基数:': '3000',
    }))
      await first.getByRole('textbox', { name, exact: true }).fill(text)
    await sheet.getByRole('button', { name: '添加套餐' }).click()
    // This package gets a name and nothing else. It is saved with empty amounts and if_show false,
    // whereas the complete first package is saved with 1.
    await sheet.getByRole('group', { name: '套餐2' }).getByRole('textbox', { name: '规格' }).fill('整月')
  })
  await expect(shown.getByRole('button', { name: '套餐设置' })).toContainText('120元 / 天，套餐模式')

  await press('添加商品')
  // A commission base of 3000 against a rent of 300 looks like a slip, so the app asks first.
  // Cancelling returns to the form with its input kept, and the corrected base of 30 is saved
  // without the question.
  await answer('分佣基数3000元远高于价格300元', '取消')
  await fillInSheet(page, '套餐设置', (sheet) =>
    sheet.getByRole('textbox', { name: '分佣基数:' }).first().fill('30'),
  )
  // The wait is listed first so that it is already running when the press sends the request.
  const [saved] = await Promise.all([sent('rent.goodsUpdate'), press('添加商品')])
  // The packages are separated because they travel as a JSON string, and comparing text would
  // depend on the order of the keys.
  const { goods_spec, ...goods } = saved
  // Compares every remaining field, so an added or dropped one is noticed. The pattern for
  // image_urls excludes commas and thereby allows a single address. The unit price and the unit
  // chosen above arrive as actual_period_fee 120 and period_str 天.
  expect(goods).toEqual({
    user_id: expect.any(String),
    ...{ goods_name: '庆典帐篷', cate_id: expect.stringMatching(/^\d{19}$/), sort_order: '5', goodsType: 1 },
    ...{ shop_id: shop, shop_cate_id: '', freight_template_id: '', brand: '', product_id: '3', spu: 'T-6' },
    ...{ group_id: '', brief: '', description: '', image_urls: expect.stringMatching(/^http[^,]+$/) },
    ...{ period: 2, period_str: '天', actual_period_fee: '120', rent_type: 2 },
    ...{ cash_need: 1, cash: '800', cash_free: 2, expire_remind: '2', renewal_type: 1 },
    ...{ buyout_fee: '', buyout_type: 1, flow_control: false, cost_type: 0, if_show: 1 },
  })
  expect(JSON.parse(goods_spec)).toEqual([
    { sku: '周末', period_num: '3', period_fee: '300', income_base: '30', pay_type: 2, if_show: 1 },
    { sku: '整月', period_num: '', period_fee: '', income_base: '', pay_type: 2, if_show: false },
  ])
  await expectToast('上架商品成功')
  await expect(rows.first()).toContainText(/庆典帐篷.*120 \/ 天/)
})

test('changes lease goods and takes them off sale', async () => {
  const { page, press, fill, rows, sent, tab, expectToast } = await openLeasePage('goodsList/goodsList')
  const row = rows.filter({ hasText: '双门冷藏展示柜' })
  await row.getByRole('button', { name: '编辑' }).click()
  await fillInSheet(page, '套餐设置', async (sheet) => {
    const year = sheet.getByRole('group', { name: '包年' })
    // A package without a rent can't be switched on. The toast confirms the refusal, and the saved
    // package below has an empty fee and if_show false.
    await year.getByRole('textbox', { name: '单周期租金' }).fill('')
    await year.getByRole('switch', { name: '是否开启' }).click()
    await expectToast('请先填写单周期租金')
  })
  await fill({ 商品简介: '送货上门' })
  // The description is emptied with the keyboard, as a user would do it in an editor, and must be
  // saved as an empty text.
  await page.getByRole('textbox', { name: '请输入内容' }).click()
  await page.keyboard.press('Control+A')
  await page.keyboard.press('Delete')
  const [saved] = await Promise.all([sent('rent.goodsUpdate'), press('修改商品')])
  // Two of these values were changed, while the deposit and the brand were not touched and must
  // come back as they were.
  expect(saved).toMatchObject({ brief: '送货上门', description: '', cash: '1500', brand: '城南优选' })
  const packages = JSON.parse(saved.goods_spec)
  // All eight packages are sent, not just the edited one, so a shorter list would mean that saving
  // drops some.
  expect(packages).toHaveLength(8)
  expect(packages[0]).toMatchObject({ sku: '包年', period_fee: '', if_show: false })
  await expectToast('编辑商品成功')

  await expect(row).toContainText('1800 / 包月')
  await row.getByRole('button', { name: '下架' }).click()
  // Waits until the row has left this tab. The same locator is used in the other tab, where it
  // would otherwise match the old row.
  await row.waitFor({ state: 'detached' })
  await tab('下架')
  await row.getByRole('button', { name: '上架' }).click()
  await row.waitFor({ state: 'detached' })
  await tab('上架')
  await row.waitFor()
})

test("shows no save button for lease goods that can't be loaded", async () => {
  const { shown } = await openLeasePage('addGoods/index?edit=true&id=1')
  // Waits for the message first, because a count of zero would also hold while the page is still
  // loading.
  await shown.getByText('数据不存在').waitFor()
  await expect(shown.getByRole('button', { name: /^(修改|添加)商品$/ })).toHaveCount(0)
})

test('creates a vehicle for rent in the shop that an administrator has selected', async () => {
  // Declaring the sandbox's own tenant as the lease tenant switches the form to vehicles, which
  // have no package settings.
  const { tenant_id } = defaultSettings()
  const settings = { leaseTenantId: tenant_id }
  // The selected shop is kept in the stored login data as JSON text. The test never picks a shop
  // in the form, so shop_id can only come from here.
  const stored = { ...(await loginStorageOf('admin')), shopId: JSON.stringify({ id: salon }) }
  const { page, shown, rows, press, fill, sent, expectToast } = await openLeasePage('goodsList/goodsList', {
    settings,
    stored,
  })
  await press('添加商品')
  await choosePicture(page, 'forklift')
  await fill({ '名称:': '三吨叉车' })
  await chooseCategory(page, '工程机械')
  await expect(shown.getByText('租赁套餐设置')).toHaveCount(0)
  const [saved] = await Promise.all([sent('rent.goodsUpdate'), press('添加商品')])
  // Ordinary goods were saved with cost_type 0 and rent_type 2 above, a vehicle gets 1 and 4. The
  // deposit stays empty and doesn't block saving.
  expect(saved).toMatchObject({ cost_type: 1, rent_type: 4, cash: '', shop_id: salon })
  await expectToast('上架商品成功')
  // A single pattern demands exactly one row, so the list must be limited to the selected shop.
  await expect(rows).toHaveText(/三吨叉车/)
})
