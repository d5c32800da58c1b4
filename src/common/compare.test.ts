import { expect, test } from 'vitest'
import { isEquivalent } from './compare'

test.each<[string, sent: unknown, stored: unknown, isSame: boolean]>([
  ['trims a text', ' 苹果 ', '苹果', true],
  ['writes a number as text', 10, '10.00', true],
  ['rewrites HTML', '<p>5&nbsp;斤 & 盒<br></p>', '<p class="a">5 斤 &amp; 盒<br/></p>\n', true],
  ['signs the addresses of files', '<img src="/1.png">', '<img alt="" src="/1.png?sign=2&amp;t=3">', true],
  ['has other words', '<p>五斤</p>', '<p>六斤</p>', false],
  ['has another picture', '<img src="/1.png">', '<img src="/2.png">', false],
  ['has another link', '<a href="/a">详情</a>', '<a href="/b">详情</a>', false],
  ['has another long id', '1234567890123456781', '1234567890123456782', false],
])('compares the sent content with a back end that %s', (_, sent, stored, isSame) => {
  expect(isEquivalent({ content: sent }, { content: stored, at: 'now' })).toBe(isSame)
})
