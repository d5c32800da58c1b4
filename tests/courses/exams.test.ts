/*
 * Drives the exam pages of the app in a browser, from the exam list through the questions to the
 * result. `openExams` opens the list and returns actions plus a record of the submission requests,
 * which the tests use to check how often an attempt was submitted. Routes simulate refused,
 * aborted and lost requests, and an installed clock lets the time run out without waiting. A route
 * or listener must be in place before the step that causes the request.
 */
import type { Page, Route } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  userActions,
  hideDateHeaders,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
  scrollToLast,
} from '../browser'
import { decideInOffice } from '../decideInOffice'

setUpTestBrowser()

const push = /exam_pushAnswer/
const submit = /exam_submitExamSn/

/** Opens the exam list as a teacher. */
async function openExams(username = 'coach') {
  const page = await openApp(
    `${inject('app')}/#/microClass/pages/examination/examinationQuestions/examinationQuestions`,
    { stored: await loginStorageOf(username), expected: lostAnswerError },
  )
  const actions = userActions(page)
  const { shown, rows, press, answer } = actions
  const submitted: string[] = []
  // Counts a submission when it's sent, not when it succeeds, so an aborted request and its
  // repetition give two entries.
  page.on('request', (request) => submit.test(request.url()) && submitted.push(request.url()))
  return {
    ...actions,
    submitted,
    // Returns when a question is visible. To continue an attempt in progress, pass the other
    // button, “重新考试”. Both ways lead through the same confirmation.
    async start(name: string, button = '开始考试') {
      await rows.filter({ hasText: name }).getByRole('button', { name: button }).click()
      await answer('请注意是否已经准备充分的时间', '确认开始')
      await shown.getByText('题目：').waitFor()
    },
    choose: (text: string) => shown.getByText(text).click(),
    next: () => press('确认，进入下一题'),
    waitForQuestion: (text: string) => shown.getByText(text).waitFor(),
    result: shown.getByText('本次考试获得'),
    option: (text: string) => shown.getByRole('radio', { name: text }),
  }
}

/** Simulates that the user switches to another app and back. */
const visitOtherApp = (page: Page) =>
  page.evaluate(() => {
    for (const state of ['hidden', 'visible']) {
      // The own property hides the browser's getter. It must be configurable, because the second
      // pass and later calls define it again with another value, which would otherwise throw an
      // error.
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }
  })

test('takes an exam with all types of questions', async () => {
  const {
    page,
    start,
    choose,
    next,
    waitForQuestion,
    expectToast,
    press,
    shown,
    result,
    submitted,
    rows,
    back,
  } = await openExams()
  await start('少儿美术')
  // A first switch has no consequence here. It makes the camera step below a stricter check,
  // because that one would already be the second switch if it counted.
  await visitOtherApp(page)
  await next()
  await expectToast('请选择您的答案')
  await choose('红、黄、蓝')
  await page.route(push, (route) => route.fulfill({ json: { code: -1, msg: '系统繁忙' } }), { times: 1 })
  await next()
  await expectToast('系统繁忙')
  await expect(shown.getByRole('radio', { checked: true })).toContainText('红、黄、蓝')
  await next()

  await waitForQuestion('第一次上课前')
  await choose('足够的画材')
  await choose('本节课的教案')
  // The answer is saved, but the response is lost. The app must not send the answer again.
  await loseNextAnswer(page, push)
  await next()

  await waitForQuestion('弄到了同伴的衣服上')
  await shown.getByRole('textbox').fill('先安抚学员')
  // Unlike the lost response above, this request never reaches the server, so the app has to stay
  // on the question and the user has to press again.
  await page.route(push, (route) => route.abort(), { times: 1 })
  await next()
  await expectToast('答案没有提交成功')
  await next()

  await waitForQuestion('请画一幅示范作品')
  // The route handler replaces this function with the one that releases its request. Until then, a
  // call has no effect.
  let upload = () => {}
  await page.route(/file\/upload/, async (route) => {
    await new Promise<void>((done) => (upload = done))
    await route.continue()
  })
  await choosePictures(shown.getByRole('button', { name: '选择图片' }), 'drawing')
  await shown.getByText('上传中').waitFor()
  await next()
  await expectToast('图片正在上传，请稍候')
  upload()
  await expect(shown.getByText('上传中')).toHaveCount(0)
  // A later upload would otherwise be held as well and wait for a release that never comes.
  await page.unroute(/file\/upload/)
  await next()

  await waitForQuestion('介绍你的课程')
  await shown.getByRole('button', { name: '按住说话' }).hover()
  await page.mouse.down()
  await page.getByText('剩余：59s').waitFor()
  await page.mouse.up()
  await shown.getByRole('button', { name: '删除' }).waitFor()
  await expect(shown.getByRole('status')).toHaveCount(0)
  await next()

  await waitForQuestion('试讲视频')
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    shown.getByRole('button', { name: '选择图片' }).click(),
  ])
  // Simulates the use of the camera, which hides the app but must not cause a warning.
  await visitOtherApp(page)
  await chooser.setFiles('sandbox/pictures/lesson.webm')
  await shown.getByRole('button', { name: '播放视频' }).waitFor()
  await expect(shown.getByRole('status')).toHaveCount(0)
  await press('提交')

  await result.waitFor()
  expect(submitted).toHaveLength(1)
  await shown.getByRole('button', { name: '第2题错误' }).click()
  // The array checks number and order too. The page shows the options in its own order, not in the
  // order of the clicks above.
  await expect(shown.getByRole('checkbox', { checked: true })).toHaveText([/本节课的教案/, /足够的画材/])
  await press('下一题')
  await waitForQuestion('先安抚学员')
  await press('下一题')
  await shown.getByRole('button', { name: '图片 1' }).waitFor()
  await press('下一题')
  await shown.getByRole('button', { name: '播放' }).waitFor()
  await press('下一题')
  await shown.getByRole('button', { name: '播放视频' }).waitFor()
  await press('返回结果展示')
  await press('错题解析')
  await waitForQuestion('1/ 1 题')
  await press('返回结果展示')
  await back()
  const art = rows.filter({ hasText: '少儿美术' })
  await art.getByRole('button', { name: '开始考试' }).waitFor()
  // Before the office decides, the score is 17. Afterwards it's 83, so 66 points depend on the
  // decision, and the reload fetches the new score.
  await expect(art).toContainText('本次：17 分')
  await decideInOffice(page, '通过')
  await page.reload()
  await expect(art).toContainText('本次：83 分')
})

