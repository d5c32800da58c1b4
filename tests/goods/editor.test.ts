/*
 * Tests the goods editor together with the list that leads to it. One group of tests creates goods
 * of each type; the others open stored goods, change them and compare the request with the record
 * that was loaded. The two helpers `openStoredGoods` and `saveAndReadRequest` supply both sides of
 * that comparison, so a field that gets lost or altered on the way through the editor shows up as
 * a difference. Further tests change goods behind the editor's back, or let saving and loading
 * fail.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import {
  choosePictures,
  expect,
  userActions,
  openApp,
  setUpTestBrowser,
  pickInSheet,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

/**
 * Values in `start` replace the defaults, so a test can pass its own `stored` to log in as
 * somebody else.
 */
const openEditor = async (query: string, start = {}) =>
  openApp(`${inject('app')}/#/adminPackage/pages/mall/addGoods/index?${query}`, {
    stored: await loginStorageOf('owner'),
    ...start,
  })

const openList = async () =>
  openApp(`${inject('app')}/#/adminPackage/pages/mall/goodsspu/list`, {
    stored: await loginStorageOf('owner'),
  })

async function choosePicture(page: Page) {
  await choosePictures(page.getByRole('button', { name: '选择图片' }), 'apple')
  // The following steps must not run while the picture is still being uploaded.
  await page.getByText('上传成功').waitFor()
}

/** Fills in the fields that goods of all types need. */
async function fillCommonFields(page: Page, name: string) {
  await choosePicture(page)
  await page.getByRole('textbox', { name: '名称:' }).fill(name)
  await page.getByRole('textbox', { name: '客单价:' }).fill('12.5')
  await page.getByRole('textbox', { name: '商品库存:' }).fill('40')
  await page.getByRole('textbox', { name: '起售数量:' }).fill('1')
}

/**
 * The button has one name for new goods and another for stored ones. The pattern accepts both.
 */
const save = (page: Page) => page.getByRole('button', { name: /^(添加|修改)商品$/ }).click()

/** For each goods type, a function that fills in the fields that other types don't have. */
const fillFieldsOfKind: Record<string, (page: Page) => Promise<unknown>> = {
  1: async () => undefined,
  2: (page) => page.getByRole('textbox', { name: '服务时长:' }).fill('45'),
  async 3(page) {
    await page.getByRole('button', { name: '请选择优惠券' }).click()
    await pickInSheet(page)
  },
  async 5(page) {
    // The order of these steps matters. The shop has to be confirmed before the service is chosen,
    // because both selections open in a form sheet and the locator takes the visible one.
    await page.getByRole('switch', { name: '门店通用:' }).click()
    await page.getByRole('button', { name: '请选择店铺', exact: true }).click()
    const shops = page.locator('.form-sheet:visible')
    await shops.getByRole('button', { name: '素颜坊' }).click()
    await shops.getByRole('button', { name: '确定' }).click()
    await page.getByRole('button', { name: '请选择服务商品' }).click()
    await page.locator('.form-sheet:visible').getByRole('button', { name: '剪发' }).first().click()
    await page.getByPlaceholder('请输入数量').fill('10')
  },
  20: (page) => page.getByRole('switch', { name: '必选商品:' }).click(),
}

// Each key becomes a test of its own and also supplies the `type` in the editor's address.
test.each(Object.entries(fillFieldsOfKind))(
  'creates goods of type %s and shows them in the list',
  async (type, fillOwn) => {
    // A package card needs services. The owner's shop sells none, so this case uses the clerk of another shop.
    const stored = await loginStorageOf(type === '5' ? 'clerk' : 'owner')
    const page = await openEditor(`type=${type}`, { stored })
    // Spaces, & and % would be damaged by wrong encoding or decoding. The list must show the name
    // exactly as it was entered.
    const name = `新品 ${type} 号 & 50%`
    await fillCommonFields(page, name)
    await fillOwn(page)
    await save(page)
    await page.getByText('操作成功').waitFor()
    // Changing only the hash keeps the app running, so the list opens without a new login.
    await page.evaluate(() => (location.hash = '#/adminPackage/pages/mall/goodsspu/list'))
    const row = page.locator('.list > li').filter({ hasText: name })
    await row.getByText('待审核').waitFor()
    await row.getByText('12.5').waitFor()
  },
)

