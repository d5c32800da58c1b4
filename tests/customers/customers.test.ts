/*
 * Tests the list of customers in the browser: searching and filtering, giving coupons, and editing
 * tags and names. openList loads the list and records the queries of its search requests in the
 * array asked, which two tests compare as a whole. The functions names and customer look up
 * entries in the list on the page. The tests of gifts read or alter the requests that publish
 * coupons, because the messages on the page alone don't show what was sent.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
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

const names = (page: Page) => page.locator('.list .cust b')
const customer = (page: Page, name: string) => page.locator('.list > li').filter({ hasText: name })

async function openList(username = 'owner', expected?: RegExp) {
  // Starts with an empty page, so that the listener is attached before the list sends its first
  // request.
  const page = await openApp('about:blank', { stored: await loginStorageOf(username), expected })
  const asked: string[] = []
  page.on('request', (request) => {
    // Splits the address at the fixed paging parameters. An address without them stays whole and
    // is ignored unless it ends in the search path. Identifiers are replaced by the word id, so
    // that queries can be compared without knowing them: a shopId with 19 digits becomes
    // shopId=id.
    const [path, query = ''] = request.url().split('?current=1&size=10&descs=create_time&')
    if (path!.endsWith('/users/search/my')) asked.push(decodeURIComponent(query).replace(/\d{19}/g, 'id'))
  })
  await page.goto(`${inject('app')}/#/adminPackage/pages/mall/shopUser/list`)
  await names(page).first().waitFor()
  return { page, asked }
}

test('finds customers by category, name and filters', async () => {
  const { page, asked } = await openList()
  const ofUser = 'shopId=id&queryShopMemberBindUser=1&shopUserId=id'
  await expect(customer(page, '王建国')).toContainText('消费+')

  await page.getByRole('tab', { name: '持卡客户' }).click()
  await expect(customer(page, '王建国')).toContainText('充值卡:')
  await page.getByPlaceholder('输入客户名称进行搜索').fill('思思')
  await page.keyboard.press('Enter')
  await expect(names(page)).toHaveText(['陈思思'])

  await page.getByRole('button', { name: '筛选', exact: true }).click()
  await page.getByRole('radio', { name: '男' }).click()
  await page.getByRole('button', { name: '确认筛选' }).click()
  await page.getByText('暂无相关数据').waitFor()
  // Filters on another tab of the filter sheet replace the previous filters.
  await page.getByRole('button', { name: '筛选', exact: true }).click()
  await page.getByRole('tab', { name: '消费情况' }).click()
  await page.getByLabel('消费金额最少').fill('100')
  await page.getByRole('button', { name: '确认筛选' }).click()
  await expect(names(page)).toHaveText(['陈思思'])
  // The order and number of the requests matter too. The search text stays in place when filters
  // are set, while sex=1 from the fourth request is missing in the fifth.
  expect(asked).toEqual([
    `${ofUser}&userType=4`,
    `${ofUser}&userType=3`,
    `${ofUser}&searchKey=思思&userType=3`,
    `${ofUser}&searchKey=思思&sex=1&userType=3`,
    `${ofUser}&searchKey=思思&startFee=100&userType=3`,
  ])
})

test('shows administrators the customers of all shops if no shop is selected', async () => {
  const { page, asked } = await openList('admin')
  await customer(page, '王建国').waitFor()
  expect(asked).toEqual(['userType=4'])
})

test("doesn't take a colleague's coupon for the user's own gift after a lost request", async () => {
  const { page } = await openList(undefined, lostAnswerError)
  const { answer } = userActions(page)
  await customer(page, '陈思思').getByRole('button', { name: '赠送' }).click()
  await page.getByRole('button', { name: '增加优惠券' }).click()
  await pickInSheet(page)
  await page.getByLabel('满减券数量').fill('3')
  // Instead of the user's three coupons, the back end receives one coupon from a colleague.
  await page.route(
    '**/publishCouponsToSpecUser',
    async (route) => {
      // Forwards the gift with the number 3 changed to 1, whether it's written as a number or as a
      // string. The abort that follows leaves the page without a response. The back end then holds
      // one new coupon instead of three, and the app mustn't report success.
      await route.fetch({
        postData: route
          .request()
          .postData()!
          .replace(/"count":"?3"?/, '"count":1'),
      })
      await route.abort()
    },
    { times: 1 },
  )
  await page.getByRole('button', { name: '确认赠送' }).click()
  await answer('没有收到答复，可能已经办好了。请先核对最新的记录')
})

