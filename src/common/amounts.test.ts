import { expect, test } from 'vitest'
import { accAdd, accDiv, accMul, accSub, isAmount, isCount, isPayable, moneyFormat } from './amounts'

test.each([
  [accAdd(0.1, 0.2), 0.3],
  [accAdd('12.50', '0.5'), 13],
  [accAdd('', 2), 2],
  [accAdd('abc', 1.5), 1.5],
  [accSub(100, 0.7), 99.3],
  [accMul('3元', 1.1), 3.3],
  [accMul(0.07, 100), 7],
  [accDiv(0.3, 0.1), 3],
  [accDiv('', 0), 0],
])('%j is %j', (amount, expected) => expect(amount).toBe(expected))

test.each([
  [1234.567, '1,234.57'],
  ['-4,321.5', '-4,321.50'],
  [-0.5, '-0.50'],
  [1.005, '1.01'],
  [999.995, '1,000.00'],
  [1e6, '1,000,000.00'],
  ['', '0.00'],
  ['abc', '0.00'],
])('%j reads %s', (amount, text) => expect(moneyFormat(amount)).toBe(text))

test('what is typed is an amount of money, a number of things or neither', () => {
  const typed = ['15', 3, '1.5', '12.34', '0', '', '12.345', '-1', '1.5.2', '二']
  expect(typed.filter((one) => isPayable(one))).toEqual(['15', 3, '1.5', '12.34', '0', ''])
  expect(typed.filter((one) => isAmount(one))).toEqual(['15', 3, '1.5', '12.34'])
  expect(typed.filter((one) => isCount(one))).toEqual(['15', 3])
})