test("keeps the entered data if new goods can't be saved", async () => {
  // No type is given here, and no field is filled in, so the first attempt to save must stop at
  // the missing name.
  const page = await openEditor('')
  await save(page)
  await expect(page.locator('.row', { hasText: '名称:' }).getByRole('alert')).toHaveText('请输入商品名称')
  await fillCommonFields(page, '拒收的商品')
  // The base for the commission is 100 times the price of 12.5. The app must ask before it accepts
  // this, and a refusal must lead back to the form.
  await page.getByRole('textbox', { name: '分佣基数:' }).fill('1250')
  await save(page)
  await userActions(page).answer('分佣基数1250元远高于价格12.5元', '取消')
  await page.getByRole('textbox', { name: '分佣基数:' }).fill('12.5')
  const sent: unknown[] = []
  // The pattern ends after `goodsspu`, so requests for single goods with an id pass. The delay of
  // 300 ms keeps the first request open while the second click of the double click arrives. The
  // first request is refused, and later ones reach the back end.
  await page.route(/\/mall\/goodsspu$/, async (route) => {
    sent.push(route.request().postDataJSON())
    await new Promise((resolve) => setTimeout(resolve, 300))
    if (sent.length > 1) return route.continue()
    await route.fulfill({ json: { code: 1, msg: '商品名称重复', data: null } })
  })
  await page.getByRole('button', { name: '添加商品' }).dblclick()
  await page.getByText('商品名称重复').waitFor()
  // The second click must have no effect while the first request is under way.
  expect(sent).toHaveLength(1)
  await expect(page.getByRole('textbox', { name: '名称:' })).toHaveValue('拒收的商品')
  await save(page)
  await page.getByText('操作成功').waitFor()
  // After the refusal, the second attempt must send exactly the same data, which proves that the
  // form lost nothing.
  expect(sent[1]).toEqual(sent[0])
})

/** Opens stored goods from the list and returns the loaded record. */
async function openStoredGoods(page: Page, name: string) {
  // The wait starts before the click. The pattern requires digits at the end, so the response with
  // the list isn't mistaken for the record.
  const loading = page.waitForResponse(/\/mall\/goodsspu\/\d+$/)
  const row = page.locator('.list > li').filter({ hasText: name })
  await row.getByRole('button', { name: '编辑' }).click()
  return (await (await loading).json()).data
}

/** Saves the goods and returns the data of the request. */
async function saveAndReadRequest(page: Page) {
  // Matches the next PUT request to any address, so no other change may be sent while this waits.
  const saving = page.waitForRequest((request) => request.method() === 'PUT')
  await save(page)
  return (await saving).postDataJSON()
}

test('changes stored goods with specs and keeps all other fields', async () => {
  const page = await openList()
  const loaded = await openStoredGoods(page, '阳光玫瑰葡萄 礼盒装')
  await page.getByRole('button', { name: /^分类:/ }).click()
  // The categories are chosen in three dependent columns, from left to right.
  const columns = page.locator('.three')
  await columns.getByRole('option', { name: '食品生鲜' }).click()
  await columns.getByRole('option', { name: '新鲜水果' }).click()
  await columns.getByRole('option', { name: '柑橘' }).click()
  await page.getByRole('button', { name: /^(完成|Confirm)$/ }).click()
  await page.getByRole('textbox', { name: '简介:' }).fill('树上熟')
  await page.getByRole('textbox', { name: '请输入内容' }).click()
  // The description is emptied with the keyboard, as a user would do it. The request must then
  // contain an empty string and no leftover markup.
  await page.keyboard.press('Control+A')
  await page.keyboard.press('Delete')
  // The id of the new category isn't known in advance, so only its form is checked. For the
  // comparison, the loaded id is put back in.
  const { categoryThird, ...sent } = await saveAndReadRequest(page)
  expect(categoryThird).toMatch(/^\d{19}$/)
  // Apart from the category, only the changed introduction and description may differ. Specs,
  // prices and all other fields must be returned as they were loaded.
  expect({ ...sent, categoryThird: loaded.categoryThird }).toEqual({
    ...loaded,
    sellPoint: '树上熟',
    description: '',
    categoryThirdName: '柑橘',
  })
  await page.locator('.list > li').filter({ hasText: '阳光玫瑰葡萄' }).waitFor()
})

test('warns about an unsaved goods description if the user goes back while typing', async () => {
  const page = await openList()
  await openStoredGoods(page, '阳光玫瑰葡萄 礼盒装')
  const description = page.getByRole('textbox', { name: '请输入内容' })
  await description.click()
  // The cursor stays in the description. The change must count as unsaved even though the field
  // hasn't lost the focus.
  await page.keyboard.type('树上熟')
  await page.goBack()
  // The user declines to leave, so the editor must stay open with the typed text.
  await userActions(page).answer('还没有保存', '取消')
  await expect(description).toContainText('树上熟')
})

