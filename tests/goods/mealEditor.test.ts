/*
 * Fills in the group meal editor and compares the data it sends with what was entered or loaded.
 * The helpers open the editor as the caterer, save while capturing the request, and confirm time
 * pickers. The first test follows a new meal from the editor through approval and a price change
 * to the customer page, where its sizes and add-ons are checked again. The other tests edit an
 * existing meal and open one that doesn't exist.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  userActions,
  openApp,
  setUpTestBrowser,
  pickInSheet,
  loginStorageOf,
  loseNextAnswer,
  lostAnswerError,
} from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

const editor = 'businessPackage/pages/groupMeal/addGroupMealGoods'

async function openEditor(query = '', start: StartOptions = {}) {
  const stored = await loginStorageOf('caterer')
  return userActions(await openApp(`${inject('app')}/#/${editor}${query}`, { stored, ...start }))
}

/** Saves the meal and returns the data of the request. */
async function saveAndReadRequest(
  { page, press, expectToast }: ReturnType<typeof userActions>,
  method: 'POST' | 'PUT',
) {
  // Starts waiting before the button is pressed. The address must end with /goodsspu, which
  // excludes list requests such as /goodsspu/page?size=10.
  const saving = page.waitForRequest((one) => one.method() === method && one.url().endsWith('/goodsspu'))
  await press('保存')
  const sent = (await saving).postDataJSON()
  await expectToast('保存成功')
  return sent
}

/** Confirms the time picker with its preselected time, 09:00. */
async function acceptDefaultTime(page: Page, name: string | RegExp) {
  await page.locator('.form-sheet:visible').getByRole('button', { name }).click()
  const wheels = page.locator('.van-picker:visible')
  await wheels.getByRole('button', { name: '确定' }).click()
  // Waits until the picker is gone, because the next call would otherwise find the closing one.
  await expect(wheels).toHaveCount(0)
}

const id = expect.stringMatching(/^\d{19}$/)

test('creates a group meal with sizes, add-ons and a new sale time, although the response gets lost', async () => {
  // Announces the error that the lost response causes later in this test, so that it counts as
  // expected.
  const user = await openEditor('', { expected: lostAnswerError })
  const { page, shown, press, fill, expectToast, field } = user
  await press('保存')
  await expectToast('请输入商品标题')

  await fill({ 商品标题: '开工团圆饭', 商品卖点: '现炒现送' })
  await choosePictures(user.addPicturesButton('商品主图'), 'dish')
  await shown.getByRole('button', { name: /^商品分类/ }).click()
  await pickInSheet(page, '餐饮美食')

  await press('添加规格')
  const sizes = shown.getByRole('group', { name: /^规格名称/ })
  await sizes.nth(0).getByLabel('规格名称', { exact: true }).fill('十人桌')
  await sizes.nth(1).getByLabel('规格名称', { exact: true }).fill('六人桌')
  await fill({ 批量设置销售价: '888', 批量设置库存: '20' })
  // Applies 888 and 20 to both sizes. The price of the second size is changed afterwards, since
  // this step would overwrite it.
  await press('设置')
  await sizes.nth(1).getByLabel('销售价').fill('568')
  await sizes.nth(1).getByRole('switch').click()

  await press('+加料')
  await field('加料名称').fill('酒水')
  await field('加料名称').press('Enter')
  const drink = shown.getByRole('group', { name: '酒水' })
  await drink.getByLabel('名称', { exact: true }).fill('鲜榨橙汁')
  await drink.getByLabel('加价').fill('38')
  // The add-on still has no stock, so saving must be refused. A stock of 0 is accepted as a value
  // below.
  await press('保存')
  await expect(shown.getByRole('alert')).toHaveText('请完善加料信息')
  await drink.getByLabel('库存').fill('0')

  await shown.getByRole('radio', { name: '自定义时间段' }).click()
  // Saturday is ticked before Monday on purpose: the request must contain ['1', '6'], not the
  // order of the clicks.
  for (const day of ['星期六', '星期一']) await shown.getByRole('checkbox', { name: day }).click()
  await shown.getByRole('checkbox', { name: /^晚餐/ }).click()
  await press('设置可售时间段')
  await page.getByPlaceholder('请输入时段名称').fill('早茶')
  await page.getByRole('radio', { name: '前一天' }).click()
  // Two buttons have names that start with 截止时间. The prompt in this pattern selects the one that
  // has it, and the exact pattern further down selects the other.
  await acceptDefaultTime(page, /^截止时间 ?请选择截止时间/)
  await acceptDefaultTime(page, '开始时间')
  await page.getByRole('button', { name: '确定', exact: true }).click()
  // Two of the four times are still missing, so the dialog must stay open and name what is needed.
  await expectToast('请选择 预约时间段')
  await acceptDefaultTime(page, /^截止时间$/)
  await acceptDefaultTime(page, /^即时单/)
  await page.getByRole('button', { name: '确定', exact: true }).click()
  await expectToast('新增成功')
  // Adding a sale time keeps the earlier selection, so only the new sale time has to be selected here.
  await shown.getByRole('checkbox', { name: /^早茶.*上一天 09:00:00/ }).click()

  // Some back ends only list group meals if the app asks for them.
  await page.route('**/goodsspu/page?*', (route) =>
    route.request().url().includes('subGoodsType=1')
      ? route.fallback()
      : route.fulfill({ json: { code: 0, data: { records: [], total: 0 } } }),
  )
  // The pattern has no wildcard at its end, so it matches the saving request but not the list's
  // requests. The editor must report success although it never receives this answer.
  await loseNextAnswer(page, '**/mall/goodsspu')
  const chosen = { id, shopId: id, isChoose: '1', checked: true }
  // Compares the whole request. The second size keeps the stock of 20 from the bulk step but has
  // its own price of 568, and its switch turned enable to '0'. The sale times contain the existing
  // 晚餐 as well as the new 早茶, both marked as chosen.
  expect(await saveAndReadRequest(user, 'POST')).toEqual({
    ...{ goodsType: '20', subGoodsType: '1', shopId: id, name: '开工团圆饭', sellPoint: '现炒现送' },
    picUrls: [expect.stringMatching(/\.svg$/)],
    ...{
      categoryFirst: id,
      categorySecond: '',
      categoryThird: '',
      categoryId: [id],
      $categoryId: '餐饮美食',
    },
    goodsSpuShopCategoryList: [],
    skus: [
      { valueName: '十人桌', salesPrice: '888', stock: '20', enable: '1', skuCode: '' },
      { valueName: '六人桌', salesPrice: '568', stock: '20', enable: '0' },
    ],
    materials: [{ name: '酒水', values: [{ name: '鲜榨橙汁', price: '38', stock: '0', enable: '1' }] }],
    shelf: '1',
    hasSaleTime: '1',
    saleDate: ['1', '6'],
    saleTime: {
      saleTimes: [
        {
          ...chosen,
          ...{ name: '晚餐', type: '1', beginTime: '15:30:00', endTime: '17:30:00' },
          canDeliverableTime: '17:00:00-19:00:00',
        },
        expect.objectContaining({
          ...chosen,
          ...{ name: '早茶', type: '0', beginTime: '09:00:00', endTime: '09:00:00' },
          canDeliverableTime: '09:00:00-09:00:00',
        }),
      ],
    },
    saleTimeFormDate: [],
    description: '',
  })

  // Approves the meal in the list, so that customers can order it.
  await page.evaluate(() => (location.hash = '#/businessPackage/pages/groupMeal/goods'))
  // Also guards against a meal that was created twice: two matching rows would make the click
  // below ambiguous, and Playwright would reject it.
  const row = user.rows.filter({ hasText: '开工团圆饭' })
  await row.getByRole('button', { name: '审核' }).click()
  await user.answer('确定审核商品吗?')
  await expectToast('操作成功')
  // Changes the price of one size. The other size must keep its price.
  await row.getByRole('button', { name: '修改价格' }).click()
  await fill({ 十人桌修改售价: '868' })
  await press('保存信息')
  await expectToast('保存成功')
  // The range runs from the untouched 568 to the new 868, so it includes the size that is switched
  // off.
  await expect(row).toContainText('568 - 868')
  await page.goto(`${inject('app')}/sandbox/customer`)
  const offer = page.locator('form', { hasText: '开工团圆饭' })
  // Only the enabled size is offered to customers.
  await expect(offer.locator('[name=spec] option')).toHaveText(['十人桌 ￥868'])
  // The juice has a stock of 0, so it can't be ordered and only the choice without add-ons
  // remains.
  await expect(offer.locator('[name=addOn] option')).toHaveText(['不加料'])
  await expect(offer.locator('[name=time] option').first()).toHaveText(/早茶|晚餐/)
})

