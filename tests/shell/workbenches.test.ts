/*
 * Drives the page the app starts on in a real browser and checks which variant a user gets,
 * whether loading moves the layout, whether counts match the lists behind them, and what the shop
 * switch and the scanner do. The tests sign in by handing stored login data to `openApp`, act
 * through the small helpers below, and read the outcome from visible text, toasts or the address
 * hash. Where requests have to be intercepted from the very first one, a test opens `about:blank`,
 * registers its routes and only then goes to the app.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import type { Config } from '@/config'
import { defaultSettings } from '../../sandbox/settings.ts'
import type { Settings } from '../../sandbox/settings.ts'
import { createStore } from '../../sandbox/store.ts'
import { expect, openApp, setUpTestBrowser, loginStorageOf, scrollToLast, topPage } from '../browser'

setUpTestBrowser()

/**
 * Kept as a string because 19 digits exceed what a JavaScript number holds exactly. The tests put
 * the same id into different settings, and the setting that holds it selects the variant.
 */
const tenant = '1465120394857263104'
const open = async (username: string, settings?: Partial<Config>) =>
  openApp(inject('app'), { stored: await loginStorageOf(username), settings })
/**
 * A string name matches any part of a button's name, so '城南鲜果' also finds the button with a longer
 * shop name. `first()` is needed because Playwright refuses to click when several elements match.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click()
const waitForToast = (page: Page, text: string) =>
  page.getByRole('status').getByText(text, { exact: true }).waitFor()
/**
 * Decoding lets the patterns below contain plain Chinese text and JSON, as in `shop={"id":…}`.
 */
const currentAddress = (page: Page) => page.evaluate(() => decodeURIComponent(location.hash))

/** Checks the text of the page. "#" stands for any number except 0, and a space for any white space. */
const expectText = (page: Page, text: string) =>
  expect(topPage(page).locator('.page')).toHaveText(
    new RegExp(text.replaceAll('#', '[1-9][\\d.]*').replaceAll(' ', '\\s+'), 's'),
    { useInnerText: true },
  )

// The texts are regular expression sources, so `.+`, `\\d+`, `^` and `$` keep their meaning. For
// example, '订单数 #' becomes `订单数\s+[1-9][\d.]*`, which accepts "订单数" and "7" on separate lines but
// rejects a count of 0. The target matters as much as the text: the same button 待服务 leads to a
// different list with a different status in the first two rows.
test.each<[username: string, settings: Partial<Config>, text: string, button: string, leadsTo: RegExp]>([
  [
    'worker',
    {},
    '^worker 师傅 已完成 # 好评率 # % 累计收益 -- 我的待办 # 待接单 # 待服务/服务中 # 已完成 商品公告1',
    '待服务',
    /workorderList\?status=3$/,
  ],
  [
    'worker',
    { engineerTenantId: tenant, userWorkBoard: false },
    '^worker 工程师 已完成 # 好评率 # % 我的待办 # 待接单 # 待服务 # 服务中 # 已完成',
    '待服务',
    /appointmentList\/index\?status=2$/,
  ],
  [
    'worker',
    { isShow: false },
    '^我的待办 # 待接单 # 待服务 # 服务中 历史完成 #$',
    '历史完成',
    /workorderList\?status=73$/,
  ],
  [
    'coach',
    {},
    '^艾尔肯·买买提 13800000008 累计上课 # 昨日 # 评价数 # 评分：4.8 累计收益 -- 昨日 -- 春节.+我的课表 # 今日待上课 # 本周待上课 # 本月待上课 0 累计缺勤',
    '平台服务升级通知',
    /article-info\/index\?noticeId=\d{18}2$/,
  ],
  [
    'site',
    {},
    '^城东新能源充电站 设备数 12 订单数 # 订单金额 #',
    '设备数',
    /dataBoard\/iotBoard\?shop={"id":"\d+","name":"城东新能源充电站"}$/,
  ],
  [
    'clerk',
    { productTenantId: tenant },
    '^clerk 营业中 访客数 # 前一日 \\d+ 订单数 # 前一日 \\d+ 成交额 #.*我的待办 # 待发货',
    '成交额',
    /dataBoard\/index$/,
  ],
])(
  'chooses the workbench by user type and settings: user %s, settings %j',
  async (username, settings, text, button, leadsTo) => {
    const page = await open(username, settings)
    await expectText(page, text)
    await tap(page, button)
    // The click can finish before the app has changed the hash, so the address is polled instead
    // of read once.
    await expect.poll(() => currentAddress(page)).toMatch(leadsTo)
  },
)

