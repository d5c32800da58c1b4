import { expect, test } from 'vitest'
import { hasIdentityNumberFormat, hasValidIdentityChecksum, isWaybillNumber, splitIntoWords } from './texts'

test.each([
  ['最低消费金额：', ['最低', '消费', '金额：']],
  ['营业执照（副本）:', ['营业', '执照', '（副本）:']],
  ['移动端账号角色', ['移动端', '账号', '角色']],
  ['Maximum purchases:', ['Maximum ', 'purchases:']],
])('splits "%s" into words', (text, words) => expect(splitIntoWords(text)).toEqual(words))

test.each([
  ['320501198001010011', true, true],
  ['32050119800101002x', true, true],
  ['320501198001010012', true, false],
  ['320501198013010011', false, false],
  ['32050119800101001', false, false],
])('checks the identity number %s: valid format %s, valid check digit %s', (text, hasForm, isRight) =>
  expect([hasIdentityNumberFormat(text), hasValidIdentityChecksum(text)]).toEqual([hasForm, isRight]),
)

test.each([
  ['SF1406123456789', true],
  ['舒服406123456789', false],
  ['【顺丰速运】取件码12-3-4567', false],
  ['【自提】张师傅', true],
  ['自提码123456', true],
  ['张师傅13812450407下午送', true],
  ['SF1406123456789、SF1406123456790', true],
])('accepts "%s" as a waybill number: %s', (text, isRight) => expect(isWaybillNumber(text)).toBe(isRight))
