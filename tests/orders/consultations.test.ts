import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf, scrollToLast, topPage } from '../browser'

setUpTestBrowser()

test("shows a technician the pictures of a customer's question and sends the reply", async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/equityOrderList/orderconsult`, {
    stored: await loginStorageOf('worker'),
  })
  const rows = page.locator('.list > li')
  // Waits until rows have loaded, because placeholder rows don't contain text.
  await scrollToLast(rows.getByText('追问'))
  await expect(rows).toHaveCount(13)
  await page.getByText('已经没有更多啦').waitFor()
  await rows.nth(1).getByText('追问').click()

  const top = topPage(page)
  // A double tap must not open the preview twice.
  await top.getByRole('button', { name: '图片2' }).first().dblclick()
  const preview = page.locator('.van-image-preview')
  await preview.waitFor()
  await page.goBack()
  await expect(preview).toBeHidden()
  await page.goBack()
  await rows.nth(1).getByText('追问').click()

  // The questions must still be found after a reload, although the URL only contains the order id.
  expect(page.url()).toMatch(/orderconsultdatail\?order_id=\d{19}$/)
  await page.reload()
  await top.getByRole('button', { name: '回复' }).first().click()
  const submit = page.getByRole('button', { name: '提交' })
  await submit.click()
  await page.getByText('请描述您的问题！').waitFor()
  await page.getByPlaceholder('请描述您的问题').fill('每天两次，坚持一周 & 多喝水')
  await submit.click()
  await page.getByText('回复帖子成功！').waitFor()
  await expect(top.getByText('每天两次，坚持一周 & 多喝水')).toBeVisible()
})
