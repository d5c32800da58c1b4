/*
 * Drives a browser through the step in which a customer accepts finished work on the worker's
 * phone: signing, giving an opinion and adding pictures of the signed sheet. Every test but the
 * one about completing work twice starts with `openAcceptance`, which opens the page from the list
 * and returns the order's number with the locators. `draw` and `inkOn` work on the signature
 * canvas, one adding strokes and the other measuring them. `answerAcceptance` has to be set up
 * before the acceptance is sent, because it only catches requests that come later.
 */
import type { Locator, Page, Route } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  uploadPictures,
  expect,
  userActions,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

/** Replaces the back end's response to the next request that accepts the work of an order. */
const answerAcceptance = (page: Page, answer: (route: Route) => Promise<void>) =>
  page.route(/work\/router\/rest/, async (route) => {
    // Requests for other services use the same address, so the service's name in the posted body
    // tells them apart. `fallback` passes the others on to earlier handlers or to the network.
    if (!route.request().postData()?.includes('"AcceptanceService"')) return route.fallback()
    // The route is removed once the answer is given, so a repeated acceptance reaches the back end
    // again.
    await answer(route)
    await page.unroute(/work\/router\/rest/)
  })

/** On the worker's phone, opens the acceptance page of the first order whose work the customer can accept. */
async function openAcceptance(start: StartOptions = {}) {
  // `tabCurrent` comes after the login data and makes the list open on the tab "待验收".
  const stored = { ...(await loginStorageOf('worker')), tabCurrent: '4' }
  // `stored` follows the spread, so a `stored` in `start` has no effect here.
  const page = await openApp(`${inject('app')}/#/workOrderPackage/pages/workorderList/workorderList`, {
    ...start,
    stored,
  })
  const actions = userActions(page)
  const row = actions.rows.filter({ has: page.getByRole('button', { name: '验收确认' }) }).first()
  // The number has to be read before the click, because the row belongs to the list that the click
  // leaves. A row without a number makes the test fail here.
  const number = /工单编号：(\d+)/.exec((await row.textContent())!)![1]!
  await row.getByRole('button', { name: '验收确认' }).click()
  const { shown } = actions
  // The names need `exact`, because "签名" is also part of "客户签名".
  return {
    ...actions,
    number,
    signature: shown.getByRole('img', { name: '客户签名' }),
    paper: shown.getByRole('img', { name: '签名', exact: true }),
    // Without `exact`, "满意" would also match "非常满意", and the click would fail on two radio
    // buttons.
    choose: (opinion: string) => shown.getByRole('radio', { name: opinion, exact: true }).click(),
  }
}

/** Draws a line through these points on the signature pad. */
async function draw(paper: Locator, ...places: [x: number, y: number][]) {
  // A page that has just opened doesn't react to touches yet. `hover` waits until the page reacts.
  await paper.hover()
  // The points count from the pad's top left corner, but the mouse needs positions in the window.
  // The box is read after `hover`, which may scroll the page.
  const { x: left, y: top } = (await paper.boundingBox())!
  const { mouse } = paper.page()
  for (const [at, [x, y]] of places.entries()) {
    await mouse.move(left + x, top + y, { steps: 5 })
    // The button goes down only after the first point is reached, so the way there leaves no line.
    // With a single point, the mouse goes down and up in one place, which makes a dot.
    if (!at) await mouse.down()
  }
  await mouse.up()
}

/** Returns the number of dark pixels on the signature pad. */
const inkOn = (paper: Locator) =>
  paper.evaluate((canvas: HTMLCanvasElement) => {
    // These are the canvas's own pixels, which can differ in number from its size on the page.
    const { width, height } = canvas
    const { data } = canvas.getContext('2d')!.getImageData(0, 0, width, height)
    // Each pixel takes four bytes, red first, so pixel 2 has its red value at index 8. Transparent
    // pixels read as 0 and would count as dark, so the count needs a pad with an opaque, light
    // background.
    return Array.from({ length: width * height }, (_, at) => data[4 * at]!).filter((red) => red < 128).length
  })

