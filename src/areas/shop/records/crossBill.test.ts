import { expect, test } from 'vitest'
import { unsettledAmountsWith, cardUseStatusText } from './crossBill'

test.each([
  [0, '未出账'],
  [2, '已结清'],
  [3, '预留状态'],
  ['1', '预留状态'],
  [null, '预留状态'],
])('the status %o of a card use reads %s', (status, text) =>
  expect(cardUseStatusText({ id: '1', status })).toBe(text),
)

const bill = { tShopName: '明前茶舍', receiveAmount: '88.5', copeAmount: null, status: '0' }

test.each([
  ['as its bill has it', [bill], '88.5', 0],
  ['nothing once they have settled it', [{ ...bill, status: '1' }], 0, 0],
  ['nobody knows what without a bill', [{ ...bill, tShopName: '石湖饺子馆' }], null, null],
  ['nobody knows what when two shops bear its name', [bill, bill], null, null],
])('a joint shop owes and is owed %s', (_, bills, receivable, payable) =>
  expect(unsettledAmountsWith('明前茶舍', bills)).toMatchObject({
    待收款金额: receivable,
    待付款金额: payable,
  }),
)
