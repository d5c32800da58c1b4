/*
 * Follows teachers' posts from the form to the list of published posts, through refusals, lost
 * answers, reloads and edits by two people. `openPage` opens a page with a user's stored login and
 * adds helpers for the form, and `read` unpacks a captured request so that the nested post can be
 * compared. Several tests end on `myCreate`, where the number of cards with a title tells whether
 * a post was stored once, twice or not at all. This requires titles that no other post in the list
 * contains.
 */
import { readFileSync } from 'node:fs'
import type { Locator } from 'playwright-core'
import { inject, test } from 'vitest'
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

const publishing = 'community.publishCommunityDynamic'
const addressOf = (name: 'publish' | 'myCreate') => `${inject('app')}/#/microClass/pages/themeCreate/${name}`

async function openPage(name: 'publish' | 'myCreate', user = 'coach') {
  const page = await openApp(addressOf(name), {
    stored: await loginStorageOf(user),
    expected: lostAnswerError,
  })
  const actions = userActions(page)
  const { shown, press } = actions
  const hint = '添加正文，分享你的笔记'
  return {
    ...actions,
    /** Button in the dialog that asks whether the new post has pictures or a video. */
    kind: (name: string) => page.getByRole('dialog', { name: '发布帖子' }).getByRole('button', { name }),
    text: shown.getByRole('button', { name: hint }),
    // The button with the hint opens a separate text box with the same label, so the two are told
    // apart by their roles. The text is typed key by key, and the box must be closed before the
    // rest of the form can be used.
    async write(text: string) {
      await press(hint)
      const area = page.getByRole('textbox', { name: hint })
      await area.click()
      await area.pressSequentially(text)
      await press('关闭')
    },
    topic: (name: string) => shown.getByRole('checkbox', { name: `#${name}`, exact: true }),
    card: (title: string) => shown.getByRole('button', { name: title }),
  }
}

/**
 * Accepts only text, since a number can't hold 19 digits exactly.
 */
const someId = expect.stringMatching(/^\d{19}$/)
const someFile = (kind: string) => expect.stringMatching(RegExp(`^http\\S+\\.${kind}$`))

/** Parses the post, which is sent as JSON text. */
const read = ({ dynamic, ...fields }: Record<string, string>) => ({
  ...fields,
  dynamic: JSON.parse(dynamic!) as unknown,
})

test("keeps a teacher's post in the form if the back end refuses it, even after a reload", async () => {
  const actions = await openPage('publish')
  const { page, shown, press, fill, field, expectToast, sent, kind, write, text, topic, card } = actions
  await choosePictures(kind('图文'), '封面')
  await fill({ 标题: '静物写生' })
  await expect(shown.getByRole('status')).toHaveCount(0)
  // 静物写生 has four characters, one fewer than the minimum. The title entered next has six.
  await press('发布')
  await expectToast('请输入至少5个字的标题')
  await fill({ 标题: '静物写生三步' })
  await write('先找光，再铺暗部')
  await topic('我的小店一角').click()

  const refusal = { code: 1, message: '内容包含敏感词', data: null }
  // Refuses just the next call, whichever it is, so the form must not contact the back end between
  // this line and the press.
  await page.route('**/php/router/rest', (route) => route.fulfill({ json: refusal }), { times: 1 })
  await press('发布')
  await expectToast('内容包含敏感词')
  await page.reload()
  // After the reload nothing is left in memory, so title, text and topic must come from what the
  // app stored on the device.
  await expect(field('标题')).toHaveValue('静物写生三步')
  await expect(text).toContainText('先找光，再铺暗部')
  await expect(topic('我的小店一角')).toBeChecked()

  const posts: string[] = []
  // Counts the requests that publish something. `sent` yields a single request and couldn't reveal
  // a second one caused by the double click.
  page.on('request', (one) => one.postData()?.includes(publishing) && posts.push(one.url()))
  const saving = sent(publishing)
  await shown.getByRole('button', { name: '发布', exact: true }).dblclick()
  // The author's name and picture occur twice in the request, once beside the post and once inside
  // it.
  const signature = { user_name: '艾尔肯·买买提', headimg_url: someFile('svg') }
  expect(read(await saving)).toEqual({
    ...signature,
    user_id: someId,
    dynamic: {
      ...signature,
      title: '静物写生三步',
      content: '<p>先找光，再铺暗部</p>',
      imgs: [someFile('svg')],
      topic_ids: someId,
    },
  })
  await expect(field('标题')).toHaveCount(0)
  expect(posts).toHaveLength(1)
  await page.goto(addressOf('myCreate'))
  await expect(card('静物写生三步')).toHaveCount(1)
})

async function chooseFilm(button: Locator) {
  const page = button.page()
  // The click and the wait for its file chooser start together, because the chooser could open
  // before a later wait begins.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button.click()])
  // Choosing the film makes the page open another file chooser for the cover. The wait for it must
  // begin before the film is set, and the caller receives this second chooser.
  const next = page.waitForEvent('filechooser')
  await chooser.setFiles({
    name: '示范.webm',
    mimeType: 'video/webm',
    buffer: readFileSync(new URL('../../sandbox/pictures/lesson.webm', import.meta.url)),
  })
  return next
}

