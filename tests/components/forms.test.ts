/*
 * Drives example form components in a browser the way a user would and checks what the page then
 * shows, stores or requests. Each test starts with `openForms` and finds its component by role and
 * name, by a selector or through `part`. The upload test reads the form's value back with `holds`,
 * which compares the stored files and their order. Where timing matters, the tests control it
 * themselves: they hold back or refuse requests with `page.route`, or stop the page's clock.
 */
import type { Locator, Page } from 'playwright-core'
import { test } from 'vitest'
import { choosePictures, expect, setUpTestBrowser } from '../browser'
import { openForms } from './openForms'

setUpTestBrowser('fixture')

/** Returns the part of the page that shows the given component. */
const part = (page: Page, name: string) => page.locator('.board-show', { hasText: name }).first()

/** Checks the titles of the pictures in the form. Pictures of the sample data have no title. */
async function holds(form: Locator, titles: string[]) {
  // Resolves the link against the page's address, so relative links work too. A file without a
  // title gives an empty string.
  const read = async (link: string) => {
    const answer = await form.page().request.get(new URL(link, form.page().url()).href)
    return /<title>(.*)<\/title>/.exec(await answer.text())?.[1] ?? ''
  }
  // The last note in the part shows the form's value as a JSON list of links. It is read again at
  // each poll, because the value changes while uploads end.
  const links = async (): Promise<string[]> => JSON.parse(await form.locator('.note').last().innerText())
  await expect.poll(async () => Promise.all((await links()).map(read))).toEqual(titles)
}

test('keeps uploaded pictures in the selected order, even if an upload fails at first', async () => {
  const page = await openForms()
  const form = part(page, 'UpLoadImg')
  let refusals = 1
  let letFirstGo = () => {}
  // The callback of a promise runs at once, so `letFirstGo` can already end the wait before any
  // upload starts.
  const othersDone = new Promise<void>((done) => (letFirstGo = done))
  await page.route(/\/file\/upload\?/, async (route) => {
    // The uploads can start in any order, so the test recognises them by their file name.
    const sent = route.request().postData() ?? ''
    // Holds back the picture that was selected first until the others have ended. If the form
    // listed pictures in order of arrival, `one` would come after `tri`.
    if (sent.includes('one.svg')) await othersDone
    // The name is checked first, so only uploads of two.svg use up the counter. The first one sees
    // 1 > 0 and is refused; the retry sees 0 > 0 and goes through.
    if (sent.includes('two.svg') && refusals-- > 0)
      return route.fulfill({ json: { code: 1, msg: '存储服务繁忙' } })
    await route.continue()
  })

  await choosePictures(form.getByRole('button', { name: '选择图片' }).first(), 'one', 'two', 'tri')
  await form.getByRole('button', { name: '重试' }).waitFor()
  // The page is blocked until all uploads have ended. Otherwise, the user could submit the form without some pictures.
  await page.getByText('上传中...').waitFor()
  letFirstGo()
  await page.getByText('存储服务繁忙').waitFor()
  await page.getByText('上传中...').waitFor({ state: 'detached' })
  // The two empty titles belong to the sample pictures. `two` is left out until its retry, and the
  // success message must not appear while it is missing.
  await holds(form, ['', '', 'one', 'tri'])
  await expect(page.getByText('上传成功')).toHaveCount(0)

  await form.getByRole('button', { name: '重试' }).click()
  await page.getByText('上传成功').waitFor()
  // The retried picture goes back to its selected place between `one` and `tri`, not to the end.
  await holds(form, ['', '', 'one', 'two', 'tri'])
  await expect(form.getByRole('button', { name: '选择图片' })).toHaveCount(1)

  // `nth` counts from 0. In the list '', '', one, two, tri, index 3 is `two`.
  await form.getByRole('button', { name: '删除' }).nth(3).click()
  await holds(form, ['', '', 'one', 'tri'])
})