/** Returns a sample meal that is only sold on working days. */
async function findMealWithSaleTimes() {
  const { page } = await openEditor()
  const request = await page.waitForRequest(/\/goodsSaleTime\/page/)
  // Reuses the headers of the app's own request, so the direct request below has the same login
  // and shop. Playwright returns the names in lower case, hence shop-id.
  const headers = await request.allHeaders()
  const address = `${inject('app')}/mall/goodsspu/page?size=99&hasSaleTime=1&shopId=${headers['shop-id']}`
  const { data } = await (await page.request.get(address, { headers })).json()
  return data.records[0]
}

test('deletes a sale time of a group meal and keeps all other fields', async () => {
  // Reads the meal before anything is changed, because it serves as the baseline for the
  // comparison at the end.
  const meal = await findMealWithSaleTimes()
  const user = await openEditor(`?id=${meal.id}`)
  const { page, shown, answer, expectToast, field } = user
  // Waits until the meal has been loaded into the form, so that the edits below aren't made on an
  // empty one.
  await expect(field('商品标题')).toHaveValue(meal.name)
  await shown.getByRole('group', { name: '午餐' }).getByRole('button', { name: '删除' }).click()
  await answer('操作不可逆，确定删除“午餐”？')
  await expectToast('删除成功')
  await expect(shown.getByRole('group', { name: '午餐' })).toHaveCount(0)
  await shown.getByRole('switch', { name: '是否必点' }).click()
  await page.getByRole('textbox', { name: '请输入内容' }).click()
  await page.keyboard.press('Control+A')
  await page.keyboard.press('Delete')

  // Skips the first sale time, 午餐, which was deleted above, and keeps the second.
  const [, dinner] = meal.saleTime.saleTimes
  // Starting from the loaded meal shows that saving drops no field. Only the switch, the emptied
  // description and the remaining sale time may differ.
  expect(await saveAndReadRequest(user, 'PUT')).toEqual({
    ...meal,
    foodType: '1',
    description: '',
    saleTime: { saleTimes: [{ ...dinner, checked: true }] },
  })
})

test("shows no save button for a group meal that can't be loaded", async () => {
  const { shown } = await openEditor('?id=1889954000000000999')
  // Waits for the message first, since the button could also be absent just because the page is
  // still loading.
  await shown.getByText('数据不存在').waitFor()
  await expect(shown.getByRole('button', { name: '保存' })).toHaveCount(0)
})
