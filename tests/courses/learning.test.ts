/*
 * Plays video and audio courses as a learner and checks the trial limit, enrolment, comments and
 * favourites. `openCourse` opens a course page and installs `watchSound`, which makes the app's
 * audio player reachable. `sound` and `seekSound` then read and move that player, so they work
 * only after the app has played audio. Video is checked directly on its element. The tests jump
 * close to or past a limit instead of waiting for playback to get there, and `refuseOnce` makes
 * one request fail before the same step is repeated.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

/** Generates the ids of the sample courses: thirteen single courses, then four series. */
const nextId = sampleIdGenerator('lesson')
const courses = Array.from({ length: 17 }, nextId)
const [painting, meditation, calligraphy] = courses
const series = courses[13]

const script = '**/php/router/service?method=education.'

async function openCourse(kind: 'signalClassDetails' | 'seriesCourseDetail', id = '') {
  const address = `${inject('app')}/#/microClass/pages/${kind}/${kind}?id=${id}`
  const page = await openApp(address, { stored: await loginStorageOf('principal') })
  // The hook lives in the loaded document, so it must be installed after the app has opened, and a
  // reload removes it.
  await watchSound(page)
  const actions = userActions(page)
  const video = actions.shown.locator('video')
  return {
    ...actions,
    video,
    seek: (second: number) =>
      video.evaluate((one: HTMLVideoElement, to) => void (one.currentTime = to), second),
    // The server never sees the refused request, so its data stays unchanged and the repeated step
    // can succeed.
    refuseOnce: (method: string, msg: string) =>
      page.route(script + method, (route) => route.fulfill({ json: { code: -1, msg } }), { times: 1 }),
    lesson: (name: string) =>
      actions.shown.getByRole('listitem').filter({ hasText: name }).getByRole('button'),
  }
}

type Heard = Window & { player?: HTMLMediaElement }

/**
 * Stores the app's audio player when it starts to play. The player isn't an element of the page, so the test can't find it there.
 */
const watchSound = (page: Page) =>
  page.evaluate(() => {
    const { play } = HTMLAudioElement.prototype
    // `play` is inherited from the general media prototype. The override on the audio prototype
    // affects audio only, so a playing video never replaces `player`. It must be a `function`,
    // because `this` is the player on which the app calls it.
    HTMLAudioElement.prototype.play = function (this: HTMLMediaElement) {
      ;(window as Heard).player = this
      return play.call(this)
    }
  })
const sound = (page: Page) =>
  page.evaluate(() => {
    const { paused, currentTime } = (window as Heard).player!
    return { paused, currentTime }
  })
const seekSound = (page: Page, second: number) =>
  page.evaluate((to) => void ((window as Heard).player!.currentTime = to), second)

test('plays a free course up to the trial limit, and beyond it after the learner has enrolled', async () => {
  const { page, shown, video, seek, press, expectToast, answer, field, refuseOnce } = await openCourse(
    'signalClassDetails',
    painting,
  )
  await press('播放')
  await expect(video).toHaveJSProperty('paused', false)
  // Tries a position just past the limit of 60 seconds and one far beyond it. Both must end at
  // exactly 60, paused.
  for (const beyond of [60.5, 140]) {
    await seek(beyond)
    await expectToast('试看结束，请报名课程')
    await expect(video).toHaveJSProperty('currentTime', 60)
    await expect(video).toHaveJSProperty('paused', true)
  }

  await refuseOnce('order_order', '名额已满')
  await press('立即报名')
  await answer('确认报名该课程学习?')
  await expectToast('名额已满')
  const order = page.waitForRequest(`${script}order_order`)
  await press('立即报名')
  await answer('确认报名该课程学习?')
  await expectToast('报名成功')
  // The lesson list is a JSON string inside the JSON body, so it's parsed separately. The learner
  // is both buyer and student.
  const { buyer_id, student_id, lesson_list, action } = (await order).postDataJSON()
  expect([buyer_id, JSON.parse(lesson_list), action]).toEqual([
    student_id,
    [{ lesson_id: painting, quantity: 1 }],
    1,
  ])

  await expect(shown).toContainText('当前进度：00:00:00')
  await press('播放')
  // 100 seconds is past the former limit of 60. Playback must go on from there instead of being
  // set back.
  await seek(100)
  await expect.poll(() => video.evaluate((one: HTMLVideoElement) => one.currentTime)).toBeGreaterThan(100)
  await video.dblclick({ position: { x: 300, y: 30 } })
  await expect(video).toHaveJSProperty('paused', true)

  await press('发布')
  await expectToast('请输入评价内容')
  await shown.locator('.comment').nth(1).getByRole('button', { name: '回复' }).click()
  await expect(field('评论')).toHaveAttribute('placeholder', '回复 赵一鸣：')
  await field('评论').fill('白色蜡笔在哪里买？')
  await refuseOnce('discuss_userDiscussLesson', '内容含有敏感词')
  await press('发布')
  await expectToast('内容含有敏感词')
  await page.locator('.scrim').click({ position: { x: 9, y: 300 } })
  await expect(field('评论')).toHaveValue('白色蜡笔在哪里买？')
  await press('发布')
  await expectToast('评论成功')
  await expect(field('评论')).toHaveValue('')
  await expect(field('评论')).toHaveAttribute('placeholder', '添加评论')
  await shown.locator('.comment').nth(1).getByRole('button', { name: '共3条回复' }).click()
  await expect(shown.locator('.comment').nth(1)).toContainText('：白色蜡笔在哪里买？')

  const star = shown.getByRole('button', { name: '收藏' })
  await refuseOnce('lesson_favorite', '收藏已满')
  await star.click()
  await expectToast('收藏已满')
  await expect(star).toHaveAttribute('aria-pressed', 'false')
  const stored = page.waitForResponse(`${script}lesson_favorite`)
  await star.click()
  await expectToast('收藏成功')
  // The reload below could cancel a request that's still running, and the course might not be
  // stored as a favourite.
  await stored
  // The user taps again before the stored value has loaded.
  await page.route(`${script}lesson_isFavorite`, () => undefined, { times: 1 })
  await page.reload()
  // The course is already a favourite, but the star can't know it, since the request for the state
  // never gets an answer. The tap must therefore add the favourite again and not remove it.
  await star.click()
  await expectToast('收藏成功')
  await expect(star).toHaveAttribute('aria-pressed', 'true')
})