test("publishes a teacher's video only once if the response gets lost", async () => {
  const actions = await openPage('publish', 'admin')
  const { page, shown, press, fill, expectToast, sent, pick, kind, write, card } = actions
  const cover = await chooseFilm(kind('视频'))
  const buffer = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg"/>')
  await cover.setFiles({ name: '封面.svg', mimeType: 'image/svg+xml', buffer })
  await fill({ 标题: '晕染的两种方法' })
  await write('跟着视频做')
  // Publishing starts only after the film has been accepted and no status is shown any longer. The
  // message about the missing creator is then the only obstacle.
  await expect(shown.getByRole('button', { name: '更换视频' })).toBeVisible()
  await expect(shown.getByRole('status')).toHaveCount(0)
  await press('发布')
  await expectToast('请选择创作者')
  await press('选创作者 选择创作者')
  await pick('宋雨薇')

  await loseNextAnswer(page, '**/php/router/rest')
  const saving = sent(publishing)
  await press('发布')
  expect(read(await saving)).toMatchObject({
    user_id: someId,
    user_name: '吴美玲',
    dynamic: { imgs: [someFile('svg')], video: [someFile('webm')], topic_ids: '' },
  })
  await expectToast('发布成功')
  // The list is narrowed to the chosen creator first. One card with the title shows that the lost
  // answer didn't lead to a second post.
  await page.goto(addressOf('myCreate'))
  await press('创作者 选择创作者')
  await pick('宋雨薇')
  await expect(card('晕染的两种方法')).toHaveCount(1)
})

/** Publishes the post and interrupts the connection as soon as the request has arrived. */
async function loseAllAnswers({
  page,
  press,
  answer,
}: Pick<ReturnType<typeof userActions>, 'page' | 'press' | 'answer'>) {
  // The first publishing request still reaches the back end, and then its answer is dropped. From
  // then on every call is aborted, so the page can't ask whether the post has arrived and has to
  // tell the user that there was no answer. The flag changes after the request was forwarded,
  // since the condition before it would otherwise skip the forwarding.
  let isCut = false
  await page.route('**/php/**', async (route) => {
    const isMeant = route.request().postData()?.includes(publishing) ?? false
    if (isMeant && !isCut) await route.fetch()
    isCut ||= isMeant
    await (isCut ? route.abort() : route.continue())
  })
  await press('发布')
  await answer('没有收到答复')
  // Restores the connection for whatever the test does next.
  await page.unrouteAll()
}

test("doesn't publish a post twice if the response gets lost and the user then changes the text", async () => {
  const { shown, press, fill, expectToast, sent, kind, write, card, page, ...actions } =
    await openPage('publish')
  await choosePictures(kind('图文'), '封面')
  await fill({ 标题: '断线时写的' })
  await write('还没有写完')
  await expect(shown.getByRole('button', { name: '更换封面' })).toBeEnabled()
  await loseAllAnswers({ press, page, ...actions })

  await fill({ 标题: '断线以后写完的' })
  const saving = sent(publishing)
  await press('发布')
  // The post already exists under the old title. The new request must name it through
  // `dynamic_id`, which turns the second attempt into a change of that post.
  expect(read(await saving).dynamic).toMatchObject({ title: '断线以后写完的', dynamic_id: someId })
  await expectToast('发布成功')
  await page.goto(addressOf('myCreate'))
  await expect(card('断线以后写完的')).toHaveCount(1)
  // A leftover card with the old title would mean that the second attempt created another post.
  await expect(card('断线时写的')).toHaveCount(0)
})

test('publishes the next post as a new one, even if the response for the previous post got lost', async () => {
  const actions = await openPage('publish')
  const { page, shown, press, fill, expectToast, kind, write, card } = actions
  for (const title of ['已经发出去的', '接着写的一篇']) {
    await choosePictures(kind('图文'), '封面')
    await fill({ 标题: title })
    await write('写完了')
    await expect(shown.getByRole('button', { name: '更换封面' })).toBeEnabled()
    // The first round publishes with a lost answer and reloads, whereupon the app discovers that
    // the post did arrive and clears the way for the next one. The second round only fills in the
    // form and leaves the loop, so that the post is published over a working connection.
    if (title === '接着写的一篇') break
    await loseAllAnswers(actions)
    await page.reload()
    await expectToast('上次填写的内容已提交成功')
  }
  await press('发布')
  await expectToast('发布成功')
  await page.goto(addressOf('myCreate'))
  await expect(card('接着写的一篇')).toHaveCount(1)
  // Both posts must exist. If the second had reused the id of the first, it would have replaced
  // it.
  await expect(card('已经发出去的')).toHaveCount(1)
})

