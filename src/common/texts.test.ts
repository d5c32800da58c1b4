import { expect, test } from 'vitest'
import { wordsOf } from './texts'

test.each([
  ['最低消费金额：', ['最低', '消费', '金额：']],
  ['营业执照（副本）:', ['营业', '执照', '（副本）:']],
  ['移动端账号角色', ['移动端', '账号', '角色']],
  ['Maximum purchases:', ['Maximum ', 'purchases:']],
])('"%s" breaks between its words', (text, words) => expect(wordsOf(text)).toEqual(words))
