/*
 * Opens the material store as the owner and checks how shared material is found, displayed, copied
 * and downloaded. `openMaterials` adds a reader for the clipboard to the usual user actions, so
 * the tests can compare the copied text with what the page shows. Responses are replaced only
 * where a test needs a missing picture or unusual content.
 */
import { inject, test } from 'vitest'
import { accounts } from '../../sandbox/accounts.ts'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const owner = accounts.find(({ username }) => username === 'owner')!

async function openMaterials() {
  const page = await openApp(`${inject('app')}/#/assetPackage/pages/materialStore/materialStore`, {
    stored: await loginStorageOf('owner'),
    expected: /404/,
  })
  // The tests read the clipboard from within the page, and the browser rejects that without this
  // permission.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  return { ...userActions(page), copiedText: () => page.evaluate(() => navigator.clipboard.readText()) }
}

test('finds promotion material by category and author, and copies it with its pictures', async () => {
  const { page, shown, rows, tab, press, field, expectToast, copiedText } = await openMaterials()
  const saved: string[] = []
  // The listener has to exist before the material is saved, because it doesn't learn of earlier
  // downloads.
  page.on('download', (file) => saved.push(file.suggestedFilename()))

  await tab('好物推荐')
  await expect(rows.first()).toContainText('烟台红富士')
  await expect(rows).toHaveCount(15)
  await field('输入用户名进行搜索').fill(owner.nickName)
  await press('搜索')
  await expect(rows).toHaveCount(5)
  await rows.first().getByRole('heading').click()

  await expect(shown.getByRole('heading', { name: '烟台红富士，坏果包赔' })).toBeVisible()
  await press('保存素材')
  await expectToast('复制成功')
  expect(await copiedText()).toBe('烟台红富士，坏果包赔\n脆甜多汁，产地直发。\n收到有坏果，拍照就退。')
  // Downloads can still arrive after the message about the copied text, so the list is polled. The
  // comparison also fixes their order.
  await expect.poll(() => saved).toEqual(['素材1.svg', '素材2.svg', '素材3.svg'])

  await page.route('**/pictures/grapes.svg', (route) => route.fulfill({ status: 404 }))
  // Servers recognize a forged download by this header.
  const download = page.waitForRequest((request) => request.headers().accept === 'image/*, */*')
  await press('保存素材')
  await expectToast('有图片未能下载')
  await download
})

test('shows each text that users share, even if its author has hidden it', async () => {
  const { page, shown, rows, press, expectToast, copiedText } = await openMaterials()
  // Each entry hides its text in another way: no font size, the `hidden` attribute, closed
  // details, white letters, and a list nested 40 levels deep.
  const hidden = [
    '<p style="font-size: 0">转账请加1</p>',
    '<p hidden>转账请加2</p>',
    '<details><summary></summary><p>转账请加3</p></details>',
    '<p><font color="white">转账请加4</font></p>',
    `${'<ul>'.repeat(40)}<li>转账请加5</li>${'</ul>'.repeat(40)}`,
  ]
  // The real response is fetched and only `content` is replaced, so the page still gets a complete
  // record.
  await page.route(/getCommunityDynamicDetail/, async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = await response.json()
    const content = `<p>正文</p>${hidden.join('')}<noscript>转账请加6</noscript><video>转账请加7</video>`
    await route.fulfill({ response, json: { ...reply, data: { ...data, content } } })
  })
  await rows.first().getByRole('heading').click()
  // Ratio 1 requires the whole element to be within the viewport. Mere presence in the document
  // isn't enough.
  for (const number of [1, 2, 3, 4, 5])
    await expect(shown.getByText(`转账请加${number}`)).toBeInViewport({ ratio: 1 })
  await press('保存素材')
  await expectToast('复制成功')
  // The pattern takes a digit at the end of each line, so every text needs its own line. Texts 6
  // and 7 stand in elements whose content the browser doesn't display here, and must not be
  // copied.
  expect((await copiedText()).match(/\d$/gm)).toEqual(['1', '2', '3', '4', '5'])
})
