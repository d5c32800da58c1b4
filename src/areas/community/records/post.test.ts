/*
 * Checks the helpers that interpret loosely typed records of posts, topics and categories, where
 * ids and numbers may be text, null or missing.
 */
import { expect, test } from 'vitest'
import { isHtml, isExistingPost, toDistinctCategoryTabs, topicViewsText } from './post'

// 14,999 views are 1.4999 ten thousands and round to 1, while 12.5 rounds up to 13. Text that
// isn't a number counts as 0.
test.each([
  [null, '0'],
  ['很多', '0'],
  [9_999, '9999'],
  ['10000', '1万'],
  [14_999, '1万'],
  [25_300, '3万'],
  [125_000, '13万'],
])('shows a topic with %s views as %s', (browse_total, text) => {
  expect(topicViewsText({ browse_total })).toBe(text)
})

test('shows each post category as one tab and skips categories without an id', () => {
  const named = (...ids: unknown[]) => ids.map((id) => ({ id: id as string, category_name: `类${id}` }))
  // "7" and 7 are the same id, and the first occurrence keeps its place.
  expect(toDistinctCategoryTabs(named('7', 3, '', 7, null, '0', '3')).map(({ label }) => label)).toEqual([
    '类7',
    '类3',
  ])
  expect(toDistinctCategoryTabs(null)).toEqual([])
})

test('treats an empty record as a deleted post, and a record with only a picture as an existing post', () => {
  // An id alone doesn't make a post exist.
  const posts = [{ imgs: ['a.png'] }, { title: '短' }, {}, [], null, { dynamic_id: '1', imgs: null }]
  expect(posts.map((post) => isExistingPost(post as never))).toEqual([true, true, false, false, false, false])
})

// "<b" without a closing tag and "</" before a space are plain text.
test.each([
  ['<p>先找光</p>', true],
  ['第一行<br>第二行', true],
  ['看图 <img src="a.jpg">', true],
  ['库存<b 且 进价>10 的先补', false],
  ['5 < 6 > 4\n</ 没有了', false],
])('detects whether the text %s is HTML: %s', (text, hasFormats) => {
  expect(isHtml(text)).toBe(hasFormats)
})