test('pauses the audio of a course and stops it at the end of the trial', async () => {
  const { page, shown, press, expectToast } = await openCourse('signalClassDetails', meditation)
  await press('播放')
  await seekSound(page, 30)
  await expect(shown.locator('time').first()).toHaveText('00:00:31')
  await press('暂停')
  await press('播放')
  await expect.poll(async () => (await sound(page)).currentTime).toBeGreaterThan(31)
  // Pauses the audio like an incoming call or a headset button.
  await page.evaluate(() => (window as Heard).player!.pause())
  // The app must notice a pause that it didn't cause, or its button would still offer to pause.
  await press('播放')
  await seekSound(page, 61)
  await expectToast('试听结束，请购买课程')
  await expect(shown.locator('time').first()).toHaveText('00:01:00')
  expect(await sound(page)).toMatchObject({ paused: true })

  await press('立即报名')
  await page.getByRole('alertdialog').getByRole('button', { name: '报名' }).click()
  await expectToast('报名成功')
  await press('播放')
  await expect.poll(async () => (await sound(page)).currentTime).toBeGreaterThan(60)
  // In a single audio course, opening the details pauses the audio, unlike in the series below.
  await press('详情')
  await expect.poll(() => sound(page)).toMatchObject({ paused: true })
})

test("refuses to enrol the user in a course that isn't free", async () => {
  const { page, press, expectToast } = await openCourse('signalClassDetails', calligraphy)
  const orders: string[] = []
  page.on('request', (one) => one.url().includes('order_order') && orders.push(one.url()))
  await press('立即报名')
  await expectToast('B端只支持0元课程购买，请设置金额为0元')
  // The empty list shows that the app refuses by itself, without sending an order to the server.
  expect(orders).toEqual([])
})

test('plays only the selected lesson of a series and shows the comments on this lesson', async () => {
  const { page, shown, video, lesson, press, tab, expectToast, answer, field, back } = await openCourse(
    'seriesCourseDetail',
    series,
  )
  await lesson('常见问题与纠正').click()
  await expectToast('请先购买课程')

  let release = () => {}
  const held = new Promise<void>((done) => (release = done))
  await page.route('**/course.webm', async (route) => {
    await held
    await route.continue()
  })
  await lesson('认识工具与材料').click()
  await expect(video).toHaveCount(1)
  await lesson('跟练：第一组动作').click()
  await expect(video).toHaveCount(0)
  // The video file arrives after the user has moved on to an audio lesson. It must not bring the
  // video back or keep the audio from playing.
  release()
  await expect.poll(async () => (await sound(page)).currentTime).toBeGreaterThan(0)
  await expect(shown.getByRole('heading').nth(1)).toHaveText('跟练：第一组动作')

  await press('立即报名')
  await answer('确认报名该课程学习?')
  await expectToast('报名成功')
  await expect(shown.getByRole('tab')).toHaveText(['评论', '习题', '课件'])
  // After enrolment the page shows a video again, but neither the video nor the earlier audio may
  // be playing.
  await expect(video).toHaveJSProperty('paused', true)
  expect(await sound(page)).toMatchObject({ paused: true })
  await expect(shown.locator('.comment')).toHaveCount(3)

  await press('目录')
  await page.getByRole('dialog', { name: '目录' }).getByRole('button', { name: '播放' }).nth(1).click()
  // The lesson shown before had three comments and this one has none, so the list belongs to the
  // lesson and not to the whole series.
  await expect(shown.locator('.comment')).toHaveCount(0)
  const comment = page.waitForRequest(`${script}discuss_userDiscussLesson`)
  await field('评论').fill('这一组动作每天做几次？')
  await press('发布')
  await expectToast('评论成功')
  const { user_id, child_lesson_id, parent_id, user_name, user_image } = (await comment).postDataJSON()
  // The lesson id ties the comment to the selected lesson. The empty parent id below marks it as a
  // new comment and not a reply.
  expect([user_id, child_lesson_id, user_image].every(Boolean)).toBe(true)
  expect([parent_id, user_name]).toEqual(['', expect.any(String)])
  await tab('习题')
  await tab('评论')
  await expect(shown.locator('.comment')).toHaveCount(1)

  // The audio continues while the user reads about the teacher, but stops when the page is closed.
  await press('详情')
  await expect.poll(() => sound(page)).toMatchObject({ paused: false })
  await back()
  await press('首页')
  await expect.poll(() => sound(page)).toMatchObject({ paused: true })
})