test('loads a picture again if the first attempt has failed', async () => {
  const page = await openForms({ expected: /Failed to load resource/ })
  // Only one request is aborted, so a second attempt gets through. The route must exist before the
  // reload, which requests the picture again.
  await page.route('**/eggs.svg', (route) => route.abort(), { times: 1 })
  await page.reload()
  const eggs = part(page, 'AuthUpload').locator('.up img').first()
  // `naturalWidth` is 0 as long as a picture has not loaded. The limit of 1 also rules out a
  // picture that is only one pixel wide.
  await expect
    .poll(() => eggs.evaluate((picture: HTMLImageElement) => picture.naturalWidth))
    .toBeGreaterThan(1)
})

test('deletes an uploaded picture only after confirmation', async () => {
  const page = await openForms()
  const form = part(page, 'AuthUpload')
  const question = page.getByRole('alertdialog')
  const pictures = form.locator('.up img')
  // Deletes the first picture and answers the question with the given button. Waiting until the
  // question is gone keeps the next step from acting on a dialog that is still closing.
  const remove = async (answer: string) => {
    await form.getByRole('button', { name: '删除' }).first().click()
    await question.getByText('是否删除图片?').waitFor()
    await question.getByRole('button', { name: answer }).click()
    await question.waitFor({ state: 'detached' })
  }
  await remove('取消')
  // Tapping an uploaded picture lets the user add another picture.
  await choosePictures(pictures.first(), 'more')
  // A second picture can only appear if the cancelled deletion has kept the first one. The
  // confirmed deletion then removes the sample picture, so the one that remains must not be
  // `eggs`.
  await pictures.nth(1).waitFor()
  await remove('删除')
  await expect(pictures).toHaveCount(1)
  await expect(pictures).not.toHaveAttribute('src', /eggs/)
})

test('starts the search in a picker 600 ms after the user has stopped typing', async () => {
  const page = await openForms()
  await page.getByRole('button', { name: '请选择师傅' }).click()
  const sheet = page.locator('.form-sheet:visible')
  const names = sheet.locator('.row')
  await names.first().waitFor()
  const all = await names.allInnerTexts()

  await page.clock.install()
  // The clock can only be paused at a time that the page has not reached yet. The minute of
  // reserve covers the time that passes until this call takes effect.
  await page.clock.pauseAt(Date.now() + 60_000)
  const field = sheet.getByPlaceholder('请选择师傅')
  await field.fill('陈')
  await page.clock.runFor(400)
  // The second input must restart the wait. After the next 599 ms, 999 ms have passed since the
  // first input, so a wait that was not restarted would already have changed the list.
  await field.fill('陈思')
  await page.clock.runFor(599)
  await expect(names).toHaveText(all)
  await page.clock.runFor(1)
  await expect(names).toHaveText(['陈思思'])
  // Timers stand still while the clock is paused, so it has to run again before the sheet is
  // closed.
  await page.clock.resume()

  await sheet.getByText('陈思思').click()
  await sheet.waitFor({ state: 'hidden' })
  await page.getByRole('button', { name: '请选择师傅' }).getByText('陈思思').waitFor()
})

test('disables options that are already selected in a multi-select picker', async () => {
  const page = await openForms()
  const field = page.getByRole('button', { name: '请选择店铺' })
  await field.click()
  const sheet = page.locator('.form-sheet:visible')
  for (const name of ['欧阳振华', '陈思思']) await sheet.getByRole('button', { name }).click()
  await expect(sheet.getByRole('button', { name: '陈思思' })).toBeDisabled()
  await sheet.getByRole('button', { name: '确定' }).click()
  // Removes the first shop in the form, outside the sheet. When the sheet opens again, only this
  // option may be selectable.
  await page.getByRole('button', { name: '删除欧阳振华' }).click()
  await field.click()
  await expect(sheet.getByRole('button', { name: '欧阳振华' })).toBeEnabled()
  await expect(sheet.getByRole('button', { name: '陈思思' })).toBeDisabled()
})

test('selects an option in a sheet with one tap', async () => {
  const page = await openForms()
  const row = page.getByRole('button', { name: '优惠券:' })
  const sheet = page.getByRole('dialog', { name: '优惠券' })
  // The first round closes the sheet without a choice, the second one selects the coupon. Both
  // must hide the sheet.
  for (const name of ['关闭', '满100减20']) {
    await row.click()
    await sheet.getByRole('button', { name }).click()
    await sheet.waitFor({ state: 'hidden' })
  }
  await row.getByText('满100减20').waitFor()
  await row.click()
  await expect(sheet.locator('[aria-current]')).toHaveText('满100减20')
})