test('lets the user correct the number of coupons if giving them to a customer fails', async () => {
  const { page } = await openList()
  const gifts: object[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('/publishCouponsToSpecUser')) gifts.push(request.postDataJSON())
  })
  const give = page.getByRole('button', { name: '确认赠送' })
  const count = page.getByLabel('满减券数量')
  await customer(page, '陈思思').getByRole('button', { name: '赠送' }).click()
  await page.getByRole('button', { name: '增加优惠券' }).click()
  await pickInSheet(page)
  // Clicks near the left edge of the field. The text typed below goes to whatever has the focus,
  // so this click must reach the number field.
  await count.click({ position: { x: 8, y: 20 } })
  await page.getByText('送给 陈思思').waitFor()
  await page.keyboard.type('1.5')
  // The app itself rejects 1.5 without a request: the recorded gifts at the end contain only 2000
  // and 1.
  await give.click()
  await page.getByText('“满减券”的数量不正确').waitFor()
  await count.fill('2000')
  await give.click()
  await page.getByText('库存不足').waitFor()
  await expect(count).toHaveValue('2000')
  // The back end can confirm the gift of a coupon with an empty response.
  await page.route('**/publishCouponsToSpecUser', async (route) => {
    // Lets the gift happen first and replaces only the response. The coupon is therefore there
    // when the customer's file is opened at the end.
    await route.fetch()
    await route.fulfill({ body: '' })
  })
  // An empty number field means one coupon.
  await count.fill('')
  await give.click()
  await page.getByText('操作成功').waitFor()
  const gift = (count: number) => ({
    publishCouponToSpecUserDtos: [{ couponId: expect.stringMatching(/^\d{19}$/), count }],
    userId: expect.stringMatching(/^\d{19}$/),
  })
  expect(gifts).toEqual([gift(2000), gift(1)])

  await customer(page, '王建国').getByRole('button', { name: '赠送' }).click()
  await page.getByRole('button', { name: '增加优惠券' }).waitFor()
  // The sheet must start without the coupon chosen for the previous customer.
  await expect(count).toHaveCount(0)
  await page.getByRole('button', { name: '关闭' }).click()

  await customer(page, '陈思思').getByRole('button', { name: '详情' }).click()
  await page.getByRole('tab', { name: '可用优惠券' }).click()
  await expect(topPage(page).locator('.list h2').first()).toHaveText(/满减券\s*待使用/)
})

test("adds a tag to a customer and changes the customer's name", async () => {
  const { page } = await openList()
  const more = async (deed: string) => {
    await customer(page, '陈思思').getByRole('button', { name: '更多' }).click()
    await page.getByRole('button', { name: deed }).click()
  }
  await more('设置标签')
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByText('请选择会员标签').waitFor()
  await page.getByRole('button', { name: '请选择 会员标签' }).click()
  await pickInSheet(page)
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByText('设置成功').waitFor()

  await more('编辑资料')
  const editor = topPage(page)
  await expect(editor).toContainText('陈思思')
  const id = expect.stringMatching(/^\d{19}$/)
  const change = async () => {
    // Starts to wait before the tap, and returns the payload only after the success message has
    // appeared.
    const sent = page.waitForRequest((request) => request.method() === 'PUT')
    await editor.getByRole('button', { name: '确认修改' }).click()
    await page.getByText('更新成功').waitFor()
    return (await sent).postDataJSON()
  }
  // A name that consists only of spaces counts as no change, so the request contains just the sex.
  // The second round shows the reverse: only the name is sent.
  await editor.getByPlaceholder('请输入 昵称').fill('   ')
  await editor.getByRole('radio', { name: '女' }).click()
  expect(await change()).toEqual({ id, sex: '2' })
  await more('编辑资料')
  await editor.getByPlaceholder('请输入 昵称').fill('陈思思（三店）')
  expect(await change()).toEqual({ id, name: '陈思思（三店）' })
  await page.getByRole('heading', { name: '全部客户' }).waitFor()
  await page.getByPlaceholder('输入客户名称进行搜索').fill('三店')
  await page.keyboard.press('Enter')
  await expect(names(page)).toHaveText(['陈思思（三店）'])
})
