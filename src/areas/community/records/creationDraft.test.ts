/*
 * Checks the draft of a teacher's post: its validation, its conversion from a stored post and to
 * the request, and the HTML for the text editor. Most cases change single fields of `written`, a
 * complete draft, and `sent` makes the resulting request comparable.
 */
import { expect, test } from 'vitest'
import {
  toCreationDraft,
  toCreationPayload,
  toEditorHtml,
  validateCreation,
  newCreation,
} from './creationDraft'

const written = {
  ...newCreation(),
  kind: 'image' as const,
  title: '水彩入门课',
  content: '<p>先铺底色</p>',
  imgs: ['/cover.png'],
  creator: '31',
}

// "水彩入门" has 4 characters, one fewer than required, and a title of spaces has none after trimming.
// Rows with several problems prove which one is reported first.
test.each([
  ['no problem', {}, undefined],
  ['title too short', { title: '水彩入门' }, '请输入至少5个字的标题'],
  ['blank title', { title: '      ' }, '请输入至少5个字的标题'],
  ['missing video, cover and title', { kind: 'video' as const, imgs: [], title: '' }, '请上传视频'],
  ['missing cover and title', { imgs: [], title: '' }, '请上传封面'],
  ['missing text and teacher', { content: '', creator: '' }, '请编辑内容'],
  ['missing teacher', { creator: '' }, '请选择创作者'],
])("reports the first problem of a teacher's post: %s", (_, change, reason) => {
  // `validateCreation` sets valid fields to false and lists the fields in display order, so the
  // first truthy value is the error that the user sees first.
  const reasons = Object.values(validateCreation({ ...written, ...change }, true))
  expect(reasons.find(Boolean)).toBe(reason)
})

test("doesn't require a teacher to be selected if users publish posts for themselves", () =>
  expect(validateCreation({ ...written, creator: '' }, false).creator).toBe(false))

const author = { nickName: '宋雨薇', avatar: '/face.png' }
/**
 * Parses `dynamic`, so that the comparison doesn't depend on the order of keys in the JSON text.
 * `Partial` makes the draft optional too, hence the `!`, so each call must pass one.
 */
const sent = (...[draft, user = author, id]: Partial<Parameters<typeof toCreationPayload>>) => {
  const { dynamic, ...beside } = toCreationPayload(draft!, user, id)
  return { ...beside, dynamic: JSON.parse(dynamic) as unknown }
}

test.each([
  ['text and cover', {}, undefined, {}],
  ['video', { video: '/film.mp4' }, undefined, { video: ['/film.mp4'] }],
  ['topics', { topics: ['3', '5'] }, undefined, { topic_ids: '3,5' }],
  ['stored post', {}, '8', { dynamic_id: '8' }],
])("converts a teacher's post to the fields of the request: %s", (_, change, id, fields) => {
  const signature = { user_name: '宋雨薇', headimg_url: '/face.png' }
  expect(sent({ ...written, ...change }, author, id)).toEqual({
    ...signature,
    dynamic: {
      title: '水彩入门课',
      content: '<p>先铺底色</p>',
      imgs: ['/cover.png'],
      topic_ids: '',
      ...signature,
      ...fields,
    },
  })
})

test('keeps the topics, the video and all pictures when a published post is saved again', () => {
  const post = {
    dynamic_id: '8',
    title: '旧作',
    content: '两行\n文字',
    imgs: ['/a.png', '/b.png'],
    video: ['/film.mp4'],
    topics: [{ topic_id: '3', topic_name: '陈列' }],
  }
  // The user is `{}` here. `JSON.stringify` drops the undefined `user_name`, whereas a missing
  // avatar becomes "", so only `headimg_url` is expected.
  expect(sent(toCreationDraft(post), {}, '8').dynamic).toEqual({
    title: '旧作',
    content: '两行\n文字',
    imgs: ['/a.png', '/b.png'],
    video: ['/film.mp4'],
    topic_ids: '3',
    headimg_url: '',
    dynamic_id: '8',
  })
  // Null lists must give the same draft as missing ones, apart from `kind`, which is "image" for
  // stored posts.
  expect(toCreationDraft({ dynamic_id: '9', imgs: null, video: null, topics: null })).toEqual({
    ...newCreation(),
    kind: 'image',
  })
})

// An empty line becomes `<p><br></p>`. "&" has to be escaped before "<", otherwise "&lt;" would
// turn into "&amp;lt;".
test.each([
  ['', ''],
  ['<p>有<b>格式</b></p>', '<p>有<b>格式</b></p>'],
  ['第一行\n\n1 < 2 & 3', '<p>第一行</p><p><br></p><p>1 &lt; 2 &amp; 3</p>'],
])('converts %j to HTML for the text editor', (text, html) => expect(toEditorHtml(text)).toBe(html))