test("keeps the video, the topics and a colleague's changes when a teacher edits a published post", async () => {
  const title = '睡前十分钟的肩颈放松'
  const teacher = await openPage('myCreate')
  await teacher.card(title).first().click()
  await teacher.topic('年末盘点').click()
  const first = teacher.sent(publishing)
  await teacher.press('发布')
  // `before` is the state that both people start from. It already contains the topic that was just
  // added and serves as the basis for the comparisons below.
  const { dynamic: before } = read(await first)
  expect(before).toMatchObject({ title, video: [someFile('webm')], topic_ids: someId, dynamic_id: someId })

  await teacher.card(title).first().click()
  await expect(teacher.topic('年末盘点')).toBeChecked()
  // The teacher now has an unsaved title in the form, and the colleague changes the text of the
  // same post in the meantime.
  await teacher.fill({ 标题: '睡前肩颈放松' })
  const colleague = await openPage('myCreate', 'admin')
  await colleague.press('创作者 选择创作者')
  await colleague.pick('艾尔肯')
  // Until the teacher's posts have loaded, the list still shows the posts of all teachers, so look for the teacher's name.
  await colleague.rows.filter({ hasText: '艾尔肯' }).getByRole('button', { name: title }).first().click()
  await colleague.write('动作要慢。')
  const forHim = colleague.sent(publishing)
  await colleague.press('发布')
  const { user_name, headimg_url } = before as Record<string, string>
  // The colleague publishes on behalf of the teacher, so name and picture must remain the
  // teacher's in both places of the request.
  expect(read(await forHim)).toMatchObject({ user_name, headimg_url, dynamic: { user_name, headimg_url } })
  await colleague.expectToast('发布成功')

  // Reloading has the same effect as a phone that has closed the app in the meantime.
  await teacher.page.reload()
  await expect(teacher.field('标题')).toHaveValue('睡前肩颈放松')
  const second = teacher.sent(publishing)
  await teacher.press('发布')
  // The title comes from the teacher and the text from the colleague. All other fields, among them
  // the video, the topics and the id, must equal `before`, because `toEqual` compares the whole
  // post.
  expect(read(await second).dynamic).toEqual({
    ...(before as object),
    title: '睡前肩颈放松',
    content: expect.stringContaining('动作要慢。'),
  })
  await teacher.expectToast('发布成功')
  await teacher.page.goto(addressOf('myCreate'))
  await expect(teacher.card('睡前肩颈放松')).toHaveCount(1)
})

test('keeps the new cover of a published post until it is uploaded, even if the user discards a new post', async () => {
  const { page, shown, press, card, back, answer, kind } = await openPage('myCreate')
  const post = card('睡前十分钟的肩颈放松').first()
  await post.click()
  // The handler neither answers nor forwards the request, so the upload hangs. `times: 1` lets the
  // later retry through.
  await page.route(/file\/upload/, () => {}, { times: 1 })
  await choosePictures(shown.getByRole('button', { name: '更换封面' }), '新封面')
  await shown.getByRole('status').waitFor()
  await back()
  await answer('确定退出发布吗？', '继续编辑')

  // Has the same effect as a phone that closes the app during the upload.
  await page.goto('about:blank')
  await page.goto(addressOf('publish'))
  // Starts and discards a new post while the changed cover of the other post is still waiting.
  // Clearing the new form must not remove that cover.
  await choosePictures(kind('图文'), '封面')
  await back()
  await page.goto(addressOf('myCreate'))
  await post.click()
  // The wait for the response starts together with the press, so a quick upload isn't missed.
  // Afterwards neither a status nor another retry button may remain.
  await Promise.all([page.waitForResponse(/file\/upload/), press('重试')])
  await expect(shown.getByRole('status')).toHaveCount(0)
  await expect(shown.getByRole('button', { name: '重试' })).toHaveCount(0)
})

test('asks before discarding an unfinished post, and then starts with an empty form', async () => {
  const { page, shown, fill, field, back, answer, kind } = await openPage('myCreate')
  const begin = async () => {
    await page.evaluate((address) => void (location.href = address), addressOf('publish'))
    await choosePictures(kind('图文'), '封面')
    await expect(shown.getByRole('button', { name: '更换封面' })).toBeVisible()
  }
  await begin()
  // A form with nothing but a picture closes without a question. Once a title is entered, leaving
  // must be confirmed.
  await back()
  await expect(field('标题')).toHaveCount(0)

  await begin()
  await fill({ 标题: '还没有写完的' })
  // The browser's own back step has to raise the same question as `back`, and choosing to continue
  // must leave the title untouched.
  await page.goBack()
  await answer('确定退出发布吗？', '继续编辑')
  await expect(field('标题')).toHaveValue('还没有写完的')
  await back()
  await answer('确定退出发布吗？', '退出')
  await expect(field('标题')).toHaveCount(0)

  await begin()
  // The discarded title must not return from storage when the form is opened again.
  await expect(field('标题')).toHaveValue('')
})
