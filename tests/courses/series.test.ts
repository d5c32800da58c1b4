/*
 * Checks the page that manages the lessons of a series: adding lessons of different kinds,
 * attaching documents and deleting. openSeries opens the page for one sample series of three
 * lessons, and the row counts in the tests start from that number. Files are supplied through the
 * browser's file chooser, and the requests caught by sent are compared with the input. Two further
 * tests cover a lost response and two users who change the same lesson.
 */
import { readFileSync } from 'node:fs'
import type { Locator } from 'playwright-core'
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import {
  choosePictures,
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

/** Id of the first sample series, which has three lessons. */
const series = Array.from({ length: 14 }, sampleIdGenerator('lesson')).at(-1)!

async function openSeries() {
  // The series name contains an ampersand and spaces, so it has to be encoded. Otherwise the query
  // would end the name at the ampersand. The heading is compared with the full name later.
  const manage = 'microClass/pages/courseManage/onlineCourse/seriesCourse/manageCourse'
  const page = await openApp(
    `${inject('app')}/#/${manage}?id=${series}&name=${encodeURIComponent('画 & 话')}`,
    {
      stored: await loginStorageOf('principal'),
      expected: lostAnswerError,
      isOpenedByApp: true,
    },
  )
  const actions = userActions(page)
  return {
    ...actions,
    row: (name: string) => actions.rows.filter({ hasText: name }),
    kind: (name: string) => actions.shown.getByRole('radio', { name }).click(),
  }
}

/**
 * A video of four seconds. The test also uploads it as an audio file. This works because phones detect the type of a file from
 * its content, not from its name.
 */
const film = readFileSync(new URL('../../sandbox/pictures/lesson.webm', import.meta.url))

/**
 * By default the file consists of the characters that PDF files begin with, which is enough for a
 * document. The MIME type stays empty, so the page can't rely on it.
 */
async function chooseFile(button: Locator, name: string, buffer = Buffer.from('%PDF')) {
  const [chooser] = await Promise.all([button.page().waitForEvent('filechooser'), button.click()])
  await chooser.setFiles({ name, mimeType: '', buffer })
}

/**
 * Matches the address of an uploaded file with the given extension and without white space. The
 * backslashes are doubled because the pattern is built from a string.
 */
const stored = (kind: string) => expect.stringMatching(RegExp(`^http\\S+\\.${kind}$`))

test('adds a video, an article and a document to a series of lessons', async () => {
  const { page, shown, rows, row, press, fill, kind, tapBesideSheet, expectToast, sent, answer } =
    await openSeries()
  await expect(shown.getByRole('heading', { name: '画 & 话' })).toBeVisible()
  await expect(rows).toHaveCount(3)

  await press('添加课程')
  await press('确认提交')
  await expectToast('请输入课程名称')
  await fill({ 课程名称: '认识工具与材料', 试看设置: '2' })
  await press('确认提交')
  await expectToast('请上传视频文件')
  await chooseFile(shown.getByRole('button', { name: '上传视频' }), '晕染.mp4', film)
  await expect(shown.getByText('已上传')).toBeVisible()

  // The input is kept after an accidental tap beside the sheet and after a refused request.
  await tapBesideSheet()
  // Cancelling means staying on the form. The name is refilled next, but the uploaded video and
  // the trial time are not, and both must still be in the request.
  await answer('还没有保存', '取消')
  await fill({ 课程名称: '认识工具与材料' })
  await press('确认提交')
  // A lesson with this name already exists in the sample series, so the request is refused and the
  // sheet stays open for another name.
  await expectToast('该系列中已有同名课程')
  await fill({ 课程名称: '晕染' })
  const video = sent('education.lesson_editChildLesson')
  await press('确认提交')
  const common = { master_lesson_id: series, status: 1, sort_val: 1 }
  // The sheet never asks for the duration. The four seconds come from the film itself, and unused
  // kinds of content are sent as empty texts.
  expect(await video).toEqual({
    ...common,
    name: '晕染',
    exh_type: 3,
    video_url: stored('mp4'),
    audio_url: '',
    zhibo_url: '',
    info: '',
    free_time: '2',
    lesson_time: '00:00:04',
  })
  await expect(row('晕染')).toContainText('试看2min00:00:04')

  // The form for the next lesson is empty again.
  await press('添加课程')
  await fill({ 课程名称: '备课笔记' })
  await kind('图文')
  await press('确认提交')
  await expectToast('请添加课程图文信息')
  await shown.getByRole('button', { name: '请设置图文详情页' }).click()
  await shown.getByRole('textbox', { name: '添加图文信息' }).click()
  // Bold is switched on before typing, so the text that follows ends up inside the b element.
  await press('文字加粗')
  await page.keyboard.type('纸先浸湿')
  await choosePictures(shown.getByRole('button', { name: '添加图片' }), '调色盘')
  await expect(shown.getByRole('img', { name: '图片' })).toBeVisible()
  await tapBesideSheet()
  await expect(shown.getByRole('button', { name: '已设置，查看' })).toBeVisible()
  const text = sent('education.lesson_editChildLesson')
  await press('确认提交')
  // Nothing of the video may be left over: its address is empty, the trial time is 0 again instead
  // of '2', and the duration is back to zero.
  expect(await text).toEqual({
    ...common,
    name: '备课笔记',
    exh_type: 1,
    video_url: '',
    audio_url: '',
    zhibo_url: '',
    info: expect.stringMatching(/^<p><b>纸先浸湿<\/b>.*<img src="http\S+\.svg" alt="图片">.*<\/p>$/),
    free_time: 0,
    lesson_time: '00:00:00',
  })
  // Three sample lessons plus the video and the article.
  await expect(rows).toHaveCount(5)

  await row('晕染').getByRole('button', { name: '补充课件' }).click()
  await press('确认提交')
  await expectToast('请上传课件资源')
  const add = shown.getByRole('button', { name: '选择文件' })
  await chooseFile(add, '讲义.pages')
  await expectToast('仅支持PDF，word，zip格式的文件进行上传')
  // The extension is accepted in capitals too, which is why the address is compared without regard
  // to case.
  await chooseFile(add, '讲义.PDF')
  await expect(shown.getByText(/^http\S+\.pdf$/i)).toBeVisible()
  const courseware = sent('education.lesson_editChildLesson')
  await press('确认提交')
  // Attaching a document sends the whole lesson again, so every field of the first request must be
  // repeated unchanged beside the id and the new address.
  expect(await courseware).toEqual({
    ...(await video),
    id: expect.stringMatching(/^\d{19}$/),
    resource_url: expect.stringMatching(/^http\S+\.pdf$/i),
  })
  await expectToast('操作成功')

  await row('备课笔记').getByRole('button', { name: '删除' }).click()
  // The question puts the name and the text on separate lines, so any white space between them is
  // accepted.
  await answer(/“备课笔记”\s+确认删除该课程/, '删除')
  await expect(row('备课笔记')).toHaveCount(0)
  await expect(rows).toHaveCount(4)
})

test('adds a lesson to a series only once if the response is lost', async () => {
  const { page, rows, row, press, fill, kind, expectToast } = await openSeries()
  await press('添加课程')
  await fill({ 课程名称: '听一听' })
  await kind('音频')
  await press('确认提交')
  await expectToast('请上传音频文件')
  await chooseFile(page.getByRole('button', { name: '上传音频' }), '听.mp3', film)
  await expect(page.getByText('已上传').filter({ visible: true })).toBeVisible()
  // The back end adds the lesson, but the page doesn't hear of it. After this single tap the
  // lesson must appear once, giving 3 + 1 = 4 rows.
  await loseNextAnswer(page, /php.router/)
  await press('确认提交')
  await expect(row('听一听')).toContainText('00:00:04')
  await expect(rows).toHaveCount(4)
})

test("keeps a colleague's changes to a lesson when a document is added", async () => {
  const phones = [await openSeries(), await openSeries()] as const
  const [owner, colleague] = phones
  // Both lists have to be loaded before the owner renames the lesson, so that the colleague works
  // from the old state.
  for (const { rows } of phones) await expect(rows).toHaveCount(3)
  await owner.row('常见问题').getByRole('button', { name: '编辑课程' }).click()
  await owner.fill({ 课程名称: '答疑' })
  await owner.press('确认提交')
  await owner.expectToast('操作成功')

  // The row is still found by its old name, which shows that the colleague's list has not been
  // refreshed.
  await colleague.row('常见问题').getByRole('button', { name: '补充课件' }).click()
  await chooseFile(colleague.shown.getByRole('button', { name: '选择文件' }), '讲义.pdf')
  await expect(colleague.shown.getByText(/^http\S+\.pdf$/)).toBeVisible()
  await colleague.press('确认提交')
  // Saving the document must not bring the old name back.
  await expect(colleague.row('答疑')).toBeVisible()
})
