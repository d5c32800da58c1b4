/*
 * Tests the page for points rules, and the sheet for daily sign-in rewards that opens from it, in
 * a browser. Each test opens the page through openRules and then checks what the page shows and
 * which requests it sends. requestSentBy catches the JSON of a save, while page.route replaces
 * single answers to simulate failures or a colleague's change. The expected objects build on
 * `stored`, so they also tell rules that the back end already has from new ones.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

/**
 * Opens a blank page with the login first, so that `prepare` can add routes and listeners before
 * the app sends its first request. The rules page is loaded only afterwards.
 */
const openRules = async (username: string, prepare?: (page: Page) => unknown, expected?: RegExp) => {
  const page = await openApp('about:blank', { stored: await loginStorageOf(username), expected })
  await prepare?.(page)
  await page.goto(`${inject('app')}/#/adminPackage/pages/mall/points/pointsconfig`)
  return page
}

/** Performs an action and returns the data of the request that the action sends. */
async function requestSentBy(page: Page, act: () => Promise<void>, address = '/mall/pointsconfig') {
  // The wait must start before the action, or a request sent during the action would be missed.
  // GET requests are skipped, so loading data can't be mistaken for saving. The URL must end with
  // the address, so one with a query string doesn't match.
  const saving = page.waitForRequest((one) => one.method() !== 'GET' && one.url().endsWith(address))
  await act()
  return (await saving).postDataJSON()
}

/**
 * Ids have 19 digits, more than a JavaScript number can hold exactly, so they must arrive as
 * strings. A number would not match here.
 */
const id = expect.stringMatching(/^\d{19}$/)
/** Additional fields that the back end stores with each rule. */
const stored = { id, tenantId: id, delFlag: '0', loopRule: null }

test('enables and changes a points rule, and keeps the old values if saving fails', async () => {
  const page = await openRules('admin')
  const { shown, answer } = userActions(page)
  const rule = shown.getByRole('group', { name: '获得点赞' })
  const switchButton = rule.getByRole('switch')
  const sheet = page.getByRole('dialog', { name: '设置积分规则' })
  await expect(shown.getByRole('switch')).toHaveCount(16)

  const address = '**/mall/pointsconfig'
  // The app must treat code 1 as a failure even though the HTTP status is 200. The switch then has
  // to stay off. The route is removed afterwards, because the next click has to reach the back
  // end.
  await page.route(address, (route) => route.fulfill({ json: { code: 1, msg: '积分账户已冻结' } }))
  await switchButton.click()
  await page.getByText('积分账户已冻结').waitFor()
  await expect(switchButton).not.toBeChecked()
  await page.unroute(address)

  const likes = { pointsType: 18, name: '获得点赞', presentPoints: 1, repeatSeconds: 10, status: 1 }
  expect(await requestSentBy(page, () => switchButton.click())).toEqual({ ...stored, ...likes })
  await expect(rule).toContainText('1积分 / 10次/每日')
  await expect(switchButton).toBeChecked()

  await rule.getByRole('button', { name: '编辑' }).click()
  await sheet.getByRole('textbox', { name: '奖励积分' }).fill('8')
  await sheet.getByRole('textbox', { name: '重复次数' }).fill('3')
  const save = () => sheet.getByRole('button', { name: '保存' }).click()
  // Text boxes deliver text, so the request contains '8' and '3', while the untouched fields keep
  // their numbers.
  const changed = { ...likes, presentPoints: '8', repeatSeconds: '3' }
  expect(await requestSentBy(page, save)).toMatchObject({ ...stored, ...changed })
  await expect(rule).toContainText('8积分 / 3次/每日')

  // Enters other points and discards them. The page must still show the old points, and the next request must contain them.
  await rule.getByRole('button', { name: '编辑' }).click()
  await sheet.getByRole('textbox', { name: '奖励积分' }).fill('8000')
  await sheet.getByRole('button', { name: '关闭' }).click()
  await answer('还没有保存')
  await expect(rule).toContainText('8积分 / 3次/每日')
  // The rule was on, so this click sends status 0, together with the points that the page holds.
  const sent = await requestSentBy(page, () => switchButton.click())
  // The app keeps the entered numbers as text until the list has loaded again, so the test converts them.
  expect([sent.presentPoints, sent.repeatSeconds].map(Number)).toEqual([8, 3])
  expect(sent).toMatchObject({ ...stored, pointsType: 18, name: '获得点赞', status: 0 })

  // This rule isn't stored yet, so the request must not contain an id.
  const fresh = shown.getByRole('group', { name: '实名认证' })
  await fresh.getByRole('button', { name: '请设置' }).click()
  await sheet.getByRole('textbox', { name: '奖励积分' }).fill('66')
  await expect(sheet.getByText('1次')).toBeVisible()
  // toEqual rejects additional keys, so this also proves that tenantId and the other stored fields
  // are absent. Status stays 0, since saving the points doesn't switch the rule on.
  const realName = { pointsType: 11, name: '实名认证', countName: '1次', repeatSeconds: 0, status: 0 }
  expect(await requestSentBy(page, save)).toEqual({ ...realName, presentPoints: '66' })
  await page.getByText('成功').waitFor()
  await expect(fresh.getByRole('switch')).not.toBeChecked()
})

