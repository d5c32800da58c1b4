/*
 * Browses the course hub by category and checks that its paged list stays correct when a request
 * fails or is answered late. Both tests intercept a single list request, so the requests after it
 * reach the server normally.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf, scrollToLast } from '../browser'

setUpTestBrowser()

async function openHub() {
  const address = `${inject('app')}/#/microClass/pages/bussinessCollect/bussinessCollect`
  const page = await openApp(address, { stored: await loginStorageOf('coach'), expected: /ERR_FAILED/ })
  return userActions(page)
}

test('loads the remaining courses of a subcategory after a failed request', async () => {
  const { page, press, rows, shown } = await openHub()
  await press('课程分类')
  await press('亲子家庭')
  await press('手工&绘本')
  await expect(shown.getByRole('heading', { name: '手工&绘本' })).toBeVisible()
  await expect(rows).toHaveCount(15)

  await page.route(
    '**/php/router/service?method=education.lesson_getApiLessonList',
    (route) => route.abort(),
    {
      times: 1,
    },
  )
  await scrollToLast(rows)
  await press('重新加载')
  await expect(rows).toHaveCount(19)
  const names = await rows.locator('b.two').allTextContents()
  // The first page has 15 courses, and the retry must add the remaining 4. Unique names prove that
  // the first page wasn't added again.
  expect(new Set(names).size).toBe(19)

  await rows.filter({ hasText: '沙画初体验' }).click()
  await expect(page).toHaveURL(/signalClassDetails\?id=\d+$/)
})

test('ignores an outdated response when the user selects another course category', async () => {
  const { page, press, rows, tab } = await openHub()
  await press('课程分类')
  await tab('课程列表')
  await expect(rows.filter({ hasText: '水彩入门' })).toContainText(/人报名免费/)

  let answer = () => {}
  const late = new Promise<void>((resolve) => (answer = resolve))
  await page.route(
    '**/php/router/service?method=education.lesson_getApiLessonList',
    async (route) => {
      await late
      await route.continue()
    },
    { times: 1 },
  )
  // The route holds the request of this category. The next one passes, so the older response
  // arrives last.
  await press('身心健康')
  await press('亲子家庭')
  await expect(rows.filter({ hasText: '剪一串拉手小人' })).toContainText('￥12.5')
  const old = page.waitForResponse('**/php/router/service?method=education.lesson_getApiLessonList')
  answer()
  await old
  // The late response must not replace or extend the 15 courses of the category selected last.
  await expect(rows).toHaveCount(15)
  await expect(rows.first()).toContainText('指印画小动物')
})
