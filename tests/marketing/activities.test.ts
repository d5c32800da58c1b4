/*
 * Drives the screens for group buying, bargains and flash sales in a browser, and compares the
 * JSON that saving sends and the rows that the list then shows with what is expected. Each test
 * gets an object of page actions from openAt and hands it to the helpers, which fill in the form,
 * choose goods and save. The expected requests spread shared matchers first, so keys written later
 * in the same object replace them. Within a form, the goods come before the SKU, because the
 * choice of SKUs depends on them.
 */
import type { Request } from 'playwright-core'
import { inject, test } from 'vitest'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

/**
 * The username decides whose stored login the page starts with, so one test can work as two users
 * on two pages at the same time.
 */
const openAt = async (route: string, username = 'owner') =>
  userActions(
    await openApp(`${inject('app')}/#/adminPackage/pages/mall/${route}`, {
      stored: await loginStorageOf(username),
    }),
  )
type Hands = Awaited<ReturnType<typeof openAt>>

/**
 * The exact match keeps a label from also matching a longer label that contains it, which would
 * make Playwright reject the action as ambiguous.
 */
const field = ({ shown }: Hands, name: string) => shown.getByRole('textbox', { name, exact: true })

async function fill(actions: Hands, values: Record<string, string>) {
  for (const [name, value] of Object.entries(values)) await field(actions, name).fill(value)
}

/**
 * The typed text is just the search term, and name is the entry to click in the results. For
 * example, '葡萄' leads to '阳光玫瑰葡萄 礼盒装'.
 */
async function chooseGoods({ page, shown }: Hands, typed: string, name: string) {
  await shown.getByRole('button', { name: '请输入商品名称' }).click()
  const sheet = page.getByRole('dialog', { name: '选择商品' })
  const searchedFor = (request: Request) => new URL(request.url()).searchParams.get('name') ?? ''
  // The sheet can also send requests with an older search text, so the test waits for the request with the new text.
  const searching = page.waitForRequest(
    (one) => one.url().includes('/mall/goodsspu/list') && searchedFor(one).startsWith(typed[0]!),
  )
  // pressSequentially types into the text that is already there, so the field must be empty first.
  // Typing key by key, unlike fill, triggers the search as a user would.
  await sheet.getByRole('textbox').clear()
  await sheet.getByRole('textbox').pressSequentially(typed, { delay: 30 })
  // The filter above also accepts a request for '葡' alone, which then fails here. The first search
  // for the new text must therefore carry the whole text instead of going out after the first key.
  expect(searchedFor(await searching)).toBe(typed)
  await sheet.getByRole('button', { name }).click()
  // The next step works on the form behind the sheet, so the sheet must be gone before this
  // returns.
  await sheet.waitFor({ state: 'hidden' })
}

async function chooseSku({ shown, pick }: Hands, name: string) {
  await shown.getByRole('button', { name: '选择规格:' }).click()
  await pick(name)
}

const nextYear = String(new Date().getFullYear() + 1)

/**
 * No value is given for the start and just a year for the end. That is why the matchers below
 * check the start by its time of day and the end by its year.
 */
async function choosePeriod({ shown, turnWheels }: Hands) {
  await shown.getByRole('button', { name: '开始时间' }).click()
  await turnWheels()
  await shown.getByRole('button', { name: '结束时间' }).click()
  await turnWheels(nextYear)
}

async function addPicture({ page, shown }: Hands) {
  // The request must contain the address of the uploaded picture, so saving has to wait for the
  // message that reports the upload.
  await choosePictures(shown.getByRole('button', { name: '选择图片' }), 'main')
  await page.getByText('上传成功').waitFor()
}

/** Saves the activity and returns the data of the request. */
async function saveAndReadRequest({ page, press }: Hands, method: 'POST' | 'PUT') {
  // Waiting starts before the click so that a fast request isn't missed. It ends when the request
  // is sent, not when it is answered, so callers must check the message or the list to learn
  // whether the back end accepted it.
  const saving = page.waitForRequest(
    (one) => one.method() === method && /(groupon|bargain|seckill)info$/.test(one.url()),
  )
  await press('保存')
  return (await saving).postDataJSON()
}

