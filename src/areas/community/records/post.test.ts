import { expect, test } from 'vitest'
import { isHtml, isExistingPost, toDistinctCategoryTabs, topicViewsText } from './post'

test.each([
  [null, '0'],
  ['很多', '0'],
  [9_999, '9999'],
  ['10000', '1万'],
  [14_999, '1万'],
  [25_300, '3万'],
  [125_000, '13万'],
])('a topic viewed %s times shows %s', (browse_total, text) => {
  expect(topicViewsText({ browse_total })).toBe(text)
})

test('categories give each tab once, in their order, and none without an id', () => {
  const named = (...ids: unknown[]) => ids.map((id) => ({ id: id as string, category_name: `类${id}` }))
  expect(toDistinctCategoryTabs(named('7', 3, '', 7, null, '0', '3')).map(({ label }) => label)).toEqual([
    '类7',
    '类3',
  ])
  expect(toDistinctCategoryTabs(null)).toEqual([])
})

test('a post of pictures alone is one, an empty record is none', () => {
  const posts = [{ imgs: ['a.png'] }, { title: '短' }, {}, [], null, { dynamic_id: '1', imgs: null }]
  expect(posts.map((post) => isExistingPost(post as never))).toEqual([true, true, false, false, false, false])
})

test.each([
  ['<p>先找光</p>', true],
  ['第一行<br>第二行', true],
  ['看图 <img src="a.jpg">', true],
  ['库存<b 且 进价>10 的先补', false],
  ['5 < 6 > 4\n</ 没有了', false],
])('%s has formats: %s', (text, hasFormats) => {
  expect(isHtml(text)).toBe(hasFormats)
})
