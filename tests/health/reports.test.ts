/*
 * Opens health reports in three ways, from the list in a health file, by a direct address and
 * through a scanned code, and checks what each shows. openPage logs in as the owner and wraps the
 * page in user actions, and openReport builds on it with the query of the report page. Most tests
 * read the sample data as the back end delivers it, and the last one also empties an answer to see
 * how a report without results looks.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf, scrollToLast } from '../browser'

setUpTestBrowser()

const file = '1688538000000000004'
/** Ids of two sample reports: a combined report, with which the customer agrees, and a meridian report. */
const reports = { all: '1924712000000000003', meridians: '1924712000000000004' }

const openPage = async (address: string) =>
  userActions(await openApp(`${inject('app')}/#/${address}`, { stored: await loginStorageOf('owner') }))

const openReport = (query: string) =>
  openPage(`businessPackage/pages/healthServer/report/physicalReport?${query}`)

test('opens only evaluated reports in a health file', async () => {
  const { shown, rows, tab, expectToast } = await openPage(
    `healthPackage/pages/file/fileDetail/index?id=${file}`,
  )
  await tab('报告列表')
  await rows.first().getByRole('button', { name: '待评测' }).click()
  await expectToast('评测还没结束，请稍等')
  // The list grows while scrolling, so the step is repeated until the closing text appears. The
  // short timeout keeps each failed attempt brief and lets the next scroll follow at once.
  await expect(async () => {
    await scrollToLast(rows)
    await expect(shown).toContainText('实在没有了', { timeout: 100 })
  }).toPass()
  await expect(rows).toHaveCount(20)

  // Is the oldest report only because the whole list has been loaded by now. Before that, the last
  // row would be the end of the first portion.
  const oldest = rows.last()
  // Read from the list so that the chart in the opened report can be checked against the same
  // score.
  const score = (await oldest.locator('.amt').textContent())!
  await oldest.getByRole('button').click()
  await expect(shown.getByRole('heading', { name: '您的报告评测结果' })).toBeVisible()
  await expect(shown.locator('svg text').filter({ hasText: score })).toBeVisible()
  await expect(shown).toContainText(/症状.+饮食调理.+运动调理.+穴位调理.+查看更多推荐项目/)
})

test('shows all results and recommended goods of a combined health report', async () => {
  const { page, shown, press, tab, expectToast } = await openReport(`id=${reports.all}&reportType=4`)
  // The array fixes both the number and the order of the headings. The first is a pattern because
  // the greeting goes on with further text.
  await expect(shown.getByRole('heading', { level: 2 })).toHaveText([
    /^Hi，.+/,
    '您的体质偏向性',
    '气虚质的原因',
    '气虚质的常见不适',
    '饮食调理',
    '运动调理',
    '您的舌象',
    '详细解读',
    '穴位调理',
  ])
  await press('原图片')
  const picture = page.locator('.van-image-preview img')
  await expect(picture).toHaveJSProperty('complete', true)
  await page.keyboard.press('Escape')
  await expect(picture).toBeHidden()

  const goods = shown.getByRole('button', { name: '查看详情' })
  const more = shown.getByRole('button', { name: '查看更多推荐项目' })
  // Each tap reveals up to three more goods: 3, then 6, then the remaining one, which makes 7.
  // After that the button must disappear.
  for (const count of [3, 6]) {
    await expect(goods).toHaveCount(count)
    await more.click()
  }
  await expect(goods).toHaveCount(7)
  await expect(more).toHaveCount(0)
  await tab('居家食养')
  await expect(goods).toHaveCount(2)
  await tab('到店护理')
  await expect(goods).toHaveCount(3)
  await goods.first().click()
  await expectToast('功能开发中，敬请期待')
})

test('opens a meridian report from a scanned QR code', async () => {
  // The ampersand has to be encoded, or the report id would be cut off from the scene and read as
  // a parameter of its own.
  const scene = encodeURIComponent(`3&${reports.meridians}`)
  // The other two parameters point to the combined report. Seeing the meridians below proves that
  // the scene takes precedence over them.
  const { page, shown } = await openReport(`scene=${scene}&id=${reports.all}&reportType=4`)
  await expect(shown).toContainText('问题经络：胃经亢进、心经虚弱、肾经虚弱')
  await expect(shown.locator('svg text').filter({ hasText: '膀胱经' })).toBeVisible()
  // Requires the row to exist in the page but not to be visible.
  await expect(shown.getByRole('row', { name: '胃经 0.92' })).toBeAttached()

  // Keeps the real answer but empties its results, and takes effect with the reload below.
  await page.route('**/inspectionReport/detail/*', async (route) => {
    const answer = await (await route.fetch()).json()
    Object.assign(answer.data, { score: null, state: null, diagnosticLabels: null, reportResult: {} })
    await route.fulfill({ json: answer })
  })
  await page.reload()
  await expect(shown.getByRole('heading', { name: '您的经络' })).toBeVisible()
  await expect(shown.locator('figure')).toHaveCount(0)
  // No digit may appear at all, so a missing score can't slip through as 0.
  await expect(shown).not.toContainText(/\d|问题经络/)
})