test('turns all switches of stored goods on and off without changing other fields', async () => {
  const page = await openList()
  // Each call reverses all five switches. The first takes the goods off sale and turns the other
  // four on, and the second call restores the opposite.
  const toggleAllSwitches = async () => {
    for (const name of ['是否上架:', '多规格:', '积分抵扣:', '积分赠送:', '开启分销:'])
      await page.getByRole('switch', { name }).click()
  }
  const before = await openStoredGoods(page, '小米蕉')
  await toggleAllSwitches()
  await page.getByRole('textbox', { name: '抵扣比例:' }).fill('50')
  await page.getByRole('textbox', { name: '抵扣规则:' }).fill('0.01')
  await page.getByRole('textbox', { name: '赠送数量:' }).fill('5')

  // Saving fails because of missing spec values, then because of missing prices. The page scrolls to each error.
  await save(page)
  // Exactly one alert may be visible here, since `toHaveText` fails if the locator finds several
  // elements.
  await expect(page.getByRole('alert')).toHaveText('请选择规格值')
  await expect(page.getByRole('alert')).toBeInViewport()
  await page.getByRole('button', { name: '规格项:' }).click()
  await page.getByRole('button', { name: '请选择规格' }).click()
  await pickInSheet(page, '包装')
  for (const value of ['简装', '礼盒装']) await page.getByRole('button', { name: value, exact: true }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await save(page)
  await expect(page.getByRole('alert')).toHaveText('请设置每个规格的销售价')
  await page.getByRole('button', { name: '设置规格:' }).click()
  // The values for all specs are entered once and then applied to both by the button 设置.
  await page.getByLabel('批量设置销售价').fill('39')
  await page.getByLabel('批量设置库存').fill('8')
  await page.getByRole('button', { name: '设置', exact: true }).click()
  await page.getByRole('button', { name: '保存' }).click()

  // New ids can't be predicted, so one matcher of 19 digits serves the spec and both of its
  // values.
  const id = expect.stringMatching(/^\d{19}$/)
  const names = ['简装', '礼盒装']
  const turned = {
    shelf: 0,
    specType: 1,
    spuSpec: [{ id, value: '包装', leaf: names.map((value) => ({ id, value })) }],
    ...{ pointsDeductSwitch: 1, pointsDeductScale: '50', pointsDeductAmount: '0.01' },
    ...{ pointsGiveSwitch: 1, pointsGiveNum: '5' },
    distributionFlag: 1,
  }
  // The specs for sale are new and are compared separately. Putting the old ones back lets the
  // first comparison cover every other field.
  const { skus, ...sent } = await saveAndReadRequest(page)
  expect({ ...sent, skus: before.skus }).toEqual({ ...before, ...turned })
  // Typed prices and stocks are sent as text, so '39' and '8' are expected as strings.
  expect(skus).toMatchObject(
    names.map((specValueName) => ({ specs: [{ specValueName }], salesPrice: '39', stock: '8' })),
  )

  // The first save set `shelf` to 0, so the goods are now found under 下架.
  await page.getByRole('radio', { name: '下架' }).click()
  const after = await openStoredGoods(page, '小米蕉')
  await toggleAllSwitches()
  // Without multiple specs, only the first entry of `skus` may remain. The entered scale, amount
  // and number of points stay stored, although their switches are off.
  expect(await saveAndReadRequest(page)).toEqual({
    ...after,
    ...{ shelf: 1, specType: 0, skus: after.skus.slice(0, 1) },
    ...{ pointsDeductSwitch: 0, pointsGiveSwitch: 0, distributionFlag: 0 },
  })
})

test("doesn't overwrite a stock and sale status that have changed while the user edited the goods", async () => {
  const page = await openList()
  const buyer = sampleIdGenerator('userinfo')()
  // Besides the response, the test needs the request itself, because its headers carry the login
  // that `send` uses.
  const asking = page.waitForRequest(/\/mall\/goodsspu\/\d+$/)
  const loaded = await openStoredGoods(page, '阳光玫瑰葡萄 礼盒装')
  const headers = await (await asking).allHeaders()
  /** Sends a request to the back end, as if another user had changed the goods. */
  const send = async (method: string, path: string, data?: object) => {
    // This request doesn't go through the app, so the open editor learns nothing of the change. A
    // code other than 0 ends the test, because the scenario would then be incomplete.
    const answer = await page.request.fetch(inject('app') + path, { method, headers, data })
    expect(await answer.json()).toMatchObject({ code: 0 })
  }

  // Adds the size 2.5kg. Another size is removed and then selected again.
  await page.getByRole('button', { name: '规格项:' }).click()
  await page.getByRole('button', { name: '2串礼盒', exact: true }).click()
  await page.getByRole('button', { name: '2.5kg', exact: true }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByRole('button', { name: '规格项:' }).click()
  // The size was removed and saved in the step before. Selected again, it must get back its
  // original id, price and stock, which the comparison with `two` checks.
  await page.getByRole('button', { name: '2串礼盒', exact: true }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByRole('button', { name: '设置规格:' }).click()
  await page.getByLabel('2.5kg销售价').fill('66')
  // A stock with a fraction must be refused. The 0 that follows is valid.
  await page.getByLabel('2.5kg库存').fill('10.999')
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByRole('alert').getByText('库存不正确').waitFor()
  await page.getByLabel('2.5kg库存').fill('0')
  // The user sets this stock deliberately, unlike that of the first size. The difference decides
  // which value wins below.
  await page.getByLabel('4串家庭装库存').fill('20')
  await page.getByRole('button', { name: '保存' }).click()

  const [one, two, four] = loaded.skus
  // Each call of `sell` orders two pieces of the first and two of the last stored size. The middle
  // one is never sold.
  const skus = [one, four].map(({ id: skuId }) => ({ spuId: loaded.id, skuId, quantity: 2 }))
  const sell = () => send('POST', '/mall/orderinfo/agentOrder', { userId: buyer, skus })
  await sell()
  await send('PUT', `/mall/goodsspu/shelf?ids=${loaded.id}&shelf=0`)

  // The editor was opened before the sale and before the goods were taken off sale, but the
  // request must contain the current `shelf`.
  const sent = await saveAndReadRequest(page)
  expect(sent).toMatchObject({ shelf: 0, name: loaded.name })
  // The first size follows the back end: a loaded stock of 30 would be sent as 28. The last keeps
  // the user's '20' despite the sale, because an entered value takes precedence.
  expect(sent.skus).toEqual([
    { ...one, stock: one.stock - 2 },
    two,
    { ...four, stock: '20' },
    expect.objectContaining({
      salesPrice: '66',
      stock: '0',
      specs: [expect.objectContaining({ specValueName: '2.5kg' })],
    }),
  ])

  await page.getByRole('radio', { name: '下架' }).click()
  const row = page.locator('.list > li').filter({ hasText: loaded.name })
  await row.getByRole('button', { name: '修改价格' }).click()
  await page.getByLabel('规格-1串修改售价').fill('41')
  // This sale happens while the sheet for prices is open, so the sheet's own figures are outdated
  // when it is saved.
  await sell()
  const saving = page.waitForRequest((request) => request.method() === 'PUT')
  await page.getByRole('button', { name: '保存信息' }).click()
  // Only the price comes from the sheet. The first size has now sold 4 pieces in two sales, and
  // the last went from 20 to 18.
  expect((await saving).postDataJSON().skus).toMatchObject([
    { id: one.id, salesPrice: '41', stock: one.stock - 4 },
    two,
    { id: four.id, stock: 18 },
    { salesPrice: '66' },
  ])
})

test('lets users open the page for specs from the goods editor if the shop has no specs yet', async () => {
  const page = await openEditor('')
  const name = page.getByRole('textbox', { name: '名称:' })
  // Line breaks and the space after one of them must become a single space, and the break at the
  // end must vanish.
  await name.fill('洛川苹果\n 大果\n')
  await expect(name).toHaveValue('洛川苹果 大果')
  await page.getByRole('switch', { name: '多规格:' }).click()
  // An empty list of specs makes the sheet offer the way to the page where specs are added.
  await page.route('**/mall/goodsspec/page?**', (route) =>
    route.fulfill({ json: { code: 0, data: { records: [] } } }),
  )
  await page.getByRole('button', { name: '规格项:' }).click()
  const choose = page.getByRole('button', { name: '请选择规格' })
  await choose.click()
  await page.getByText('暂无规格').waitFor()
  await page.getByRole('button', { name: '去添加' }).click()
  await page.getByRole('heading', { name: '规格管理' }).waitFor()
  // The replaced response has to go before the user returns. The sheet must then load the list
  // again, or there would be nothing to pick in the last step.
  await page.unrouteAll()
  await page.goBack()
  await pickInSheet(page)
})

test('saves changed goods in their own shop, even if the user has opened the dashboard of all shops', async () => {
  // The stored `shopId` replaces that of the login. With the id -1, no single shop is selected.
  const stored = { ...(await loginStorageOf('admin')), shopId: JSON.stringify({ id: '-1' }) }
  const page = await openEditor('', { stored })
  // New goods need a shop, so the editor must ask for one here. Stored goods already contain
  // theirs.
  await page.getByText('请先选择门店').waitFor()
  await page.evaluate(() => (location.hash = '#/adminPackage/pages/mall/goodsspu/list'))
  const loaded = await openStoredGoods(page, '少儿创意美术 体验课')
  expect(loaded.shopId).toMatch(/^\d{19}$/)
  // Saving without a change must send the record as it was loaded, including its own shop id and
  // not the -1 of the dashboard.
  expect(await saveAndReadRequest(page)).toEqual(loaded)
})

test("shows an error and no save button for goods that can't be loaded", async () => {
  const page = await openEditor('edit=true&id=1')
  await page.getByText('数据不存在').waitFor()
  // Without the loaded record, saving would send an empty form, so the button must be absent.
  await expect(page.getByRole('button', { name: '修改商品' })).toHaveCount(0)
})