test("shows the customer's signature and opinion in the order after the customer has accepted the work", async () => {
  const { page, number, shown, press, choose, paper, signature, answer, expectToast, sent, rows } =
    await openAcceptance({ expected: lostAnswerError })
  // Nothing is signed yet, so the app must ask for the signature and stay on the page.
  await press('确认验收')
  await expectToast('请进行签名')
  await choose('满意')

  await press('点击让客户进行签名')
  await draw(paper, [40, 20], [90, 240], [140, 20])
  const line = await inkOn(paper)
  // A single tap must leave ink too, without erasing the line drawn before it.
  await draw(paper, [200, 100])
  const all = await inkOn(paper)
  expect(all).toBeGreaterThan(line)
  // After the phone is turned, the signature pad is lower. The signature must shrink but stay complete.
  await page.setViewportSize({ width: 568, height: 320 })
  await expect.poll(() => inkOn(paper)).toBeLessThan(all)
  // If the full signature had 900 dark pixels, the count would now have to lie between 300 and
  // 900. A lost stroke or an empty pad would push it too low.
  expect(await inkOn(paper)).toBeGreaterThan(all / 3)
  await page.setViewportSize({ width: 375, height: 812 })
  // The count must be exactly the old one, so shrinking the pad may not cost the signature any
  // detail.
  await expect.poll(() => inkOn(paper)).toBe(all)

  // Simulates the phone's back gesture. The app must ask before leaving the page.
  await page.goBack()
  await answer('签名还没有保存，要离开吗？', '取消')
  // Only the first upload fails. Nothing is drawn again before the second "保存", so the strokes
  // must survive the failure.
  await page.route(/file\/upload/, (route) => route.abort(), { times: 1 })
  await press('保存')
  await expectToast('签名上传失败')
  await press('保存')
  await expect(signature).toBeVisible()

  const accepted = sent('AcceptanceService')
  // `fetch` lets the back end store the acceptance, then `abort` loses its answer. The app must
  // still find out that the work is accepted and report success.
  await answerAcceptance(page, async (route) => {
    await route.fetch()
    await route.abort()
  })
  await press('确认验收')
  await expectToast('操作成功')
  // The choice "满意" is sent as 2. Without pictures of a sheet, the request must not contain
  // `acceptance_image` at all.
  expect(await accepted).toMatchObject({ cmd: 'AcceptanceService', opinion: 2, check_status: '1' })
  expect(await accepted).not.toHaveProperty('acceptance_image')

  await rows.filter({ hasText: number }).click()
  await expect(shown).toContainText(/完成结果已完成.*服务验收满意度满意/)
  // An image that can't be loaded has a natural width of 0, so this also proves that the uploaded
  // signature can be read back.
  await expect(signature).toHaveJSProperty('naturalWidth', 341)
})

test("lets the customer accept the work even if the order's details can't be loaded", async () => {
  const { page, shown, back, press, rows } = await openAcceptance()
  await back()
  // Only the request for the order's details fails. The route is added after going back, so the
  // details have to be requested again for the failure to show.
  await page.route(/work\/router\/rest/, (route) =>
    route.request().postData()?.includes('"SeeWork"')
      ? route.fulfill({ json: { code: 1, msg: '订单不存在', data: null } })
      : route.fallback(),
  )
  await rows.getByRole('button', { name: '验收确认' }).first().click()
  await shown.getByRole('button', { name: '点击让客户进行签名' }).waitFor()
  await expect(shown).toContainText('服务列表')
  // The missing subtotal shows that the page really works without the details here.
  await expect(shown).not.toContainText('小计')
  await press('确认验收')
  await shown.getByRole('alert').filter({ hasText: '请进行签名' }).waitFor()
})

test('asks before saving an empty signature, and lets the customer sign after a reload of the page', async () => {
  const { page, press, paper, signature, answer } = await openAcceptance()
  await press('点击让客户进行签名')
  await paper.waitFor()
  // The reload closes the signature pad, so the customer has to open it again from the acceptance
  // page.
  await page.reload()
  await press('点击让客户进行签名')
  await press('保存')
  // "取消" must keep the pad open, because the next step draws on it.
  await answer('还没有签名，仍要保存吗？', '取消')
  await draw(paper, [40, 20], [90, 240])
  await press('保存')
  await expect(signature).toBeVisible()
})

test('shows an error instead of the acceptance page if a link contains the numbers of two orders', async () => {
  const { page, number, shown, rows } = await openAcceptance()
  const address = page.url()
  await page.goBack()
  // `allTextContents` doesn't wait for rows, so the list has to be visible first.
  await expect(rows.first()).toBeVisible()
  const numbers = (await rows.allTextContents()).map((text) => /工单编号：(\d+)/.exec(text)![1]!)
  // The two addresses differ only after the "#", which wouldn't load the page again. The detour
  // through a blank page makes the app start afresh with the changed link.
  await page.goto('about:blank')
  // The id stays and only the number changes: `id=7&order_no=11` becomes `id=7&order_no=12` if 12
  // is the first other number in the list. This needs a list with at least two orders.
  await page.goto(address.replace(`order_no=${number}`, `order_no=${numbers.find((one) => one !== number)}`))
  await expect(shown).toContainText('工单编号不一致')
  await expect(shown.getByRole('button', { name: '确认验收' })).toHaveCount(0)
})

