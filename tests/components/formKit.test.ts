import type { Locator, Page } from 'playwright-core'
import { test } from 'vitest'
import { choosePictures, expect, setUpTestBrowser } from '../browser'
import { openForms } from './openForms'

setUpTestBrowser('fixture')

/**
 * Returns the elements of a text editor on the page, and actions on it. `kept` shows the HTML that the form has received last.
 */
function editor(page: Page, name: string) {
  const row = page.getByRole('group', { name })
  const area = row.getByRole('textbox')
  const button = (tool: string) => row.getByRole('button', { name: tool, exact: true })
  return {
    area,
    button,
    tap: (tool: string) => button(tool).click(),
    isOn: (tool: string, pressed = true) =>
      row.getByRole('button', { name: tool, exact: true, pressed }).waitFor(),
    kept: row.locator('.note'),
  }
}

test("keeps HTML that the text editor can't show", async () => {
  const page = await openForms({ expected: /Failed to load resource/ })
  const { area, kept } = editor(page, '商品信息:')
  // A picture that can't be loaded must stay in the text.
  await area
    .locator('img')
    .first()
    .evaluate((picture: HTMLImageElement) => {
      const failed = new Promise((done) => picture.addEventListener('error', done))
      picture.src = '/sandbox/pictures/gone.svg'
      return failed
    })
  await area.getByText('坏果包赔').click()
  await area.blur()
  await expect(kept).toContainText('<div class="intro" style="text-align:center">')
  const before = await kept.innerText()

  await area.getByText('坏果包赔').click()
  await page.keyboard.press('End')
  await page.keyboard.type('！')
  await area.blur()
  await expect(kept).toContainText('顺丰冷链。！</p>')
  const after = await kept.innerText()
  const parts = [
    /<style>.*<\/style>/,
    /class="intro"/,
    /<table .*<\/table>/,
    /<iframe .*<\/iframe>/,
    /<embed .*?>/,
  ]
  for (const part of parts) expect(after.match(part)?.[0]).toBe(before.match(part)![0])
  expect(after).toMatch(/<img src="\/sandbox\/pictures\/gone.svg" .*orange.svg" width="120">/)
  expect(after).not.toContain('data-')

  // Cuts a video out of the text and pastes it at the end.
  await area.focus()
  await area.locator('p:has(video)').evaluate((film) => getSelection()!.selectAllChildren(film))
  await page.keyboard.press('ControlOrMeta+X')
  await area.getByText('坏果包赔').click()
  await page.keyboard.press('End')
  await page.keyboard.press('Enter')
  await page.keyboard.press('ControlOrMeta+V')
  await area.blur()
  await expect(kept).toContainText(/顺丰冷链。！.*<embed src="https:\/\/player.example\/orchard.swf"/)
})

test('adds and removes formats in the text editor, and can undo each step', async () => {
  const page = await openForms()
  const { area, tap, isOn, kept } = editor(page, '备注:')
  const holds = async (html: string | RegExp) => {
    await area.blur()
    await expect(kept).toHaveText(html)
  }
  await area.click()
  await holds('<p><br></p>')

  await area.click()
  await page.keyboard.type('产地')
  await tap('标题')
  await page.keyboard.press('End')
  await page.keyboard.press('Enter')
  await page.keyboard.type('烟台')
  await tap('加粗')
  await page.keyboard.type('直发')
  await holds('<h2>产地</h2><p>烟台<b>直发</b></p>')

  await tap('更多')
  await tap('居中')
  await tap('居右')
  await isOn('居中', false)
  await isOn('居右')
  await holds(/<p style="text-align: right;">/)
  await tap('撤销')
  await tap('撤销')
  await holds('<h2>产地</h2><p>烟台<b>直发</b></p>')
  await tap('重做')
  await holds(/<p style="text-align: center;">/)

  await area.focus()
  await page.keyboard.press('ControlOrMeta+A')
  for (let n = 0; n < 3; n++) await page.keyboard.press('Backspace')
  await holds('<p><br></p>')
  await area.focus()
  await page.keyboard.type('新')
  await holds('<p>新</p>')

  // The page closes while the user is still editing the text. This must not cause an error.
  await area.focus()
  await page.evaluate(() => window.router.relaunch('pages/user/user'))
  await area.waitFor({ state: 'detached' })
})

test('inserts uploaded pictures at the cursor position of the text editor, in the selected order', async () => {
  const page = await openForms()
  const { area, button, tap, kept } = editor(page, '备注:')
  await area.click()
  await page.keyboard.type('前后')
  await page.keyboard.press('ArrowLeft')

  const answers = new Map<string, (link?: string) => Promise<void>>()
  await page.route(/\/file\/upload\?/, (route) => {
    const [name] = /\w+(?=\.svg)/.exec(route.request().postData()!)!
    answers.set(name, (link) => route.fulfill({ json: link ? { link } : { code: 1, msg: '存储服务繁忙' } }))
  })
  await choosePictures(button('图片'), 'one', 'two', 'tri', 'bad')
  await page.getByText('正在上传中...').waitFor()
  await expect.poll(() => answers.size).toBe(4)

  const field = page.getByPlaceholder('名称', { exact: true })
  await page
    .locator('.board-show')
    .first()
    .evaluate((part) => part.insertAdjacentHTML('afterend', '<input placeholder="名称">'))
  await field.focus()
  await answers.get('bad')!()
  for (const name of ['tri', 'one', 'two']) await answers.get(name)!(`/sandbox/pictures/apple.svg?${name}`)
  await area.locator('img').nth(2).waitFor()
  await expect(field).toBeFocused()
  const picture = (name: string) => `<img src="/sandbox/pictures/apple.svg?${name}" alt="图片">`
  // The form must receive the pictures, although the user is in another field now.
  await expect(kept).toHaveText(`<p>前${picture('one')}${picture('two')}${picture('tri')}后</p>`)
  await tap('撤销')
  await area.blur()
  await expect(kept).not.toContainText('tri')
})

test('inserts nine pictures into the text if the user has chosen ten', async () => {
  const page = await openForms()
  const { area, button } = editor(page, '备注:')
  await page.route(/\/file\/upload\?/, (route) =>
    route.fulfill({ json: { link: '/sandbox/pictures/apple.svg' } }),
  )
  await choosePictures(button('图片'), ...Array.from({ length: 10 }, (_, at) => `${at}`))
  const message = page.getByRole('alertdialog')
  await expect(message).toContainText('最多可选择9张图片，已选取9张')
  await message.getByRole('button').click()
  await expect(area.locator('img')).toHaveCount(9)
})

/** Pastes HTML into a text editor. With `picture`, the clipboard also contains a picture file with this name. */
async function pasteHtml(area: Locator, html: string, picture?: string) {
  await area.focus()
  await area.evaluate(
    (element, [html, picture]) => {
      const clipboardData = new DataTransfer()
      clipboardData.setData('text/html', html!)
      const svg = '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"/>'
      if (picture) clipboardData.items.add(new File([svg], picture, { type: 'image/svg+xml' }))
      element.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }))
    },
    [html, picture],
  )
}

