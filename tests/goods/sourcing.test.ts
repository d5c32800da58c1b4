/*
 * Covers the ways a shop can offer goods it didn't create: reselling goods of another shop, and
 * adding goods or services from the platform's library. It also covers the orders of resold goods.
 * The tests change answers on their way to the app to simulate other back ends, slow saving and
 * refusals. They then check both the data sent and the list the user ends up with. Routes stay
 * active until they are removed or used up, so their position between the steps matters.
 */
import { inject, test } from 'vitest'
import {
  expect,
  userActions,
  openApp,
  restartTab,
  setUpTestBrowser,
  loginStorageOf,
  topPage,
} from '../browser'

setUpTestBrowser()

const open = async (route: string, username = 'owner') =>
  openApp(`${inject('app')}/#/${route}`, { stored: await loginStorageOf(username) })

test('resells goods of another shop under a new name', async () => {
  const page = await open('adminPackage/pages/mall/distributionGoods/list', 'clerk')
  const rows = page.locator('.list > li')
  await page.getByRole('button', { name: '货源市场' }).click()
  await rows.filter({ hasText: '阳光玫瑰葡萄' }).getByRole('button', { name: '上架店铺' }).click()

  const save = page.getByRole('button', { name: '提交数据' })
  await save.click()
  // A single click must report both missing fields, so the form doesn't stop at the first one.
  await page.getByRole('alert').filter({ hasText: '请填写商品名称' }).waitFor()
  await page.getByRole('alert').filter({ hasText: '请选择门店分类' }).waitFor()
  await page.getByRole('textbox', { name: '商品名称' }).fill('护肤好搭档 葡萄礼盒')
  await page.locator('.tree-select').click()
  await page.getByRole('button', { name: '展开护肤养护' }).click()
  await page.getByText('面部护理').click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByPlaceholder('请输入 销售价').fill('99')
  // Copies the price of 99 to all specifications, which the request below confirms for each of the
  // three.
  await page.getByRole('button', { name: '设置', exact: true }).click()
  const taking = page.waitForRequest((request) => request.method() === 'POST')
  await save.click()
  const taken = (await taking).postDataJSON()
  expect(taken).toMatchObject({
    name: '护肤好搭档 葡萄礼盒',
    spuSpecVos: Array(3).fill(expect.objectContaining({ salesPrice: '99' })),
  })
  // Choosing 面部护理 sends two entries, matching the two levels shown later as 护肤养护/面部护理.
  expect(taken.goodsSpuShopCategoryList).toHaveLength(2)

  // Simulates back ends whose list contains the id of the supplying shop instead of the reselling shop.
  await page.route('**/shop/consignment?*', async (route) => {
    const response = await route.fetch()
    const json = await response.json()
    for (const spu of json.data.records) spu.shopId = '1'
    await route.fulfill({ response, json })
  })
  // Saving leads back to the market, and the return button then leads to the list. The route above
  // is already in place when that list loads.
  await topPage(page).getByRole('heading', { name: '货源市场' }).waitFor()
  await topPage(page).getByRole('button', { name: '返回' }).click()
  const row = rows.filter({ hasText: '护肤好搭档 葡萄礼盒' })
  await row.getByRole('button', { name: '编辑' }).click()
  await page.getByText('护肤养护/面部护理').waitFor()
  // A price of 8 with a commission base of 80 triggers two warnings at once, and both must appear
  // in the same question.
  await page.getByLabel('2串礼盒设置销售价').fill('8')
  await page.getByLabel('2串礼盒分佣基数').fill('80')
  await save.click()
  const question = page.getByRole('alertdialog').filter({ hasText: '销售价8元低于代销价' })
  await expect(question).toContainText('分佣基数80元远高于价格8元')
  await question.getByRole('button', { name: '取消' }).click()
  // With 88, the price is above the commission base of 80 again, so only the supplier's price can
  // still cause a question.
  await page.getByLabel('2串礼盒设置销售价').fill('88')
  // Simulates that the supplying shop raises its price while the user is editing the goods.
  const offer = /goodsSpu\/shop\/\d+$/
  // Passes on the real answer with only the price replaced. The editor was opened before this
  // route existed, so it can learn about the 95 only by asking again when it saves.
  await page.route(offer, async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = await response.json()
    await route.fulfill({ response, json: { ...reply, data: { ...data, salesPrice: 95 } } })
  })
  await save.click()
  await userActions(page).answer('销售价88元低于代销价95元', '取消')
  // Restores the real supplier price. The same 88 must now be saved without another question.
  await page.unroute(offer)
  const changing = page.waitForRequest((request) => request.method() === 'PUT')
  await save.click()
  // The category must equal the one chosen at first, even though the list gave the wrong shop id
  // for these goods.
  expect((await changing).postDataJSON()).toMatchObject({
    id: expect.stringMatching(/^\d+$/),
    goodsSpuId: taken.goodsSpuId,
    goodsSpuShopCategoryList: taken.goodsSpuShopCategoryList,
  })
  await row.getByText('销售价：88').waitFor()

  // Deletes the category of the goods. The goods must stay in the list.
  const categories = userActions(await open('adminPackage/pages/goodscategory/index', 'clerk'))
  await categories.press('展开护肤养护')
  await categories.press('删除面部护理')
  await categories.answer('确定删除 面部护理 这条分类吗')
  await expect(categories.shown.getByText('面部护理')).toHaveCount(0)
  // The deletion happened in a separately opened app, so this page has to load the list again to
  // reflect it.
  await page.reload()
  await row.getByText('销售价：88').waitFor()
})

