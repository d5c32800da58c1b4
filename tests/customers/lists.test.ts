import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf, topPage } from '../browser'

setUpTestBrowser()

async function openList(route: string, user = 'owner') {
  const page = await openApp('about:blank', { stored: await loginStorageOf(user) })
  const open = () => page.goto(`${inject('app')}/#/${route}`)
  const shown = topPage(page)
  return {
    page,
    open,
    shown,
    rows: shown.locator('.list > li'),
    async search(text: string) {
      await shown.getByRole('textbox').fill(text)
      await shown.getByRole('button', { name: '搜索' }).click()
    },
  }
}

test("finds the shop's followers by category and customer number", async () => {
  const { page, open, shown, rows, search } = await openList('adminPackage/pages/mall/followUser/index')
  const asked: string[] = []
  page.on('request', (request) => {
    const { pathname, search } = new URL(request.url())
    if (pathname.includes('/mall/userinfo/')) asked.push(pathname.split('/userinfo/')[1]! + search)
  })
  await open()
  await expect(rows.first()).toContainText(/欧阳晓梅.*\d{4}-\d\d-\d\d \d\d:\d\d:\d\d 关注.*消费\+ [\d.]+/)
  const shopId = await page.evaluate(() => JSON.parse(localStorage.shopId).id)
  const query = `?current=1&size=10&descs=create_time&shopId=${shopId}`
  expect(asked.slice(0, 2)).toEqual(['category', `list/byCategory/1${query}`])

  await shown.getByRole('tab', { name: '访客' }).click()
  await expect(rows.first()).toContainText('消费+ 0')
  await search('a&b 1')
  await expect(shown.getByText('暂无相关数据')).toBeVisible()
  expect(asked.at(-1)).toBe(`list/byCategory/5${query}&userCode=a%26b%201`)
})

test('finds a user of the mall by name', async () => {
  const { open, rows, search } = await openList('adminPackage/pages/mall/userInfo/list')
  await open()
  await expect(rows).not.toHaveCount(0)
  await search('欧阳晓梅')
  await expect(rows).toHaveText([
    /用户编码：100260\s*小程序\s*欧阳晓梅 女\s*中国苏州市\s*13812345678\s*当前积分：\d+\s*[\d-]+ [\d:]+/,
  ])
})

test("shows a user of the mall in the list even if most of the user's fields are empty", async () => {
  const { page, open, rows } = await openList('adminPackage/pages/mall/userInfo/list')
  const user = { id: '1', userCode: 7, appType: 3, nickName: null, sex: 0, city: '苏州市', point: 0 }
  await page.route('**/mall/userinfo/page?*', (route) =>
    route.fulfill({ json: { code: 0, data: { records: [user], total: 1 } } }),
  )
  await open()
  await expect(rows).toHaveText([/^\s*用户编码：7\s*默认\s*苏州市\s*当前积分：0\s*$/])
})

test('disables a shop, and switches its users to another shop', async () => {
  const { page, open, shown, rows, search } = await openList('adminPackage/pages/mall/shop/list', 'admin')
  await page.goto(inject('app'))
  await page.getByRole('button', { name: '城南鲜果生活超市' }).waitFor()
  await open()
  await search('城南')
  await expect(rows).toHaveText([/城南鲜果生活超市.*吴中东路258号.*启用.*停用/])

  await page.route(
    '**/mall/shopinfo/enable',
    (route) => route.fulfill({ json: { code: 1, msg: '店铺有未完成订单' } }),
    {
      times: 1,
    },
  )
  await rows.getByRole('button', { name: '停用' }).click()
  await page.locator('.toast', { hasText: '店铺有未完成订单' }).waitFor()
  const sending = page.waitForRequest('**/mall/shopinfo/enable')
  await rows.getByRole('button', { name: '停用' }).click()
  expect((await sending).postDataJSON()).toEqual({
    id: expect.stringMatching(/^\d{19}$/),
    enable: 0,
    levelId: expect.stringMatching(/^\d{19}$/),
  })
  await page.locator('.toast', { hasText: '操作成功' }).waitFor()
  await expect(rows).toHaveText([/关闭.*启用/])

  await shown.getByRole('button', { name: '首页' }).click()
  await page.getByRole('button', { name: '素颜坊美容美发沙龙' }).waitFor()

  await open()
  await rows.filter({ hasText: '城南' }).getByRole('button', { name: '启用' }).click()
  await expect(rows.filter({ hasText: '城南' })).toContainText('停用')
})

test('allows disabling a shop with an unknown status', async () => {
  const { page, open, rows } = await openList('adminPackage/pages/mall/shop/list')
  const shops = ['0', 0, 1, '1', null, 2].map((enable, id) => ({ id: String(id), name: '分店', enable }))
  await page.route('**/mall/shopinfo/page?*', (route) =>
    route.fulfill({ json: { code: 0, data: { records: shops, total: 6 } } }),
  )
  await page.route('**/mall/shopinfo/5', (route) =>
    route.fulfill({ json: { code: 0, data: { levelId: '7' } } }),
  )
  await open()
  const off = /关闭\s*启用/
  const on = /启用\s*停用/
  const unknown = /关闭\s*停用/
  await expect(rows).toHaveText([off, off, on, on, unknown, unknown])
  const sending = page.waitForRequest('**/mall/shopinfo/enable')
  await rows.last().getByRole('button').click()
  expect((await sending).postDataJSON()).toEqual({ id: '5', enable: 0, levelId: '7' })
})