test('removes scripts and iframes from HTML that is pasted into the text editor', async () => {
  const page = await openForms({ expected: /inline event handler/ })
  const { area, kept } = editor(page, '备注:')
  await pasteHtml(
    area,
    '<p class="over"><b>红富士</b><img src="data:," onerror="alert(1)"><iframe src="/"></iframe></p>',
  )
  await area.blur()
  await expect(kept).toHaveText(/<b.*>红富士<\/b><img /)
  await expect(kept).not.toHaveText(/over|onerror|iframe/)
})

test('uploads a picture that was copied from a web page or an office program, but keeps text with a picture as text', async () => {
  const page = await openForms()
  const { area } = editor(page, '备注:')
  await page.route(/\/file\/upload\?/, (route) =>
    route.fulfill({ json: { link: '/sandbox/pictures/apple.svg' } }),
  )
  await pasteHtml(area, '<img src="file:///C:/clip_image001.png">', 'picture.svg')
  await expect(area.locator('img[src="/sandbox/pictures/apple.svg"]')).toHaveCount(1)
  await pasteHtml(area, '<p>红富士<img src="file:///C:/clip_image001.png"></p>', 'text.svg')
  await page.getByText('请逐张复制图片').waitFor()
  await expect(area).toHaveText('红富士')
  await expect(area.locator('img')).toHaveCount(1)
})

test("doesn't leave the app if the user taps a link in the text editor", async () => {
  const page = await openForms()
  const { area } = editor(page, '备注:')
  await pasteHtml(area, '<svg><a xlink:href="/elsewhere"><text y="20">红富士</text></a></svg>')
  const address = page.url()
  await area.getByText('红富士').click()
  await expect(area).toBeFocused()
  expect(page.url()).toBe(address)
})

test('changes the selected category in a tree picker only after the user has confirmed it', async () => {
  const page = await openForms()
  const field = page.getByRole('group', { name: '店铺分类' }).getByRole('button').first()
  const sheet = page.locator('.form-sheet:visible')
  const close = async (button: string) => {
    await sheet.getByRole('button', { name: button }).click()
    await sheet.waitFor({ state: 'hidden' })
  }
  await expect(field).toHaveText('新鲜水果/柑橘橙柚')
  await field.click()
  await sheet.getByRole('button', { name: '展开新鲜水果' }).click()
  await sheet.getByRole('button', { name: '展开苹果梨枣' }).click()
  await sheet.getByRole('button', { name: '红富士' }).click()
  await sheet.getByText('当前选择：新鲜水果/苹果梨枣/红富士').waitFor()
  await close('取消')
  await expect(field).toHaveText('新鲜水果/柑橘橙柚')
  await field.click()
  await close('确定')
  await expect(field).toHaveText('新鲜水果/苹果梨枣/红富士')
})

test('accepts only categories without subcategories in the three-column picker', async () => {
  const page = await openForms()
  const row = page.getByRole('button', { name: /^商品分类/ })
  const sheet = page.locator('.form-sheet:visible')
  const node = (name: string) => sheet.getByRole('option', { name })
  const done = sheet.getByRole('button', { name: 'Confirm' })
  await row.click()
  for (const name of ['新鲜水果', '苹果梨枣', '红富士', '粮油调味']) {
    await node(name).click()
    await expect(done).toBeEnabled({ enabled: name === '红富士' })
  }
  await expect(node('红富士')).toHaveCount(0)
  await node('临时分类50').click()
  await done.dblclick()
  await row.getByText('临时分类50', { exact: true }).waitFor()
  await row.click()
  await expect.poll(async () => (await node('临时分类50').boundingBox())?.y).toBeCloseTo(450, -2)
})