test('shows selected gifts with their quantities when the sheet is opened again', async () => {
  const page = await openForms()
  const row = page.getByRole('button', { name: '赠送:' })
  await row.click()
  const sheet = page.locator('.form-sheet:visible')
  for (let n = 0; n < 2; n++) {
    await sheet.getByRole('button', { name: '增加优惠券' }).click()
    // The picker opens above the gift sheet, so it is the last visible one. The second click of
    // the double click must not add the coupon twice.
    await page.locator('.form-sheet:visible').last().locator('.row').first().dblclick()
    await sheet.locator('input').nth(n).waitFor()
  }
  await sheet.locator('input').first().fill('12张')
  await sheet.getByRole('button', { name: '选择优惠券信息' }).click()
  await page.getByText('“满100减20”的数量不正确').waitFor()
  await sheet.locator('input').first().fill('12')
  await sheet.getByRole('button', { name: '选择优惠券信息' }).click()
  await row.getByText('满100减20 ×12，满100减20 ×1').waitFor()

  await row.click()
  await expect(sheet.locator('input').first()).toHaveValue('12')
  await sheet.getByRole('button', { name: '删除满100减20' }).first().click()
  await sheet.getByRole('button', { name: '选择优惠券信息' }).click()
  // The pattern covers the whole text, so it matches only if exactly one gift is left after the
  // row with 12 has been deleted.
  await row.getByText(/^满100减20 ×1$/).waitFor()
})

test('keeps goods selected while the user changes the category or the search text', async () => {
  const page = await openForms()
  const asked: string[] = []
  page.on('request', (request) => {
    // Splits only requests for the first page. With `current=2` the address stays whole, doesn't
    // end with the path below and is not counted.
    const [path, query = ''] = decodeURIComponent(request.url()).split('?current=1&')
    if (path!.endsWith('/goodsspu/page')) asked.push(query)
  })
  const row = page.getByRole('button', { name: '商品:' })
  await row.click()
  const sheet = page.locator('.form-sheet:visible')
  const goods = (name: string) => sheet.getByRole('checkbox', { name })
  await goods('赣南脐橙').click()
  await sheet.getByRole('tab', { name: '普通商品' }).click()
  await goods('云南高山香蕉').click()
  await sheet.getByPlaceholder('输入关键词查找商品').fill('脐橙')
  await sheet.getByPlaceholder('输入关键词查找商品').press('Enter')
  await goods('奉节脐橙').waitFor()
  await expect(goods('赣南脐橙')).toBeChecked()
  await expect
    .poll(() => asked)
    .toEqual([
      'size=10&descs=create_time',
      'size=10&descs=create_time&goodsType=1',
      'size=10&descs=create_time&goodsType=1&name=脐橙',
    ])

  // The second click must not change the result. After the goods have been taken over, the sheet
  // opens with nothing selected and without a new request for the first page.
  await sheet.getByRole('button', { name: '选择商品信息' }).dblclick()
  await row.getByText('赣南脐橙 当季现摘，云南高山香蕉 自然熟').waitFor()
  await row.click()
  await expect(goods('赣南脐橙')).not.toBeChecked()
  expect(asked).toHaveLength(3)
})

test('keeps the focused text field visible when the keyboard covers half of the screen', async () => {
  const page = await openForms()
  const field = page.getByRole('textbox').last()
  await field.focus()
  // A lower window takes the place of the keyboard. The field has the focus before the height
  // changes, as on a phone.
  await page.setViewportSize({ width: 375, height: 380 })
  await expect(field).toBeInViewport({ ratio: 1 })
})

test('logs an error if a page would lose entered text without a warning', async () => {
  const unasked = /unsaved input in "重量："/
  const page = await openForms({ expected: unasked })
  // Starts to listen before the input, so the message can't be missed.
  const logged = page.waitForEvent('console', (line) => unasked.test(line.text()))
  await page.getByRole('textbox', { name: '重量：' }).fill('2.6')
  await logged
})
