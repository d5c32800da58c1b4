import { expect, test } from 'vitest'
import * as amounts from './amounts'

const { accAdd, accDiv, accMul, accSub, moneyFormat } = amounts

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
])('calculates amounts without rounding errors: %j equals %j', (amount, expected) =>
  expect(amount).toBe(expected),
)

test.each([
  [1234.567, '1,234.57'],
  ['-4,321.5', '-4,321.50'],
  [-0.5, '-0.50'],
  [1.005, '1.01'],
  [999.995, '1,000.00'],
  [1e6, '1,000,000.00'],
  ['', '0.00'],
  ['abc', '0.00'],
])('formats the amount %j as %s', (amount, text) => expect(moneyFormat(amount)).toBe(text))

const barcode = '6901234567892'
test.each([
  ['isUnsignedNumberOrEmpty', ['15', 3, '1.5', '12.34', ' 7.00 ', '0', '', null, ' ', '12.345']],
  ['isMoneyOrEmpty', ['15', 3, '1.5', '12.34', ' 7.00 ', '0', '', null, ' ']],
  ['isMoney', ['15', 3, '1.5', '12.34', ' 7.00 ', '0']],
  ['isPositiveMoney', ['15', 3, '1.5', '12.34', ' 7.00 ']],
  ['isWholeNumber', ['15', 3, ' 7.00 ', '0', barcode]],
  ['isPositiveWholeNumber', ['15', 3, ' 7.00 ', barcode]],
] as const)('%s rejects numbers with a sign, comma or exponent, and barcodes as amounts', (rule, taken) => {
  const odd = ['-1', -1, '1e3', '0x10', '1,000', 'Infinity', NaN, '1.5.2', '.', '3.', '二', '￥5']
  const all = ['15', 3, '1.5', '12.34', ' 7.00 ', '0', '', null, ' ', '12.345', barcode, ...odd]
  expect(all.filter((one) => amounts[rule](one))).toEqual(taken)
})

test.each([
  ['1280', '128', '分佣基数1280元远高于价格128元'],
  [30, 0, '分佣基数30元远高于价格0元'],
  ['256', 128, false],
  ['', '0.00', false],
  [undefined, 5, false],
  ['30', '', false],
])(
  'warns if the amount for calculating a commission is far above the price (%j, %j): %s',
  (base, price, doubt) => expect(amounts.commissionDoubt(base, price)).toBe(doubt),
)

test('allows any amount if the limit is missing', () => {
  expect([null, undefined, ''].every((limit) => amounts.isAtMost('98.85', limit))).toBe(true)
  expect(['98.85', 100].every((limit) => amounts.isAtMost('98.85', limit))).toBe(true)
  expect(amounts.isAtMost('100', '20')).toBe(false)
})
