/*
 * Tests the dialogs, loading indicators, toasts and the back button on the page at the 'fixture'
 * address. The tests call window.dialogs and window.router inside the page through page.evaluate,
 * and answer through the visible buttons. A dialog's promise settles when the dialog closes, so a
 * test keeps the promise of evaluate without awaiting it, operates the page, and awaits the result
 * last.
 */
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser('fixture')

const start = async () => {
  const page = await openApp(inject('fixture'), { stored: await loginStorageOf('owner') })
  await page.getByRole('heading', { name: 'index' }).waitFor()
  return page
}

test('shows a repeated question only once, and different questions one after the other', async () => {
  const page = await start()
  // Awaiting this here would block the test, because no button has been clicked yet. The two equal
  // questions share one dialog, so a single click on 重试 answers both with true, and 取消 gives false
  // for the third.
  const answers = page.evaluate(() =>
    Promise.all(
      ['加载失败', '加载失败', '确定要下架吗?'].map((text) => window.dialogs.confirm(text, '重试')),
    ),
  )
  const question = page.getByRole('alertdialog')
  await question.getByText('加载失败').waitFor()
  await question.getByRole('button', { name: '重试' }).click()
  await question.getByText('确定要下架吗?').waitFor()
  await question.getByRole('button', { name: '取消' }).click()
  expect(await answers).toEqual([true, true, false])
  await question.waitFor({ state: 'detached' })
})

test('shows a dialog above a loading indicator', async () => {
  const page = await start()
  const answer = page.evaluate(() => {
    window.dialogs.showLoading('获取位置中')
    return window.dialogs.showAlert('请打开定位服务功能')
  })
  // Playwright clicks once the button is no longer covered by another element. Behind the loading
  // indicator, the click would therefore fail after 3 seconds.
  await page.getByRole('button', { name: '确定' }).click({ timeout: 3000 })
  expect(await answer).toBe(true)
  // Nothing has ended the loading indicator, so it must outlive the dialog.
  await page.getByText('获取位置中').waitFor()
})

test("closes an open action sheet with the phone's back button before leaving the page", async () => {
  const page = await start()
  const choice = page.evaluate(() => window.dialogs.showActionSheet(['拍照', '从相册选择']))
  await page.getByRole('button', { name: '从相册选择' }).waitFor()
  // Both calls run in one evaluate, without a pause between them. The first closes the sheet and
  // returns true; the second must already find nothing to close.
  expect(
    await page.evaluate(() => [window.dialogs.runBackHandler(), window.dialogs.runBackHandler()]),
  ).toEqual([true, false])
  expect(await choice).toBeUndefined()
})

test("closes an open dialog with the browser's back button before leaving the page", async () => {
  const page = await start()
  await page.evaluate(() => window.router.open('adminPackage/pages/mall/order/detail'))
  await page.getByRole('heading', { name: 'detail' }).waitFor()
  const answer = page.evaluate(() => window.dialogs.confirm('确定要删除吗?', '删除'))
  await page.getByRole('alertdialog').waitFor()
  await page.goBack()
  expect(await answer).toBe(false)
  // The step back was used up by the dialog, so the address is still that of the detail page. One
  // more step has to reach the index page, without an extra history entry in between.
  await page.waitForURL('**/order/detail')
  await page.getByRole('heading', { name: 'detail' }).waitFor()
  await page.goBack()
  await page.getByRole('heading', { name: 'index' }).waitFor()
})

test("updates the browser's address if a page handles the back button and closes itself", async () => {
  const page = await start()
  await page.evaluate(() => {
    window.router.open('adminPackage/pages/mall/order/detail')
    const unregister = window.dialogs.registerOverlay(() => {
      // The handler removes itself before it closes the page, so that it is no longer registered
      // when the router goes back.
      unregister()
      window.router.back()
    })
  })
  await page.waitForURL('**/order/detail')
  await page.goBack()
  await page.getByRole('heading', { name: 'index' }).waitFor()
  // Opening another page and going back once more shows that the history still matches the pages
  // after one has closed itself.
  await page.evaluate(() => window.router.open('adminPackage/pages/mall/order/list'))
  await page.waitForURL('**/order/list')
  await page.goBack()
  await page.getByRole('heading', { name: 'index' }).waitFor()
})

test('closes an action sheet when another page opens', async () => {
  const page = await start()
  const choice = page.evaluate(() => window.dialogs.showActionSheet(['拍照', '从相册选择']))
  await page.getByRole('button', { name: '从相册选择' }).waitFor()
  await page.evaluate(() => window.router.open('adminPackage/pages/mall/order/detail'))
  expect(await choice).toBeUndefined()
  await page.getByRole('button', { name: '从相册选择' }).waitFor({ state: 'detached' })
})

test('shows a toast after the loading indicator has disappeared', async () => {
  const page = await start()
  await page.evaluate(() => {
    // The indicator ends after 500 ms, the toast lasts 200 ms. A toast whose time ran behind the
    // indicator would be over before anybody could see it.
    const end = window.dialogs.showLoading('加载中', { blocksPage: false })
    window.dialogs.toast('功能开发中', { time: 200 })
    setTimeout(end, 500)
  })
  await page.getByText('功能开发中').waitFor({ timeout: 5000 })
  await page.getByText('功能开发中').waitFor({ state: 'detached' })
})

test('blocks the page until all loading indicators have disappeared', async () => {
  const page = await start()
  await page.evaluate(() => {
    const ends = [window.dialogs.showLoading(), window.dialogs.showLoading('上传中')]
    // Functions cannot be returned from evaluate, so the page keeps them on its window. pop() ends
    // the newest indicator first, after which the older one shows its default text 加载中.
    Object.assign(window, { ends })
  })
  const end = () => page.evaluate(() => (window as unknown as { ends: (() => void)[] }).ends.pop()!())
  await page.getByText('上传中').waitFor()
  await end()
  await page.getByText('加载中').waitFor()
  // The failing click is the expected result: the button stays covered, so Playwright gives up
  // after 300 ms.
  await expect(page.getByRole('button', { name: '我的' }).click({ timeout: 300 })).rejects.toThrow('Timeout')
  await end()
  await page.getByText('加载中').waitFor({ state: 'detached' })

  // With a whole minute, the toast is surely still there during the next click, which it must not
  // block.
  await page.evaluate(() => window.dialogs.toast('操作成功', { icon: 'success', time: 60_000 }))
  await page.getByText('操作成功').waitFor()
  await page.getByRole('button', { name: '我的' }).click()
  await page.getByRole('heading', { name: 'user' }).waitFor()
})
