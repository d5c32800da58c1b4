/*
 * Drives the group meal goods page in a real browser. One test takes a meal through approval and
 * removal from sale, then reads the query of a search request. The other holds back the answer
 * about the shop's permission until the user has already moved on to the editor. Both register
 * their request listeners or routes before the action that triggers the request.
 */
import type { Route } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

test('approves a new group meal and takes it off sale', async () => {
  const stored = await loginStorageOf('caterer')
  const page = await openApp(`${inject('app')}/#/businessPackage/pages/groupMeal/goods`, { stored })
  const { shown, rows, press, tab, expectToast, answer } = userActions(page)
  const meal = rows.filter({ hasText: '苏式点心茶歇' })
  const decide = async (deed: string, question: string) => {
    await meal.getByRole('button', { name: deed, exact: true }).click()
    await answer(question)
    await expectToast('操作成功')
  }
  await decide('审核', '确定审核商品吗?')
  await decide('下架', '确定要下架吗?')
  await expect(meal).toHaveCount(0)

  await shown.getByRole('radio', { name: '下架' }).click()
  await expect(meal.getByRole('button')).toHaveText(['上架', '数据', '编辑', '修改价格'])
  await tab('家常菜')
  await shown.getByText('暂无相关数据').waitFor()
  await tab('团餐')
  await meal.waitFor()

  await shown.getByPlaceholder('输入商品全名搜索').fill('点心')
  // Listens before the search button is pressed, because a request sent earlier would be missed.
  const asking = page.waitForRequest('**/food/goodsspu/page?*')
  await press('搜索')
  const asked = Object.fromEntries(new URL((await asking).url()).searchParams)
  const id = expect.stringMatching(/^\d{19}$/)
  // The comparison is exact, so an additional query parameter fails the test too. The shelf value
  // 0 belongs to the 下架 filter chosen above.
  expect(asked).toEqual({
    current: '1',
    size: '10',
    descs: 'create_time',
    shopId: id,
    shelf: '0',
    subGoodsType: '1',
    goodsType: '20',
    goodsSpuShopCategoryId: id,
    name: '点心',
  })
  await expect(rows).toHaveText([/苏式点心茶歇.*库存：200/])
})

test("asks the user to apply for group meals if the shop isn't allowed to sell them yet", async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner') })
  const { shown, press, answer } = userActions(page)
  const question = '**/groupMeal/getByShopId*'
  // Resolves with the intercepted route but leaves it unanswered, so the request hangs until
  // continue() is called below.
  const asked = new Promise<Route>((hold) => void page.route(question, hold, { times: 1 }))
  await page.goto(`${inject('app')}/#/businessPackage/pages/groupMeal/goods`)
  await press('添加商品')
  await shown.getByRole('heading', { name: '新增团餐商品' }).waitFor()
  const answered = page.waitForResponse(question)
  await (await asked).continue()
  await answered

  // The refusal arrived while the editor was open. The question must still appear once the user is
  // back on the goods page.
  await page.goBack()
  await answer('团餐未开启，请先申请团餐', '去申请')
  await shown.getByRole('heading', { name: '申请团餐' }).waitFor()
})