/**
 * The question repeats the text of the button: '关闭' leads to '确定要关闭吗?'.
 */
async function toggleActivity({ rows, answer }: Hands, name: string, button: '关闭' | '启用') {
  await rows.filter({ hasText: name }).getByRole('button', { name: button, exact: true }).click()
  await answer(`确定要${button}吗?`)
}

/**
 * An ID of 19 digits is too large for a JavaScript number to hold exactly. The matcher accepts
 * strings alone, so it also fails if an ID has been turned into a number.
 */
const id = expect.stringMatching(/^\d{19}$/)
const picUrl = expect.stringMatching(/\/sandbox\//)
const begin = expect.stringMatching(/ 00:00:00$/)
/**
 * If next year is 2031, '2031-05-09 23:59:59' matches, so the last day counts in full.
 */
const end = expect.stringMatching(new RegExp(`^${nextYear}-.* 23:59:59$`))
const period = { validBeginTime: begin, validEndTime: end, validTime: [begin, end] }
/** Fields that the back end adds to new activities. */
const stored = { id, createTime: expect.stringMatching(/^\d{4}-/) }
/**
 * These values are common to new activities of the three kinds. A test replaces what differs, such
 * as skuId, which stays '' for a bargain without a selected SKU.
 */
const blank = { $enable: '启用', enable: '1', shopId: id, spuId: id, skuId: id, picUrl }

test('creates a group-buying activity, then changes, closes and restarts it', async () => {
  const actions = await openAt('groupon/grouponinfo')
  const { page, shown, rows, press, pick } = actions
  await press('新增活动')
  await press('保存')
  await page.getByText('请选择商品').first().waitFor()
  await chooseGoods(actions, '葡萄', '阳光玫瑰葡萄 礼盒装')
  await chooseSku(actions, '2串礼盒')
  // The characters &, = and % have a meaning in URLs and forms. The request and the row must show
  // them unchanged.
  const name = '周末拼团 A&B=100%'
  await fill(actions, {
    '拼团名称:': name,
    '活动价格:': '99',
    '排序:': '0',
    '分享标题:': '一起拼',
    '拼团规则:': '三人成团',
  })
  await shown.getByRole('button', { name: '拼团人数' }).click()
  await pick('4')
  await choosePeriod(actions)
  await addPicture(actions)

  // The test leaves the time limit empty, yet '24' is expected, so the app has to supply it. The
  // group size is the number 4, while the typed values stay strings.
  const sent = {
    ...blank,
    ...period,
    $shopId: '',
    createTime: '',
    name,
    spuName: '阳光玫瑰葡萄 礼盒装',
    grouponPrice: '99',
    grouponNum: 4,
    duration: '24',
    sort: '0',
    shareTitle: '一起拼',
    grouponRule: '三人成团',
  }
  expect(await saveAndReadRequest(actions, 'POST')).toEqual(sent)
  // The first request has already been sent at this point, so the price of 99 is refused after
  // saving and the form stays open for a correction.
  await page.getByText('活动价格不能高于商品售价').waitFor()
  await fill(actions, { '活动价格:': '66' })
  // The default of 24 hours belongs in the request. The field itself must remain empty after the
  // refusal.
  await expect(field(actions, '时间限制/h')).toHaveValue('')
  await saveAndReadRequest(actions, 'POST')

  const row = rows.filter({ hasText: name })
  await expect(row).toContainText(/4人团.*66/)
  await row.getByRole('button', { name: '编辑' }).click()
  // Given an array, toHaveText also checks the number and order of the elements. Goods, SKU,
  // price, group size and period must be marked is-off, and nothing else.
  await expect(shown.locator('.is-off')).toHaveText([
    /阳光玫瑰葡萄 礼盒装/,
    /2串礼盒/,
    /66/,
    /4/,
    new RegExp(`00:00:00\\s- ${nextYear}`),
  ])
  await fill(actions, { '时间限制/h': '48' })
  // toMatchObject tolerates further fields from the back end. In a stored activity, enable is the
  // number 1, not the '1' of a new one.
  expect(await saveAndReadRequest(actions, 'PUT')).toMatchObject({
    ...sent,
    ...stored,
    grouponPrice: '66',
    duration: '48',
    enable: 1,
  })
  await expect(row).toContainText('拼团时长(小时)：48')

  await toggleActivity(actions, name, '关闭')
  await expect(row).toContainText('已关闭')
  await toggleActivity(actions, name, '启用')
  await expect(row).toContainText('已启用')

  const over = rows.filter({ hasText: '2人团' }).first()
  // toggleActivity finds a row by its text, so the title of this expired activity is read from the
  // page first.
  const title = await over.locator('h2').innerText()
  await toggleActivity(actions, title, '启用')
  await page.getByText('活动已过有效期').waitFor()
  await expect(over).toContainText('已关闭')
})

test('creates a bargain, then changes its goods, closes and restarts it', async () => {
  const actions = await openAt('bargain/bargaininfo')
  const { page, shown, rows, press, turnWheels } = actions
  await press('新增活动')
  const name = '砍到底'
  await chooseGoods(actions, '脐橙', '赣南脐橙 当季现摘')
  // The highest cut of 1 is below the lowest cut of 3 on purpose, so that saving is refused until
  // the highest cut becomes 5.
  await fill(actions, { '砍价名称:': name, '砍价底价:': '9.9', '可砍最高金额:': '1', '可砍最低金额:': '3' })
  // With a start but no end, the period is incomplete, and saving must still ask for it.
  await press('开始时间')
  await turnWheels()
  await press('保存')
  await page.getByRole('alert').filter({ hasText: '请选择活动时间' }).waitFor()
  await choosePeriod(actions)
  await addPicture(actions)
  await shown.getByRole('switch', { name: '自砍一刀:' }).click()

  const sent = {
    ...blank,
    ...period,
    skuId: '',
    name,
    spuName: '赣南脐橙 当季现摘',
    bargainPrice: '9.9',
    cutMax: '5',
    cutMin: '3',
    cutRule: '',
    floorBuy: '0',
    selfCut: '1',
    launchNum: '0',
    shareTitle: '',
    sort: '',
    validHour: '',
  }
  await press('保存')
  await page.getByRole('alert').filter({ hasText: '可砍最低金额不能高于最高金额' }).waitFor()
  await fill(actions, { '可砍最高金额:': '5' })
  expect(await saveAndReadRequest(actions, 'POST')).toEqual(sent)

  const row = rows.filter({ hasText: name })
  await row.getByRole('button', { name: '编辑' }).click()
  await expect(shown.getByRole('switch', { name: '自砍一刀:' })).toBeChecked()
  // Unlike the goods of a group-buying activity, those of a bargain can be replaced while editing.
  // The request must then carry a skuId where it was '' before.
  await chooseGoods(actions, '葡萄', '阳光玫瑰葡萄 礼盒装')
  await chooseSku(actions, '4串家庭装')
  const changed = await saveAndReadRequest(actions, 'PUT')
  expect(changed).toMatchObject({
    ...sent,
    ...stored,
    skuId: id,
    enable: 1,
    spuName: '阳光玫瑰葡萄 礼盒装',
  })
  await toggleActivity(actions, name, '关闭')
  await expect(row).toContainText('已关闭')
  await toggleActivity(actions, name, '启用')
  await expect(row).toContainText('已启用')
})

test('creates a flash sale without the SKUs of previously selected goods, then closes, changes and restarts it', async () => {
  const actions = await openAt('seckill/seckillinfo')
  const { page, shown, rows, press, tab } = actions
  await press('新增活动')
  const name = '整点秒杀'
  await fill(actions, { '秒杀名称:': name, '活动价格:': '9.9', '活动库存:': '10', '每人限购:': '20' })
  await addPicture(actions)

  // Delays the SKUs of the grapes until the user has selected oranges. The SKUs of the grapes must not be used for the oranges.
  let answer = () => {}
  // A Promise runs its executor at once, so answer already releases the promise when the route
  // below is set up.
  const answered = new Promise<void>((done) => (answer = done))
  // The limit of one time holds back just the first SKU request, the one for the grapes. The
  // request for the oranges passes without delay.
  await page.route('**/mall/goodssku/list/*', async (route) => (await answered, route.continue()), {
    times: 1,
  })
  await chooseGoods(actions, '葡萄', '阳光玫瑰葡萄 礼盒装')
  await chooseGoods(actions, '脐橙', '赣南脐橙 当季现摘')
  answer()
  await press('保存')
  // The SKUs of the grapes have been released by now, but none may count as selected, so saving
  // must be refused.
  await page.getByRole('alert').filter({ hasText: '请选择商品' }).waitFor()
  await chooseSku(actions, '5kg/箱')
  const sent = {
    ...blank,
    $shopId: '',
    createTime: '',
    name,
    spuName: '赣南脐橙 当季现摘',
    seckillPrice: '9.9',
    limitNum: '10',
    eachLimitNum: '2',
    shareTitle: '分享标题',
  }
  await press('保存')
  await page.getByRole('alert').filter({ hasText: '每人限购不能超过活动库存' }).waitFor()
  await fill(actions, { '每人限购:': '2' })
  expect(await saveAndReadRequest(actions, 'POST')).toEqual(sent)

  const row = rows.filter({ hasText: name })
  await expect(row).toContainText('总限量：10')
  await toggleActivity(actions, name, '关闭')
  // Closing moves the activity out of the current tab, so it has to be looked up under '未开始'
  // before it can be edited.
  await row.waitFor({ state: 'detached' })
  await tab('未开始')
  await row.getByRole('button', { name: '编辑' }).click()
  await shown.getByText('5kg/箱').waitFor()
  await fill(actions, { '活动库存:': '30' })
  // Saving a closed activity must keep enable at 0, or a change of stock would restart the sale.
  expect(await saveAndReadRequest(actions, 'PUT')).toMatchObject({
    ...sent,
    ...stored,
    enable: 0,
    limitNum: '30',
  })
  await toggleActivity(actions, name, '启用')
  await tab('进行中')
  await expect(row).toContainText('总限量：30')
})

test('asks before saving the price of a flash sale overwrites the goods that a colleague has selected', async () => {
  const list = 'seckill/seckillinfo'
  const [mine, other] = [await openAt(list), await openAt(list, 'agent')]
  // Both forms must be open before either user changes something, so that both start from the same
  // stored values.
  for (const { rows } of [mine, other]) await rows.first().getByRole('button', { name: '编辑' }).click()
  const [name, price] = await Promise.all(
    ['秒杀名称:', '活动价格:'].map((label) => field(mine, label).inputValue()),
  )
  await fill(mine, { '活动价格:': '1.9' })
  await fill(other, { '秒杀名称:': '葡萄秒杀' })
  await chooseGoods(other, '葡萄', '阳光玫瑰葡萄 礼盒装')
  await chooseSku(other, '4串家庭装')
  const changed = await saveAndReadRequest(other, 'PUT')
  expect(String(changed.seckillPrice)).toBe(price)
  // The colleague's change must be stored before the other user saves, or there would be no
  // conflict to ask about.
  await other.expectToast('修改成功')

  await mine.press('保存')
  const question = '“选择商品”已有变化，“选择规格”已有变化'
  await mine.answer(question, '取消')
  // This isn't awaited yet, because the request goes out after the question is answered. Awaiting
  // it here would block the test.
  const saving = saveAndReadRequest(mine, 'PUT')
  await mine.answer(question)
  const saved = await saving
  // After the confirmation, the form is sent as this user sees it: with the old name, the new
  // price of 1.9 and the SKU from before the colleague's change.
  expect(saved).toMatchObject({ name, seckillPrice: '1.9' })
  expect(saved.skuId).not.toBe(changed.skuId)
})

test("keeps the stored name of an activity's goods if the goods can't be found", async () => {
  const actions = await openAt('seckill/seckillinfo')
  // The route must be in place before the form opens, because the form would otherwise find the
  // goods and their current name.
  await actions.page.route('**/mall/goodsspu/list?*', (route) =>
    route.fulfill({ json: { code: 0, data: null } }),
  )
  await actions.rows.first().getByRole('button', { name: '编辑' }).click()
  await actions.shown.getByText('赣南脐橙 当季现摘', { exact: true }).waitFor()
  expect(await saveAndReadRequest(actions, 'PUT')).toMatchObject({
    spuName: '赣南脐橙 当季现摘',
    spuId: id,
    skuId: id,
  })
})