test('submits a resumed exam attempt when the time is up', async () => {
  const { page, start, choose, next, waitForQuestion, shown, result, submitted, press } = await openExams()
  await page.clock.install()
  // The user can't start another attempt, but can continue the attempt in progress.
  await start('美容护理', '重新考试')
  await waitForQuestion('1/ 3 题')
  await choose('倾听并记录原因')
  await next()
  await waitForQuestion('最常见的三个投诉')
  await shown.getByRole('textbox').fill('等待太久')
  await page.reload()
  // One of three questions was answered before the reload, so two remain and the counter starts at
  // 1 again. The text that wasn't sent yet must survive the reload.
  await waitForQuestion('1/ 2 题')
  await expect(shown.getByRole('textbox')).toHaveValue('等待太久')

  // The time runs out while the phone is asleep, and the first submission fails because there is no connection.
  await page.route(submit, (route) => route.abort(), { times: 1 })
  await page.clock.fastForward('02:00:00')
  await shown.getByText('还没有交卷成功').waitFor()
  await press('提交')
  await result.waitFor()
  expect(submitted).toHaveLength(2)
})

test("gives an exam attempt its full time even if the phone's clock is wrong", async () => {
  // Five hours are more than these exams last, so a deadline compared with the uncorrected clock
  // would already have passed.
  const inFiveHours = { time: Date.now() + 5 * 3_600_000 }
  const one = await openExams()
  const left = ({ shown }: typeof one) => shown.getByRole('timer')
  await one.page.clock.install(inFiveHours)
  await one.start('美容护理', '重新考试')
  await expect(left(one)).toHaveText(/^01:4/)

  // The app usually corrects the phone's clock with the date headers of responses. If these headers are missing, the start of an
  // exam attempt must correct the clock.
  const other = await openExams()
  await hideDateHeaders(other.page)
  await other.page.clock.install(inFiveHours)
  // Starts the app again with the wrong clock and without date headers, because the first load
  // could still read the headers.
  await other.page.reload()
  await other.start('快问快答')
  await expect(left(other)).toHaveText(/^00:00:[45]/)
  await other.page.goBack()
  await other.answer('退出将会视为交卷', '确认提交')
  await other.result.waitFor()
  await other.back()
  await other.start('美容护理', '重新考试')
  await expect(left(other)).toHaveText(/^01:4/)
})

test('continues an exam if a question was already answered on another phone', async () => {
  const { page, start, choose, next, waitForQuestion, expectToast, shown, result } = await openExams()
  await page.clock.install()
  await start('快问快答')
  await choose('预约表')
  const byAnotherPhone = async (route: Route) => {
    // Sends the answer to the server twice. The app gets just the second response, in which the
    // server reports that the question was answered before.
    await route.fetch()
    await route.continue()
  }
  await page.route(push, byAnotherPhone, { times: 1 })
  await next()
  await expectToast('本题已经作答')

  await waitForQuestion('备用金')
  await choose('当班店员')
  await page.route(push, (route) => route.abort(), { times: 1 })
  await next()
  await expectToast('答案没有提交成功')
  // The user doesn't send the aborted answer again. Question 2 can count as correct only if the
  // app delivers the answer when the time is up.
  await page.clock.fastForward('01:00')
  await result.waitFor()
  await shown.getByRole('button', { name: '第2题正确' }).waitFor()
})

test('submits an exam when the user leaves the app for the second time', async () => {
  const { page, start, answer, shown, result, submitted, back, rows, expectToast } = await openExams()
  await page.context().grantPermissions(['microphone'])
  await start('快问快答')
  await visitOtherApp(page)
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await visitOtherApp(page)
  await answer('还剩余 0 次切换机会')
  await result.waitFor()
  expect(submitted).toHaveLength(1)
  await shown.getByText('没有作答的题目').waitFor()
  await back()

  // The attempt is started, but the response is lost. The app must continue this attempt instead of starting another one.
  await loseNextAnswer(page, /exam_createExamSn/)
  await start('书法入门')
  await shown.getByRole('button', { name: '返回' }).click()
  await answer('退出将会视为交卷', '再考虑下')
  await page.goBack()
  await answer('退出将会视为交卷')
  await result.waitFor()
  // The count includes the submission of the first exam, so each of the two attempts was submitted
  // once.
  expect(submitted).toHaveLength(2)
  await back()
  await rows.filter({ hasText: '瑜伽馆' }).getByRole('button', { name: '开始考试' }).click()
  await expectToast('考试次数已用完')
  await rows.filter({ hasText: '少儿美术' }).getByText('及格分数').click()
  await scrollToLast(rows.filter({ hasText: '已交卷' }))
  await expect(rows).toHaveCount(13)
})
