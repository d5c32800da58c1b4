/*
 * Tests the tabs `business` and `cards` of the page `iotBoard`, which are opened directly through
 * the `tab` parameter at the `fixture` address. For the monthly targets, the tests follow the path
 * from the input sheet through the saved request to the displayed progress, and cover a failed
 * load. For the card statistics, they check the requested period and what stays visible while a
 * custom period is incomplete.
 */
import { inject, test } from 'vitest'
import { daysAgo } from '@/areas/finance/records/board'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser('fixture')

const addressOf = (tab: 'business' | 'cards') =>
  `${inject('fixture')}/#/assetPackage/pages/dataBoard/iotBoard?tab=${tab}`

const openTab = async (tab: 'business' | 'cards', username: string) =>
  userActions(await openApp(addressOf(tab), { stored: await loginStorageOf(username) }))

test('asks a shop without monthly targets to set them, and then shows the progress', async () => {
  const { page, shown, press, expectToast } = await openTab('business', 'salon')
  const sheet = page.getByRole('dialog', { name: '经营目标设置' })
  const target = sheet.getByRole('textbox', { name: '经营目标' })
  // Text that isn't a number must be refused while the sheet stays open, since the next step
  // corrects the same field.
  await target.fill('一百')
  await sheet.getByRole('button', { name: '保存' }).click()
  await expectToast('请输入正确的目标值')
  await target.fill('100')
  const [saved] = await Promise.all([
    page.waitForRequest(/setTarget/),
    sheet.getByRole('button', { name: '保存' }).click(),
  ])
  // The id is taken from the first entry and then expected in all four, which proves that they
  // belong to the same shop.
  const shopId = saved.postDataJSON()[0].shopId
  // All four targets are sent in the order of their types. Those that the user left blank go out
  // as empty strings.
  expect(saved.postDataJSON()).toEqual([
    { objectiveType: '1', objectiveName: '经营目标', targetValue: '100', shopId },
    { objectiveType: '2', objectiveName: '耗卡目标', targetValue: '', shopId },
    { objectiveType: '3', objectiveName: '售卡目标', targetValue: '', shopId },
    { objectiveType: '4', objectiveName: '拉新目标', targetValue: '', shopId },
  ])
  await expectToast('成功')
  // The pattern needs a digit from 1 to 9 in the percentage, so 0% or 0.00% wouldn't count as
  // progress.
  await expect(shown.getByRole('button', { name: /本月经营目标\s*￥100/ })).toHaveText(/[1-9][\d.]*%$/)

  // When a stored target is changed, the request also has to contain the target's id.
  await press('设置目标')
  await sheet.getByRole('textbox', { name: '拉新目标' }).fill('5')
  const [again] = await Promise.all([
    page.waitForRequest(/setTarget/),
    sheet.getByRole('button', { name: '保存' }).click(),
  ])
  expect(again.postDataJSON()[3]).toMatchObject({ id: /./, objectiveName: '拉新目标', targetValue: '5' })
  await expect(shown.getByRole('button', { name: /本月拉新目标\s*￥5/ })).toBeVisible()
})

test('reloads the monthly targets before editing if they failed to load', async () => {
  // The app starts on another page first, so that the route below is in place before the targets
  // are requested.
  const page = await openApp(inject('fixture'), { stored: await loginStorageOf('owner') })
  const busy = { code: 1, msg: '系统繁忙' }
  // Only the first request fails. The value 200000 at the end can therefore come only from a
  // second request.
  await page.route(/monthData/, (route) => route.fulfill({ json: busy }), { times: 1 })
  // Only the part after # changes, so the app moves to the board without loading the document
  // again.
  await page.evaluate((to) => void (location.href = to), addressOf('business'))
  const { shown, press } = userActions(page)
  await shown.getByRole('button', { name: '重新加载' }).waitFor()
  await press('设置目标')
  const sheet = page.getByRole('dialog', { name: '经营目标设置' })
  await expect(sheet.getByRole('textbox', { name: '营收目标' })).toHaveValue('200000')
})

test('if the user selects a custom period, keeps showing the old card statistics until the dates are entered', async () => {
  const { page, shown, press, tab } = await openTab('cards', 'owner')
  const [asked] = await Promise.all([page.waitForRequest(/yesterday=0/), tab('近三天')])
  expect(Object.fromEntries(new URL(asked.url()).searchParams)).toEqual({
    yesterday: '0',
    startDate: daysAgo(8),
    endDate: daysAgo(1),
  })
  await tab('自定义')
  await expect(shown.getByRole('button', { name: '开始日期' })).toBeVisible()
  // A count that starts with 1 to 9 shows that figures are still displayed, although no dates have
  // been chosen.
  await expect(shown.getByText(/^耗卡[1-9]\d*次$/).first()).toBeVisible()

  const cards = shown.getByRole('heading', { level: 3 })
  await expect(cards.first()).toHaveText('开业储值卡')
  // Sorting must also work on the retained list: another card moves to the top.
  await press('销量排序')
  await expect(cards.first()).toHaveText(/^企业福利储值卡/)
})
