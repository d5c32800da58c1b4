/*
 * Tests the pages of a delivery driver: handing over and refusing parcels, the history of finished
 * plans, and collecting payments. `open` starts the app as the driver on one of these pages, and
 * `press`, `tabs` and `rows` look at the visible page. The first test is one long run whose steps
 * build on each other, because the plan is completed when its last parcel has been dealt with. The
 * numbers in the tab names serve as the check after each step.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
  topPage,
} from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

const logistics = `${inject('app')}/#/adminPackage/pages/logistics`
/**
 * `options` is spread last, so a test can replace the login or the expected errors.
 */
const open = async (route: string, options: StartOptions = {}) =>
  openApp(`${logistics}/${route}`, {
    stored: await loginStorageOf('driver'),
    expected: lostAnswerError,
    ...options,
  })

const press = (page: Page, name: string | RegExp) => topPage(page).getByRole('button', { name }).click()
const tabs = (page: Page) => topPage(page).getByRole('tab')
const rows = (page: Page) => topPage(page).locator('.list > li')

test("hands over parcels by button and by QR code, and completes the driver's plan after the last parcel", async () => {
  const page = await open('waybill/waybill')
  const { answer } = userActions(page)
  // Remembers the 18-digit number of the plan now. It is needed after the plan has left this page,
  // to check its absence and to find it in the history.
  const [plan] = (await topPage(page).locator('.line', { hasText: '装车编号' }).textContent())!.match(
    /\d{18}/,
  )!
  await expect(rows(page)).toHaveCount(3)

  const customer = await rows(page).nth(1).locator('b').first().textContent()
  await rows(page).nth(1).getByRole('button').click()
  await expect(topPage(page).getByRole('button', { name: '下单客户' })).toContainText(customer!)
  // Tapping the button of a row narrows the list to the parcels of that customer.
  await expect(rows(page)).toHaveCount(1)
  await page.goBack()

  await press(page, '操作')
  await rows(page).first().getByRole('button', { name: '手动出库' }).click()
  await answer('是否手动出库？')
  // The four counts add up to 5 after each step: 0+2+2+1 here, 0+1+3+1 after the scan and 0+0+3+2
  // after the refusal.
  await expect(tabs(page)).toHaveText(['待配送(0)', '运送中(2)', '已送达(2)', '退回/拒收(1)'])

  await rows(page).first().getByRole('button').first().click()
  const code = topPage(page).getByRole('img', { name: '发货单二维码' })
  await expect(code).toHaveJSProperty('width', 140)
  // A screenshot of the code stands in for the camera: the same picture is later chosen as the
  // file to scan.
  const picture = { name: 'code.png', mimeType: 'image/png', buffer: await code.screenshot() }
  await page.goBack()
  // Scans the same code twice. The first scan hands the parcel over, and the second must report
  // that it has been handled and leave the counts alone.
  for (const message of [/出库成功：.+，.+，\d件/, '该包裹已处理']) {
    await press(page, '扫码出库')
    await page.getByLabel('选择图片').setInputFiles(picture)
    await page.getByText(message).waitFor()
    await expect(tabs(page)).toHaveText(['待配送(0)', '运送中(1)', '已送达(3)', '退回/拒收(1)'])
  }

  await rows(page).getByRole('button', { name: '操作拒收' }).click()
  // The request goes out when the question is answered, so the loss has to be set up before that.
  // The app must notice that the refusal was stored and show no error dialog.
  await loseNextAnswer(page, '**/ship/router/rest')
  await answer('是否操作拒收？')
  await expect(tabs(page)).toHaveText(['待配送(0)', '运送中(0)', '已送达(3)', '退回/拒收(2)'])
  await expect(page.getByRole('alertdialog')).toHaveCount(0)

  await page.goBack()
  await expect(topPage(page)).not.toContainText(plan!)

  await page.goto(`${logistics}/waybillHistory/waybillHistory`)
  const today = new Date()
  // The page writes the date without leading zeros, so March 7 ends in 3-7. `getMonth()` starts at
  // 0, hence the `+ 1`.
  const day = [today.getFullYear(), today.getMonth() + 1, today.getDate()].join('-')
  const run = rows(page).filter({ hasText: plan })
  await expect(run).toContainText(`${day} 完成送达`)
  await run.getByRole('button').click()
  await expect(tabs(page)).toHaveText(['待配送(0)', '运送中(0)', '已送达(3)', '退回/拒收(2)'])
})

test('shows an empty list to a driver without a loading plan, and a message for other errors', async () => {
  // The owner's login has no loading plan, which must look like an empty list and not like an
  // error.
  const page = await openApp(`${logistics}/waybill/waybill`, { stored: await loginStorageOf('owner') })
  await topPage(page).getByText('暂无相关数据', { exact: true }).waitFor()
  await press(page, '操作')
  await page.getByText('暂无运单').waitFor()

  const service = '**/ship/router/rest*'
  // The error comes with an empty list as its data. The page must show the message instead of
  // treating this as a driver without parcels.
  await page.route(service, (route) => route.fulfill({ json: { code: 1, msg: '配送服务维护中', data: [] } }))
  await page.reload()
  await topPage(page).getByText('配送服务维护中').waitFor()
  // Must come before the reload button is pressed, or that request would get the error again.
  await page.unroute(service)
  await press(page, '重新加载')
  await topPage(page).getByText('暂无相关数据', { exact: true }).waitFor()
})

test("warns the user that pictures of payment vouchers aren't sent to the back end", async () => {
  const page = await open('wayCollection/wayCollection?fee=12.5', { isOpenedByApp: true })
  await press(page, '线下收款')
  // The fee of 12.5 from the address is shown with two decimals.
  await expect(topPage(page).locator('.display')).toHaveText('运单费用共：¥12.50')
  await choosePictures(page.getByRole('button', { name: '上传' }), 'voucher')
  await expect(topPage(page).locator('.up > .pic')).toHaveCount(1)
  await press(page, '提交')
  await page.getByText('凭证没有提交').waitFor()
  await page.getByRole('alertdialog').getByRole('button').click()
  await press(page, '删除')
  await expect(topPage(page).locator('.up > .pic')).toHaveCount(0)

  await page.goto(`${logistics}/paymentOnline/paymentOnline`)
  const code = topPage(page).locator('canvas')
  const drawn = () => code.evaluate((canvas: HTMLCanvasElement) => canvas.toDataURL())
  // A canvas is 300 pixels wide until its size is set, so a width of 140 tells that the page has
  // prepared the code before the first snapshot.
  await expect(code).toHaveJSProperty('width', 140)
  const first = await drawn()
  await press(page, '刷新')
  // Compares the drawn pixels as text and repeats this until the refreshed code differs from the
  // first.
  await expect.poll(drawn).not.toBe(first)
})
