import type { Locator, Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import { expect, userActions, lostAnswerError, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const nextUser = sampleIdGenerator('sysuser')
/** Id of the third sample user, who has written the first sample post. */
const clerk = [nextUser(), nextUser(), nextUser()][2]!
const post = sampleIdGenerator('communitydynamic')()
const title = '冬至前一天备多少饺子？我的三年数据'
const detail = `findPackage/pages/themeDetail/themeDetail?dynamic_id=${post}&user_id=${clerk}`

/** Address of requests that change data. Requests that only read data have a query string, so this pattern doesn't match them. */
const deeds = '**/php/router/rest'
const reading = (method: string) => new RegExp(`/php/router/rest\\?.*community\\.${method}`)

async function openCommunity(address: string) {
  const page = await openApp(`${inject('app')}/#/${address}`, {
    stored: await loginStorageOf('owner'),
    expected: lostAnswerError,
  })
  const actions = userActions(page)
  return { ...actions, foot: actions.shown.locator('.foot'), comments: actions.shown.locator('.comment') }
}

const thumbOf = (place: Locator) => place.getByRole('button', { name: '点赞' })

/** Returns the body of the next request that changes something. */
const nextDeed = async (page: Page) => (await page.waitForRequest(deeds)).postDataJSON()

const refuseNext = (page: Page, message: string) =>
  page.route(deeds, (route) => route.fulfill({ json: { code: 1, message } }), { times: 1 })

test("shows a post's new like and comment, and its author's new follower, on all pages", async () => {
  const { page, shown, foot, comments, press, back, expectToast, field } = await openCommunity(
    'findPackage/pages/find/find',
  )
  const inFeed = shown.getByRole('article').filter({ hasText: title }).first()
  await inFeed.getByRole('button', { name: title }).click()
  await shown.getByRole('heading', { name: title }).waitFor()
  const article = shown.getByRole('article').first()
  await expect(article).toContainText('3人关注了 ta')

  const follow = nextDeed(page)
  await press('关注')
  await expectToast('关注成功')
  expect(await follow).toMatchObject({
    method: 'community.setUserFollow',
    follow_user_id: clerk,
    action_type: '1',
  })
  await expect(article).toContainText('4人关注了 ta')

  await refuseNext(page, '操作太频繁')
  await thumbOf(foot).click()
  await expectToast('操作太频繁')
  await expect(thumbOf(foot)).toHaveAttribute('aria-pressed', 'false')
  await thumbOf(foot).click()
  await expectToast('点赞成功')

  await field('评论').fill('   ')
  await press('发 送')
  await expectToast('请输入评论内容')
  await field('评论').fill(' 蘸料怎么定价？')
  await refuseNext(page, '内容含有敏感词')
  await press('发 送')
  await expectToast('内容含有敏感词')
  await expect(field('评论')).toHaveValue(' 蘸料怎么定价？')
  const comment = nextDeed(page)
  await press('发 送')
  await expectToast('发送成功')
  expect(JSON.parse((await comment).comment)).toEqual({ dynamic_id: post, comment: ' 蘸料怎么定价？' })
  await expect(field('评论')).toHaveValue('')
  await expect(comments).toHaveCount(5)
  await expect(comments.first()).toContainText(/沈国强.*蘸料怎么定价？.*刚刚/)
  await thumbOf(comments.first()).click()
  await expect(thumbOf(comments.first())).toHaveText('1')

  await shown.getByRole('button', { name: '陈思思' }).click()
  const onHisPage = shown.getByRole('article').filter({ hasText: '前年备了 120 斤' })
  await expect(onHisPage).toContainText('4人关注了 ta')
  await expect(onHisPage.locator('.said > span')).toHaveText('5')
  await expect(thumbOf(onHisPage)).toHaveText('1')
  await Promise.all([nextDeed(page), thumbOf(onHisPage).click()])
  await expect(thumbOf(onHisPage)).toHaveText('0')
  const end = nextDeed(page)
  await expect(thumbOf(onHisPage)).toHaveAttribute('aria-pressed', 'false')
  await press('已关注')
  await expectToast('取消关注成功')
  expect(await end).toMatchObject({ method: 'community.setUserFollow', action_type: '0' })
  await expect(onHisPage).toContainText('3人关注了 ta')

  await back()
  await shown.getByRole('button', { name: '关注', exact: true }).waitFor()
  await expect(thumbOf(foot)).toHaveAttribute('aria-pressed', 'false')
  await thumbOf(foot).click()
  await expectToast('点赞成功')
  await back()
  await expect(thumbOf(inFeed)).toHaveText('1')
  await expect(thumbOf(inFeed)).toHaveAttribute('aria-pressed', 'true')
})

test("opens a post's links in a new tab, also the links of drawings", async () => {
  const { page, shown } = await openCommunity('findPackage/pages/find/find')
  const address = `${inject('app')}/sandbox/customer`
  await page.route(reading('getCommunityDynamicDetail'), async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = await response.json()
    const content = `<a href="${address}">公告</a><svg><a xlink:href="${address}"><text y="20">图中文字</text></a></svg>`
    await route.fulfill({ response, json: { ...reply, data: { ...data, content } } })
  })
  await shown.getByRole('button', { name: title }).first().click()
  for (const link of ['公告', '图中文字']) {
    const opened = page.context().waitForEvent('page')
    await shown.getByText(link).click()
    await (await opened).waitForURL(address)
  }
  await shown.getByText('公告').waitFor()
})

test("doesn't send a comment twice if the response gets lost", async () => {
  const { page, comments, press, expectToast, answer, field } = await openCommunity(detail)
  await expect(comments).toHaveCount(4)
  let count = 0
  page.on('request', (request) => request.method() === 'POST' && count++)
  await field('评论').fill('谢谢分享！')
  // The response gets lost, and then the check whether the comment was stored.
  await page.route(
    deeds,
    async (route) => {
      await route.fetch()
      await page.route(reading('getCommunityDynamicCommentList'), (check) => check.abort(), { times: 1 })
      await route.abort()
    },
    { times: 1 },
  )
  await press('发 送')
  await answer('没有收到答复，可能已经办好了')
  await expect(field('评论')).toHaveValue('谢谢分享！')
  await press('发 送')
  await expectToast('发送成功')
  await expect(comments).toHaveCount(5)
  expect(count).toBe(1)
})

test('lets the user write the next comment while a comment is being sent', async () => {
  const { page, comments, press, expectToast, field } = await openCommunity(detail)
  await expect(comments).toHaveCount(4)
  let release = () => {}
  const hold = () => new Promise<void>((done) => (release = done))
  let held = hold()
  await page.route(deeds, async (route) => {
    await held
    await route.continue()
  })
  const refusal = { json: { code: 1, message: '操作太频繁' } }
  await page.route(deeds, (route) => held.then(() => route.fulfill(refusal)), { times: 1 })
  await field('评论').fill('谢谢！')
  await press('发 送')
  await field('评论').fill('再问一句')
  release()
  await expect(field('评论')).toHaveValue('谢谢！ 再问一句')

  held = hold()
  await field('评论').fill('谢谢分享！')
  await press('发 送')
  await expect(field('评论')).toHaveValue('')
  await field('评论').fill('再问一句')
  release()
  await expectToast('发送成功')
  await expect(field('评论')).toHaveValue('再问一句')
  await press('发 送')
  await expect(comments).toHaveText([/再问一句/, /谢谢分享！/, /./, /./, /./, /./])
})

test("keeps the user's new like of a post if an older response arrives late", async () => {
  const { page, shown, foot, back } = await openCommunity(detail)
  await shown.getByRole('button', { name: /陈思思/ }).click()
  await shown.getByRole('heading', { name: '个人主页' }).waitFor()
  let release = () => {}
  const held = new Promise<void>((done) => (release = done))
  const answered = page.waitForResponse(reading('getCommunityDynamicDetail'))
  await page.route(reading('getCommunityDynamicDetail'), async (route) => {
    const response = await route.fetch()
    await held
    await route.fulfill({ response })
  })
  await back()
  await thumbOf(foot).click()
  await page.getByText('点赞成功').waitFor()
  release()
  await (await answered).finished()
  await page.evaluate(() => new Promise(requestAnimationFrame))
  await expect(thumbOf(foot)).toHaveAttribute('aria-pressed', 'true')
})

test("returns to the author's page instead of opening it again when the user reads several posts", async () => {
  const { page, shown, press, back, field, answer } = await openCommunity(detail)
  const title = shown.getByRole('heading', { name: '个人主页' })
  const openAuthor = async () => {
    const author = shown.getByRole('button', { name: /陈思思/ })
    await author.first().click()
    await title.waitFor()
  }
  const openAnother = () => shown.getByRole('article').nth(1).locator('.text').click()
  await openAuthor()
  await openAnother()
  await openAuthor()
  await openAnother()
  await field('评论').fill('还没写完')
  await page.locator('.scrim').click({ position: { x: 9, y: 9 } })
  await openAuthor()
  await back()
  await expect(field('评论')).toHaveValue('还没写完')
  await back()
  await answer('还没有保存')
  await title.waitFor()
  await back()
  await expect(page).toHaveURL(new RegExp(`dynamic_id=${post}`))
  await press('首页')
})