test("adds goods of the platform's library to the shop with a new price and stock", async () => {
  const page = await open('businessPackage/pages/goodsIbrary/index')
  await page.locator('li', { hasText: '安吉白茶' }).getByRole('button', { name: '上架店铺' }).click()
  await page.getByRole('textbox', { name: '商品标题' }).fill('城南白茶')
  // Empties the price field to provoke the message about missing values.
  await page.getByRole('textbox', { name: '销售价' }).fill('')
  await page.getByRole('button', { name: '确认提交' }).click()
  await expect(page.getByRole('alert')).toHaveText('请输入销售价或库存')
  await page.getByRole('textbox', { name: '销售价' }).fill('158')
  await page.getByRole('textbox', { name: '商品库存' }).fill('12')
  let answer = () => {}
  // The promise runs its callback immediately, so answer already holds the real resolver after
  // this line. The empty function above only gives the variable a valid first value.
  const answered = new Promise<void>((done) => (answer = done))
  // Holds the saving request open until answer() is called, which leaves time to go back in
  // between.
  await page.route('**/selectedByShopIds', async (route) => {
    await answered
    await route.continue()
  })
  await page.getByRole('button', { name: '确认提交' }).click()
  // While the goods are being saved, the browser's back button must not leave the page. Otherwise, the app would go back twice.
  await page.evaluate(() => history.back())
  answer()
  await page.getByText('上架成功').waitFor()
  // The library must be on top now, which means that the app went back exactly one page.
  await topPage(page).getByRole('heading', { name: '平台商品库' }).waitFor()

  await page.goto(`${inject('app')}/#/adminPackage/pages/mall/goodsspu/list`)
  const row = page.locator('li', { hasText: '城南白茶' })
  await row.getByText('库存：12').waitFor()
  await row.getByText('158', { exact: true }).waitFor()
})

test("adds services from the platform's library only once if assigning staff to them fails at first", async () => {
  const page = await open('businessPackage/pages/goodsIbrary/index')
  await page.getByRole('radio', { name: '服务商品' }).click()
  await page.getByRole('button', { name: '管理' }).click()
  for (const name of ['儿童理发', '头皮护理 40分钟']) await page.getByRole('checkbox', { name }).click()
  await page.getByRole('button', { name: '批量上架' }).click()

  // Raises the price of this service by 25 percent. The list shows 60 at the end, which is 48 ×
  // 1.25.
  await page.getByLabel('儿童理发设置上浮比例').fill('25')
  await page.getByRole('button', { name: '预约主体' }).click()
  await page.getByRole('checkbox', { name: '沈国强' }).click()
  await page.getByRole('button', { name: '关闭' }).click()

  const refusal = { code: 1, message: '预约服务繁忙', data: null }
  // Refuses only the first attempt to assign staff. The second attempt reaches the back end.
  await page.route('**/php/router/service', (route) => route.fulfill({ json: refusal }), { times: 1 })
  const grounding = page.waitForResponse(/allSelected/)
  await page.getByRole('button', { name: '确认提交' }).click()
  await page.getByText('预约服务繁忙').waitFor()
  await page.getByText('商品已上架，还需分配可服务店员').waitFor()
  // Keeps the ids of the goods that were added before the refusal, to compare them with the second
  // attempt.
  const { data: ids } = await (await grounding).json()
  // The reminder must reappear after the restart, so the app has to remember that the goods were
  // already added.
  await restartTab(page)
  await page.getByText('商品已上架，还需分配可服务店员').waitFor()

  const handing = page.waitForRequest(/php\/router\/service/)
  await page.getByRole('button', { name: '确认提交' }).click()
  // The list is sent as JSON text inside the request, so it is parsed separately. ids[0] belongs
  // to 头皮护理 40分钟 although 儿童理发 was ticked first, so each name must be paired with its own id.
  expect(JSON.parse((await handing).postDataJSON().project_list)).toEqual([
    { id: ids[0], name: '头皮护理 40分钟' },
    { id: ids[1], name: '儿童理发' },
  ])
  await page.getByText('上架成功').waitFor()
  await expect(page).toHaveURL(/pages\/home/)

  await page.goto(`${inject('app')}/#/adminPackage/pages/mall/goodsspu/list`)
  const row = page.locator('li', { hasText: '儿童理发' })
  await row.getByText('库存：100').waitFor()
  await row.getByText('60', { exact: true }).waitFor()
  // A second row would mean that the repeated submission added the service again.
  await expect(row).toHaveCount(1)
})

test('finds orders of resold goods by status and order number', async () => {
  const page = await open('adminPackage/pages/mall/distributionGoods/order')
  const orders = page.locator('.list > li')
  const tags = orders.locator('.tag')
  // Pairs each tab with the status its orders show. The two differ for 待评价, whose orders are
  // tagged 已完成.
  for (const [tab, status] of [
    ['待付款', '待付款'],
    ['待评价', '已完成'],
    ['待收货', '待收货'],
  ] as const) {
    await page.getByRole('tab', { name: tab }).click()
    await expect(tags.filter({ hasNotText: status })).toHaveCount(0)
    // The check above also passes for an empty list, so this one requires at least one order.
    await expect(tags.first()).toHaveText(status)
  }
  // The loop ends on 待收货, so this applies to the orders waiting for receipt: each must offer 查看物流.
  await expect(orders.filter({ hasNotText: '查看物流' })).toHaveCount(0)

  // Takes the first run of digits in the order's top line as its number.
  const number = (await orders.first().locator('.order-top').textContent())!.match(/\d+/)![0]
  // Leaves the status filter, so the number alone must narrow the full list to one order.
  await page.getByRole('tab', { name: '全部' }).click()
  await page.getByPlaceholder('请输入关键字').fill(number)
  await page.getByRole('button', { name: '搜索' }).click()
  await expect(orders).toHaveCount(1)
})