test("switching a points rule off doesn't overwrite the points that a colleague has changed", async () => {
  const ruleOn = (page: Page) => userActions(page).shown.getByRole('group', { name: '发布帖子' })
  const [page, other] = [await openRules('admin'), await openRules('admin')]
  // This page must have loaded the old points before the colleague saves. Otherwise it could load
  // the new ones at once, and the test would prove nothing.
  await ruleOn(page).getByRole('switch').waitFor()
  await ruleOn(other).getByRole('button', { name: '编辑' }).click()
  const sheet = other.getByRole('dialog', { name: '设置积分规则' })
  await sheet.getByRole('textbox', { name: '奖励积分' }).fill('8')
  await sheet.getByRole('button', { name: '保存' }).click()
  await sheet.waitFor({ state: 'hidden' })

  // The 8 was entered on the other page after this one had loaded, so it can only come from a
  // newer answer of the back end.
  const sent = await requestSentBy(page, () => ruleOn(page).getByRole('switch').tap())
  expect(sent).toMatchObject({ pointsType: 17, presentPoints: 8, status: 0 })
})

test('lets users save the rewards for daily sign-ins only after the stored rewards have loaded', async () => {
  const days = '**/mall/signconfig/page*'
  const page = await openRules('admin', (page) =>
    page.route(days, (route) => route.fulfill({ json: { code: 1, msg: '签到服务维护中' } })),
  )
  const { shown } = userActions(page)
  await shown.getByRole('group', { name: '签到' }).getByRole('button', { name: '请设置' }).click()
  const sheet = page.getByRole('dialog', { name: '请设置签到积分规则' })
  const press = (name: string) => sheet.getByRole('button', { name }).click()
  await sheet.getByText('签到服务维护中').waitFor()
  // Without the stored rewards, a save would replace them with whatever the sheet contains, so the
  // button has to stay disabled until loading succeeds.
  await expect(sheet.getByRole('button', { name: '保存' })).toBeDisabled()
  await page.unroute(days)
  await press('重新加载')

  // Collects the data of every request other than GET from here on. The list shows both that a
  // refused save sends nothing and in which order an accepted save sends its requests.
  const sent: unknown[] = []
  page.on('request', (one) => one.method() !== 'GET' && sent.push(one.postDataJSON()))
  const points = sheet.getByRole('textbox')
  // Five days are stored. Two more make seven, where the button for adding disappears. Removing
  // one leaves six, and the sixth has no points yet, so the first save is refused.
  await expect(points).toHaveCount(5)
  await press('增加')
  await press('增加')
  await expect(sheet.getByRole('button', { name: '增加' })).toHaveCount(0)
  await press('减少')
  await sheet.getByRole('radio', { name: '从头开始' }).click()
  await press('保存')
  await page.getByRole('status').getByText('请填写积分规则').waitFor()
  expect(sent).toEqual([])

  await points.last().fill('50')
  await press('保存')
  await sheet.waitFor({ state: 'hidden' })
  // The stored days keep their ids and numbers: for `at` 0, the entry is 第1天 with 5 points and
  // sort 1. The sixth day is new, so it has no id, and its points are text.
  const table = [5, 10, 15, 20, 30].map((posts, at) => ({ id, name: `第${at + 1}天`, posts, sort: at + 1 }))
  // The rewards are sent first and the rule itself second. Saving the sheet also switches the rule
  // on, hence status 1.
  expect(sent).toEqual([
    { signConfigs: [...table, { name: '第6天', posts: '50', sort: 6 }] },
    {
      ...stored,
      pointsType: 7,
      name: '签到',
      countName: '1次/日',
      presentPoints: 0,
      repeatSeconds: 1,
      loopRule: 2,
      status: 1,
    },
  ])
})

test("asks before replacing a colleague's rewards for daily sign-ins, but not after the user's own save", async () => {
  const page = await openRules('admin', undefined, lostAnswerError)
  const { shown, answer } = userActions(page)
  await shown.getByRole('group', { name: '签到' }).getByRole('button', { name: '请设置' }).click()
  const sheet = page.getByRole('dialog', { name: '请设置签到积分规则' })
  const first = sheet.getByRole('textbox').first()
  const save = () => sheet.getByRole('button', { name: '保存' }).click()
  await first.fill('6')
  // Without an answer, the app can't know whether the 6 was stored. The next save must therefore
  // not mistake the user's own 6 for a colleague's change.
  await loseNextAnswer(page, '**/mall/signconfig/bathSave')
  await save()
  await answer('没有收到答复，请再点一次保存')
  await first.fill('7')
  // The points are saved, but not the rest of the sheet.
  await page.route('**/mall/pointsconfig', (route) =>
    route.fulfill({ json: { code: 1, msg: '积分账户已冻结' } }),
  )
  await save()
  await page.getByText('积分账户已冻结').waitFor()

  // Simulates a colleague who changed the second day, by turning its stored 10 into 11 in the real
  // answer. The optional quotes cover points stored as a number or as text.
  await page.route('**/mall/signconfig/page*', async (route) => {
    const response = await route.fetch()
    const text = await response.text()
    await route.fulfill({ response, body: text.replace(/"posts":"?10"?/, '"posts":11') })
  })
  await first.fill('8')
  await save()
  // The 7 comes from the user's own save, which was only half finished, and the 11 from the
  // colleague. The question has to show these current values before the 8 may replace anything.
  await answer('现在是“7、11、', '取消')
})

test("doesn't open the points rules for users who aren't administrators of the tenant", async () => {
  const asked: string[] = []
  // The listener is added before the app loads, so requests sent during the start are recorded
  // too.
  const page = await openRules('owner', (page) => page.on('request', (one) => asked.push(one.url())))
  await page.getByRole('alertdialog', { name: '没有权限编辑，请切换账号' }).waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  await page.waitForURL(/#\/pages\/home\/index/)
  // Checked only after the redirect to the home page, so that requests sent before or during it
  // count as well.
  expect(asked.filter((url) => /(points|sign)config/.test(url))).toEqual([])
})