test.each<[username: string, settings: Partial<Config>]>([
  ['admin', {}],
  ['clerk', { storefrontTenantId: tenant }],
  ['admin', { productTenantId: tenant }],
  ['coach', {}],
  ['worker', {}],
])(
  'avoids layout shifts while the workbench loads for the user %s with the settings %j',
  async (username, settings) => {
    const page = await openApp('about:blank', { stored: await loginStorageOf(username), settings })
    // The empty function satisfies TypeScript. A promise runs its callback at once, so `answer` is
    // the real resolver before anything can call it.
    let answer = () => {}
    const isAnswered = new Promise<void>((done) => (answer = done))
    // Holds back the matching backend requests, while scripts and styles load normally, so the
    // page stays in its loading state. Once the promise is resolved, later requests pass without
    // delay.
    await page.route(/\/(upms|mall|tvxmall|router)\//, async (route) => {
      await isAnswered
      await route.continue()
    })
    await page.goto(inject('app'))
    const tools = page.getByRole('heading', { name: '常用工具' })
    // Has to be measured before `answer()`, while the placeholders still stand in for the data.
    const before = await tools.boundingBox()
    answer()
    // Without this wait the second measurement could still see the loading state and the
    // comparison would prove nothing. If a block above the heading then has another height than
    // its placeholder, `y` differs.
    await expect(page.locator('.skel')).toHaveCount(0)
    expect(await tools.boundingBox()).toEqual(before)
  },
)

test("shows dashes instead of this month's figures if they can't be loaded", async () => {
  const page = await open('clerk', { storefrontTenantId: tenant })
  const today = '实时 / 月报 今日营业额 # .+我的待办 \\d+ 待接单'
  await expectText(page, today)
  // Fails only the monthly figures, through `code: 1` in the body while the HTTP status stays 200.
  // The real-time figures still load, so switching back must show them again.
  await page.route('**/mall/shopinfo/index?type=2', (route) => route.fulfill({ json: { code: 1 } }))
  await tap(page, '月报')
  await expectText(page, '本月营业额 – 前一日 – 本月客户数 –')
  await tap(page, '实时')
  await expectText(page, today)
  await tap(page, '今日营业额')
  await expect.poll(() => currentAddress(page)).toMatch(/dataBoard\/index\?type=2$/)
  await page.goBack()
  await tap(page, '服务中')
  // The tab has the same name as the tapped entry, which shows that the list opens with the
  // matching filter.
  await expect(topPage(page).getByRole('tab', { selected: true })).toHaveText('服务中')
})

test.each<[username: string, settings: Partial<Config>]>([
  ['worker', {}],
  ['worker', { isShow: false }],
  ['worker', { userWorkBoard: false }],
  ['caterer', {}],
  ['caterer', { cateringTenantId: tenant }],
  ['caterer', { productTenantId: tenant }],
])(
  'shows as many tasks on the workbench as their lists contain: user %s, settings %j',
  async (username, settings) => {
    const page = await open(username, settings)
    const todos = topPage(page).locator('.todo')
    // Leaves out rows of a list that is still marked busy, so they can't satisfy the count too
    // early.
    const rows = topPage(page).locator('.list:not([aria-busy]) > li')
    // `allInnerTexts` doesn't wait for anything, so the counts must have replaced the placeholders
    // before it runs.
    await expect(page.locator('.skel')).toHaveCount(0)
    for (const todo of await todos.allInnerTexts()) {
      // The count and the name are on separate lines: '3\n待接单' gives '3' and '待接单'.
      const [count, name] = todo.split('\n')
      await todos.filter({ hasText: name }).click()
      // Longer lists load further rows on scrolling. An empty list has no last row to scroll to.
      if (Number(count)) await scrollToLast(rows)
      await expect(rows).toHaveCount(Number(count))
      await page.goBack()
    }
  },
)

test("updates a worker's numbers of open orders whenever the workbench is shown again", async () => {
  const start = { stored: await loginStorageOf('worker'), settings: { isShow: false } }
  const page = await openApp('about:blank', start)
  // The route looks up this object at each request, so a later assignment changes the next answer
  // without a new route. Methods that aren't listed get `code: 1` and no data.
  const answers: Record<string, object> = {
    worker_WorkerCmd: { id: '5' },
    order_GetWorkOrderList: { total: 80 },
  }
  await page.route('**/work/router/rest', (route) => {
    const data = answers[route.request().postDataJSON().method.replace('OrderMatching.', '')]
    return route.fulfill({ json: { code: data ? 0 : 1, data } })
  })
  await page.goto(inject('app'))
  await expectText(page, '80 待接单 80 待服务 80 服务中 历史完成 80$')

  await tap(page, '历史完成')
  // Makes sure that the app has left the workbench before the total changes. The 81 can then only
  // come from a request made on or after the return.
  await expect.poll(() => currentAddress(page)).toMatch(/workorderList/)
  answers.order_GetWorkOrderList = { total: 81 }
  await page.goBack()
  await expectText(page, '81 待接单 81 待服务')
})

