import { expect, test } from 'vitest'
import { emojis } from './emoji'
import { encodeEmojis } from './encodeEmojis'

test.each([
  ['好的🙂', '好的[微笑]'],
  ['👍👍', '[强][强]'],
  // Emojis in another skin colour have no code, so they stay unchanged.
  ['👍🏽', '👍🏽'],
  ['第一行\n[微笑]', '第一行\n[微笑]'],
])('replaces emojis with codes before sending: %s becomes %s', (typed, sent) =>
  expect(encodeEmojis(typed)).toBe(sent),
)

test('encodes each emoji with its own code', () => {
  for (const [code, glyph] of Object.entries(emojis)) expect(encodeEmojis(glyph)).toBe(code)
})
