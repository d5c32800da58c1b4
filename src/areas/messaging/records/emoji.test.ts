import { expect, test } from 'vitest'
import { splitAtEmojis } from './emoji'

const [smile, rose] = [
  { text: '[微笑]', glyph: '🙂' },
  { text: '[玫瑰]', glyph: '🌹' },
]

test.each([
  ['', []],
  ['好的', [{ text: '好的' }]],
  ['[微笑][玫瑰]', [smile, rose]],
  ['好的[微笑]谢谢', [{ text: '好的' }, smile, { text: '谢谢' }]],
  ['[[微笑]]', [{ text: '[' }, smile, { text: ']' }]],
  // `constructor` is a property of every JavaScript object, but must not be taken for an emoji code.
  ['constructor', [{ text: 'constructor' }]],
  ['[规格] 5kg [微笑', [{ text: '[规格] 5kg [微笑' }]],
])('splits a text at its emoji codes: %s', (text, pieces) => {
  expect(splitAtEmojis(text)).toEqual(pieces)
})