test("discards the customer's signature if the worker completes the work a second time", async () => {
  const list = `${inject('app')}/#/workOrderPackage/pages/workorderList/workorderList`
  const page = await openApp(list, { stored: await loginStorageOf('worker') })
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 120.62, latitude: 31.3 })
  const { shown, rows, press, addPicturesButton } = userActions(page)
  const order = rows.filter({ hasText: '用户操作复核不通过' })
  await order.getByRole('button', { name: '完成服务' }).click()
  // The address appears only after the position has been looked up, so the form isn't used before
  // that.
  await shown.getByRole('button', { name: '定位信息' }).filter({ hasText: '江苏省' }).waitFor()
  const [id] = /(?<=id=)\d+/.exec(page.url())!
  const completing = page.url()

  // The page's name occurs twice in the path, as folder and as file, so `replaceAll` has to change
  // both.
  await page.goto(`${list.replaceAll('workorderList', 'acceptanceConfirm')}?id=${id}`)
  await press('点击让客户进行签名')
  await draw(shown.getByRole('img', { name: '签名', exact: true }), [40, 20], [90, 240])
  await press('保存')
  // This button replaces "点击让客户进行签名" once a signature is kept for the order.
  await shown.getByRole('button', { name: '重新签名' }).waitFor()

  await page.goto(completing)
  await shown.getByRole('button', { name: '定位信息' }).filter({ hasText: '江苏省' }).waitFor()
  await uploadPictures(addPicturesButton('图片凭证'), 'after')
  await press('提交')
  // The next `goto` must wait until the app has left the form, or it could interrupt the
  // submission.
  await expect(page).not.toHaveURL(completing)
  await page.goto(`${list.replaceAll('workorderList', 'acceptanceConfirm')}?id=${id}`)
  // The button for a first signature is back, so the old signature doesn't count for the new work.
  await shown.getByRole('button', { name: '点击让客户进行签名' }).waitFor()
})

test("keeps the customer's signature and photos if the acceptance of a repair fails", async () => {
  const settings = { isShow: false }
  const { page, number, shown, press, addPicturesButton, paper, signature, expectToast, sent, rows, tab } =
    await openAcceptance({
      settings,
    })
  await expect(shown).toContainText(/项目信息.*设备信息/)
  const sheets = addPicturesButton('验收单扫描上传')
  await uploadPictures(sheets, '第一页')
  // The second upload must add to the first picture, not replace it.
  await uploadPictures(sheets, '第二页')
  const pictures = shown.getByRole('group', { name: '验收单扫描上传' }).locator('img')
  await press('点击让客户进行签名')
  await draw(paper, [40, 60], [90, 160])
  await press('保存')

  const refusal = { code: 1, msg: '系统繁忙，请稍后再试', data: null }
  await answerAcceptance(page, (route) => route.fulfill({ json: refusal }))
  await press('确认验收')
  await expectToast(refusal.msg)
  // The URL contains the order's id and number, but no data of the customer.
  expect(page.url()).toMatch(/\?id=\d+&order_no=\d+$/)
  // Takes the text from the label up to the last "（", to compare the worker's name after the
  // reload.
  const worker = /接单师傅.+(?=（)/.exec((await shown.textContent())!)![0]
  // A reload clears the page's memory, so the pictures must have been kept elsewhere. Going back
  // and opening the page from the list again must not lose them either.
  await page.reload()
  await expect(pictures).toHaveCount(2)
  await expect(shown).toContainText(worker)
  await page.goBack()
  await press('验收确认')
  await expect(signature).toBeVisible()
  await expect(pictures).toHaveCount(2)

  const accepted = sent('AcceptanceService')
  await press('确认验收')
  // No opinion was chosen, so the default 3 is sent, shown later as "非常满意". The pattern asks for
  // exactly two names with one comma: "a,b" passes, "a" and "a,b,c" don't.
  expect(await accepted).toMatchObject({
    opinion: 3,
    acceptance_image: expect.stringMatching(/^[^,]+,[^,]+$/),
  })
  await expectToast('操作成功')
  // The list stays on the tab "待验收" (to be accepted), because the next order that a customer has to accept is there.
  await expect(shown.getByRole('tab', { name: '待验收' })).toHaveAttribute('aria-selected', 'true')
  await tab('已完成')
  await rows.filter({ hasText: number }).click()
  await expect(shown.getByRole('button', { name: /^验收单/ })).toHaveCount(2)
  await expect(shown).toContainText('满意度非常满意')
})
