/*
 * Checks the goods lists, the statistics page and the detail page of a shop as different users see
 * them. Most tests go through the open helper, which logs a user in and can override start
 * options. The dish test builds its own login instead, because it needs another shop. Tests that
 * change goods confirm the app's question first and then wait for the visible result, since the
 * next step relies on the updated list.
 */
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import { defaultSettings } from '../../sandbox/settings.ts'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

/**
 * The start options are spread last, so they can add settings or even replace the stored login.
 */
const open = async (page: string, username = 'owner', start = {}) =>
  openApp(`${inject('app')}/#/adminPackage/pages/mall/goodsspu/${page}`, {
    stored: await loginStorageOf(username),
    ...start,
  })

test('approves goods, takes them off sale and puts them on sale again', async () => {
  const page = await open('list')
  const row = page.locator('.list > li').filter({ hasText: '周末囤货券包' })
  // The button's name is also part of the question, so 下架 expects 确定要下架吗?.
  const decide = async (button: string) => {
    await row.getByRole('button', { name: button, exact: true }).click()
    await userActions(page).answer(`确定要${button}吗?`)
    await page.getByText('操作成功').waitFor()
  }
  // Waits for the first load before recording starts, so that its request doesn't end up in asked.
  await userActions(page).rows.first().waitFor()
  const asked: string[] = []
  page.on('request', (request) => {
    // Cuts the address at the start of the query. For
    // ".../goodsspu/page?current=1&size=10&shopId=123" the path ends with /goodsspu/page and the
    // query becomes "size=10&shop". A request for a later page isn't split, so its path doesn't
    // match and it is left out.
    const [path, query = ''] = request.url().split('?current=1&')
    if (path!.endsWith('/goodsspu/page')) asked.push(query.replace(/shopId=\d+/, 'shop'))
  })
  await page.getByRole('tab', { name: '付费优惠券' }).click()
  await page.getByPlaceholder('输入商品全名搜索').fill('囤货&')
  await page.getByRole('button', { name: '搜索' }).click()
  await page.getByText('暂无相关数据').waitFor()
  // One request comes from the tab and one from the search button, and typing alone sends none.
  // The & in the search text must arrive as %26, or it would end the name parameter early.
  expect(asked).toEqual([
    'size=10&descs=create_time&shop&shelf=1&goodsType=3',
    'size=10&descs=create_time&shop&shelf=1&goodsType=3&name=%E5%9B%A4%E8%B4%A7%26',
  ])
  await page.getByRole('button', { name: '清空' }).click()
  await row.waitFor()
  // Entered text doesn't filter the list until the user taps the search button.
  await page.getByPlaceholder('输入商品全名搜索').fill('葡萄')

  await decide('下架')
  // The row has to leave this list before the filter changes. Otherwise the next step could find
  // the old row instead of the one in the other list.
  await row.waitFor({ state: 'detached' })
  await page.getByRole('radio', { name: '下架' }).click()
  await decide('上架')
  await row.waitFor({ state: 'detached' })

  await page.getByRole('radio', { name: '上架' }).click()
  await page.getByRole('tab', { name: '全部商品' }).click()
  const fresh = page.locator('.list > li').filter({ hasText: '烟台红富士' })
  await fresh.getByRole('button', { name: '审核' }).click()
  await userActions(page).answer('确定审核商品吗?')
  await fresh.getByRole('button', { name: '下架' }).waitFor()
})

test("hides the price button from users who aren't allowed to change prices", async () => {
  const page = await open('list', 'clerk')
  const buttons = page.locator('.list > li').first().getByRole('button')
  // An array makes toHaveText compare the complete list of buttons, so an additional 修改价格 would
  // fail.
  await expect(buttons).toHaveText(['审核', '二维码', '数据', '编辑'])
})

test('hides the number of sold items in the goods list if the tenant rents out goods', async () => {
  const { tenant_id } = defaultSettings()
  // Declares the default tenant to be the one that rents out goods, which switches the list to its
  // rental form.
  const page = await open('list', 'owner', { settings: { leaseTenantId: tenant_id } })
  const row = page.locator('.list > li').first()
  await expect(row.getByRole('button')).toHaveText(['审核', '编辑', '修改价格'])
  await expect(row).not.toContainText('销量')
  await expect(page.getByRole('tab')).toHaveCount(0)
})

test('finds dishes by category and name, and approves them', async () => {
  const shopId = sampleIdGenerator('shopinfo')
  // Calls the generator three times and keeps only the third id, which belongs to the restaurant.
  const [, , restaurant] = [shopId(), shopId(), shopId()]
  // The spread comes first, so this shop replaces the one in the login data. The value is a JSON
  // string, as stored values are text.
  const stored = { ...(await loginStorageOf('driver')), shopId: JSON.stringify({ id: restaurant }) }
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/goodsspu/foodList`, { stored })
  const names = page.locator('.list h2')
  const dish = page.locator('.list > li').filter({ hasText: '松鼠桂鱼' })
  await dish.getByRole('button', { name: '审核' }).click()
  await userActions(page).answer('确定审核商品吗?')
  await dish.getByRole('button', { name: '下架' }).waitFor()

  await page.getByRole('button', { name: '面点饮品' }).click()
  await names.filter({ hasText: '枫镇大肉面' }).waitFor()
  // New dishes get the selected category, because the list doesn't show dishes without a category.
  await page.getByRole('button', { name: '添加商品' }).click()
  await page.getByRole('button', { name: '餐饮商品', exact: true }).click()
  await page.locator('.tree-select', { hasText: '面点饮品' }).waitFor()
  await page.getByRole('button', { name: '返回' }).last().click()
  await page.getByPlaceholder('输入商品全名搜索').fill('松鼠')
  await page.getByRole('button', { name: '搜索' }).click()
  // The search finds the dish although another category is selected.
  await expect(names).toHaveText([/松鼠桂鱼/])

  // Simulates a new shop, which can have dishes but no categories yet.
  await page.route('**/goodscategoryshop/tree**', (route) => route.fulfill({ json: { code: 0, data: [] } }))
  // The route only affects later requests, so the page has to load its categories again.
  await page.reload()
  // The dish must show up even though the category tree is now empty.
  await names.filter({ hasText: '枫镇大肉面' }).waitFor()
})

test('shows the statistics of goods, and takes goods off sale on their detail page', async () => {
  const id = sampleIdGenerator('goodsspu')()
  const figures = await open(`goodsData?id=${id}`)
  // The pattern is anchored at the end, so the figure must close with 3056 and nothing may follow
  // it.
  await expect(figures.locator('.fig').filter({ hasText: '总销量' })).toHaveText(/3056$/)

  const page = await open(`detail?id=${id}`)
  await page.getByText('城南鲜果生活超市（吴中路旗舰店）').waitFor()
  await page.getByRole('button', { name: '下架' }).click()
  await userActions(page).answer('确定要下架吗?')
  await page.getByText('已下架').waitFor()
})
