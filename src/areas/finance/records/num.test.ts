/*
 * Checks the formatting helpers and the code names, including which lookups accept a code as text.
 */
import { expect, test } from 'vitest'
import { num } from './num'

test('formats amounts, percentages and card numbers', () => {
  expect(num.accAdd(0.1, 0.2)).toBe(0.3)
  expect(num.accSub('100', 0.7)).toBe(99.3)
  // Surplus decimals are cut, so 1.239 gives '1.23', and an empty text gives the number 0.
  expect([num.fixedNumTwo(1.239), num.fixedNumTwo(''), num.fixedNumTwo('12')]).toEqual(['1.23', 0, '12.00'])
  expect([num.splitNum(12, 1), num.splitNum(12.5, 1), num.splitNum('', 0)]).toEqual(['00', '5', '0'])
  expect([num.percentage(1, 3), num.percentage(29, 100), num.getPercent(1, 3)]).toEqual([
    '33%',
    '29%',
    '33.33',
  ])
  // Three characters keep only the first, because the visible tail starts at index 3.
  const masked = { ab: 'ab', abc: 'a**', abcd: 'a**d', abcde: 'ab*de', abcdefghi: 'abc***ghi' }
  expect(Object.keys(masked).map(num.replaceStar)).toEqual(Object.values(masked))
  expect(num.replaceStar('6222020200012345')).toBe('622**********345')
})

test('returns the names of commission, reward and refund codes, and a default for unknown codes', () => {
  expect([num.getOrderStatusName('11'), num.getOrderStatusName(5)]).toEqual(['已提现', '其他'])
  // The points lookup uses a Map, whose number keys don't match the text '7'.
  expect([num.rewardType(7), num.rewardType('7')]).toEqual(['签到', '预留类型'])
  expect([num.orderStatusText(212), num.orderStatusText(5)]).toEqual(['已驳回', ''])
})