test('opens and closes a shop if the user is allowed to, without affecting other shops', async () => {
  const clerk = await open('clerk', { productTenantId: tenant })
  await tap(clerk, '营业中')
  await tap(clerk, '关店')
  await waitForToast(clerk, '没有开关店的权限')
  // After the refusal the button must still say that the shop is open.
  await clerk.getByRole('button', { name: '营业中' }).waitFor()

  const page = await open('admin', { productTenantId: tenant })
  await tap(page, '营业中')
  await tap(page, '关店')
  await waitForToast(page, 'succeed')
  await page.getByRole('button', { name: '休息中' }).waitFor()

  await tap(page, '城南鲜果')
  await page.getByText('阿婆家常菜馆').click()
  // The second shop still shows 营业中 although the first was just closed, so the state belongs to
  // the single shop.
  await page.getByRole('button', { name: '营业中' }).waitFor()
  await expectText(page, '我的待办 # 待发货')
  await tap(page, '阿婆家常菜馆')
  await topPage(page).getByText('城南鲜果生活超市（吴中路旗舰店）').click()
  // This tap needs a button 休息中, so it also proves that the first shop stayed closed while the
  // other was selected.
  await tap(page, '休息中')
  await tap(page, '开店')
  await page.getByRole('button', { name: '营业中' }).waitFor()
})

/** Takes a picture of a QR code and passes it to the scanner. */
async function scan(page: Page, code: string | object) {
  const text = typeof code === 'string' ? code : JSON.stringify(code)
  // The code is drawn in a second tab of the same context, which leaves the app's page and its
  // state untouched.
  const sheet = await page.context().newPage()
  await sheet.goto(`${inject('app')}/sandbox/codes?${new URLSearchParams({ text })}`)
  const buffer = await sheet.screenshot()
  await sheet.close()
  await tap(page, '扫码')
  await page
    .locator('.scanner [type=file]')
    .setInputFiles({ name: 'code.png', mimeType: 'image/png', buffer })
}

test('performs the action of a scanned QR code only once', async () => {
  const page = await open('owner')
  // Builds the sandbox data here to learn ids that the app will accept. This works as long as the
  // app's sandbox creates the same records from the default settings.
  const { deliveryNotes, orders, shops } = createStore(defaultSettings() as unknown as Settings)
  const [shopId, other] = shops.rows.map(({ id }) => id)
  const order = orders.rows.find(
    (one) => one.shopId === shopId && one.status === 2 && one.deliveryWay === 2 && one.isPay === '1',
  )!
  const parcel = deliveryNotes.rows.find((one) => one.status === 1)!
  // Rebuilds the list in the toast: two goods A and B with quantities 3 and 2 give "A×3、B×2".
  const goods = parcel.goods_list.map((one) => `${one.spu_name}×${one.now_quantity}`).join('、')

  const delivery = { type: 3, deliveryId: order.id, shopId }
  const note = { type: '99', id: parcel.id, shopId }
  const print = { type: 'zk_qrcode', zkQrcode: 'print-1', shopId }
  const printer = `https://print.example.com/c?n=abcd${btoa('4004726315:k7m2x9')}`
  // The order matters. A code is first accepted and then refused on the second scan, and the id
  // '1' stands for an order that doesn't exist.
  for (const [code, word] of [
    [delivery, `提货成功：提货单${order.id}`],
    [delivery, '该订单已提货'],
    [{ ...delivery, deliveryId: '1' }, '数据不存在'],
    [note, `入库成功：${goods}`],
    [note, '该发货单已入库'],
    [print, '核销成功：print-1'],
    [print, '该核销码已核销'],
  ] as const) {
    await scan(page, code)
    await waitForToast(page, word)
  }

  // Cancelling must not bind the printer, since the next scan still has to succeed. The last one
  // then finds it bound. An empty word means that no toast is awaited.
  for (const [answer, word] of [
    ['取消', ''],
    ['绑定', '绑定成功'],
    ['绑定', '该打印机已绑定门店'],
  ] as const) {
    await scan(page, printer)
    await page.getByRole('alertdialog').getByText('打印机 4004726315').waitFor()
    await tap(page, answer)
    if (word) await waitForToast(page, word)
  }

  await scan(page, 'HELLO')
  await page.getByRole('alertdialog').getByText('这个码不能在这里使用').waitFor()
  await tap(page, '确定')

  // `shopId` comes after the spread and so replaces the shop in the otherwise unchanged delivery
  // code.
  await scan(page, { ...delivery, shopId: other })
  await page.getByRole('alertdialog', { name: '提示' }).getByText('不是该门店的订单，请确认！').waitFor()
  await tap(page, '确定')
  await scan(page, { type: 2, orderId: '7', shopId })
  await expect.poll(() => currentAddress(page)).toMatch(/appointDetail\?isSult=true&order_id=7&type=2$/)
})
