import type { Request } from 'playwright-core'
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import {
  uploadPictures,
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

const publishing = /publishCommunityDynamic/
const isPublishing = (request: Request) => publishing.test(request.url() + request.postData())
/** Returns the post that a request contains. */
const postIn = (request: Request) =>
  JSON.parse(new URL(request.url()).searchParams.get('dynamic') ?? request.postDataJSON().dynamic)

const form = 'findPackage/pages/publishTheme/publishTheme'

async function openFeed() {
  const address = `${inject('app')}/#/findPackage/pages/find/find`
  const actions = userActions(
    await openApp(address, { stored: await loginStorageOf('clerk'), expected: lostAnswerError }),
  )
  const { page, shown, press } = actions
  const sent: ReturnType<typeof postIn>[] = []
  page.on('request', (request) => isPublishing(request) && sent.push(postIn(request)))
  const categories = shown.getByRole('button', { name: /^分类/ })
  const sheet = page.locator('.form-sheet:visible')
  return {
    ...actions,
    /** All posts that were sent, including repeated ones. */
    sent,
    posts: shown.getByRole('article'),
    categories,
    sheet,
    async choose(...names: string[]) {
      await categories.click()
      for (const name of names) await sheet.getByRole('checkbox', { name }).click()
      await sheet.getByRole('button', { name: '确认选择' }).click()
      await expect(sheet).toHaveCount(0)
    },
    submit: () => press('确认提交'),
  }
}

test('keeps a post in the form if the back end refuses it, and publishes it at the second attempt', async () => {
  const { page, shown, press, tab, field, fill, addPicturesButton, tapBesideSheet, expectToast, ...form } =
    await openFeed()
  const { sent, posts, categories, sheet, choose, submit } = form
  await press('新增帖子')
  await submit()
  await expectToast('请给你的帖子写个标题吧~')
  await fill({ 标题: '橱窗换季' })
  await submit()
  await expectToast('请给你的帖子写点内容吧~')
  await fill({ 正文: '先换颜色，\n再换商品。' })
  await submit()
  await expectToast('请选择分类信息')

  await uploadPictures(addPicturesButton('上传图片'), '之前')
  await expect(shown.getByRole('button', { name: '删除' })).toHaveCount(1)
  await uploadPictures(addPicturesButton('上传图片'), '之后')
  await expect(shown.getByRole('button', { name: '删除' })).toHaveCount(2)
  await choose('商品陈列', '开店心得')
  await expect(categories).toHaveText('分类开店心得,商品陈列')
  await categories.click()
  await expect(sheet.getByRole('checkbox', { checked: true })).toHaveCount(0)
  await tapBesideSheet()
  await expect(categories).toHaveText('分类开店心得,商品陈列')

  const refusal = { json: { code: 1, message: '内容正在审核，请稍后再发' } }
  await page.route(publishing, (route) => route.fulfill(refusal), { times: 1 })
  await submit()
  await expectToast('内容正在审核，请稍后再发')
  await expect(field('正文')).toHaveValue('先换颜色，\n再换商品。')
  await shown.getByRole('button', { name: '确认提交' }).dblclick()
  await expectToast('发布成功')
  await expect(posts.first()).toContainText('橱窗换季')
  const [before, after] = sent
  expect(sent).toHaveLength(2)
  expect(after).toEqual(before)
  expect(after).toEqual({
    title: '橱窗换季',
    content: '先换颜色，\n再换商品。',
    is_top: 1,
    imgs: [expect.stringMatching(/^http/), expect.stringMatching(/^http/)],
    video: [],
    goods_ids: 0,
    category_ids: [expect.any(String), expect.any(String)],
    topic_ids: [],
  })
  await tab('商品陈列')
  await expect(posts.first()).toContainText('橱窗换季')
})

test('publishes a long post only once if the response gets lost, and then saves a correction', async () => {
  const { page, press, fill, answer, expectToast, sent, posts, choose, submit } = await openFeed()
  const lists = /getUserDynamicList/
  // Delays the request for the author's earlier posts until `read` is called, half a second after the user submits the new post.
  // The app must wait for these posts before it sends the new one.
  let read = () => {}
  const isRead = new Promise<void>((done) => (read = done))
  await page.route(lists, (route) => isRead.then(() => route.continue()), { times: 1 })
  await press('新增帖子')
  await fill({ 标题: '断码鞋', 正文: '按尺码放，不按款式放。'.repeat(200) })
  await choose('开店心得')
  // Requests for the author's posts fail from now on, so the app can't check whether the new post was published.
  await page.route(lists, (route) => route.abort())
  await loseNextAnswer(page, /php\/router\/rest$/)
  await submit()
  setTimeout(read, 500)
  await answer('没有收到答复')
  await page.unroute(lists)
  await fill({ 标题: '断码鞋怎么摆' })
  await submit()
  await expectToast('发布成功')
  await expect(posts.filter({ hasText: '断码鞋' })).toHaveText([/断码鞋怎么摆/])
  expect(sent).toEqual([
    expect.not.objectContaining({ dynamic_id: expect.anything() }),
    { ...sent[0], title: '断码鞋怎么摆', dynamic_id: expect.any(String) },
  ])
})

test('asks the user before resending a post that may already be published', async () => {
  const { page, press, fill, answer, field, sent, choose, submit } = await openFeed()
  const lists = /getUserDynamicList/
  await page.route(lists, (route) => route.abort())
  await press('新增帖子')
  await fill({ 标题: '断码鞋', 正文: '按尺码放，不按款式放。'.repeat(200) })
  await choose('开店心得')
  await page.unroute(lists)
  await loseNextAnswer(page, /php\/router\/rest$/)
  await submit()
  await answer('没有收到答复')
  await submit()
  await answer('上次没有收到答复', '取消')
  await expect(field('标题')).toHaveValue('断码鞋')
  expect(sent).toHaveLength(1)
})

test("allows editing a published post only after it has loaded, and keeps fields that the form doesn't show", async () => {
  const { page, shown, press, field, fill, answer, expectToast, sent, choose, submit } = await openFeed()
  const dynamic_id = sampleIdGenerator('communitydynamic')()
  const detail = /getCommunityDynamicDetail/
  await page.route(detail, (route) => route.fulfill({ json: { code: 1, message: '系统繁忙' } }))
  await page.evaluate((to) => void (location.hash = to), `#/${form}?dynamic_id=${dynamic_id}`)
  await expect(shown.getByText('系统繁忙')).toBeVisible()
  await expect(shown.getByRole('button', { name: '确认提交' })).toHaveCount(0)

  await page.unroute(detail)
  await page.route(detail, async (route) => {
    const stored = await (await route.fetch()).text()
    await route.fulfill({ body: stored.replace('"video":[]', '"video":["https://cdn.example/soup.mp4"]') })
  })
  await press('重新加载')
  await expect(field('标题')).toHaveValue(/^冬至前一天备多少饺子/)
  const content = await field('正文').inputValue()
  await shown.getByRole('button', { name: '删除' }).first().click()
  await answer('是否删除图片?')
  await fill({ 标题: '冬至备多少饺子？' })
  await submit()
  await expectToast('请选择分类信息')
  await choose('营销活动')
  await submit()
  await expectToast('发布成功')
  expect(sent).toEqual([
    {
      title: '冬至备多少饺子？',
      content,
      is_top: 1,
      imgs: [expect.stringMatching(/soup\.svg$/)],
      video: ['https://cdn.example/soup.mp4'],
      goods_ids: 0,
      category_ids: [expect.any(String)],
      topic_ids: [sampleIdGenerator('communitytopic')()],
      dynamic_id,
    },
  ])
})
