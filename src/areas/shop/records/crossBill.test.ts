/*
 * Checks the text for a card payment's status and the unsettled amounts taken from the bills
 * between two shops.
 */
import { expect, test } from 'vitest'
import { unsettledAmountsWith, cardUseStatusText } from './crossBill'

// The text "1" gets the fallback, because the lookup doesn't convert it to a number.
test.each([
  [0, '未出账'],
  [2, '已结清'],
  [3, '预留状态'],
  ['1', '预留状态'],
  [null, '预留状态'],
])('shows the status %o of a card payment in another shop as %s', (status, text) =>
  expect(cardUseStatusText({ id: '1', status })).toBe(text),
)

const bill = { tShopName: '明前茶舍', receiveAmount: '88.5', copeAmount: null, status: '0' }

// 0 means that nothing is due, null that the amount can't be known. The unsettled bill's
// `copeAmount` of null counts as 0.
test.each([
  ['unsettled bill', [bill], '88.5', 0],
  ['settled bill', [{ ...bill, status: '1' }], 0, 0],
  ['no bill', [{ ...bill, tShopName: '石湖饺子馆' }], null, null],
  ['two shops with the same name', [bill, bill], null, null],
])('calculates the unsettled amounts between two shops: %s', (_, bills, receivable, payable) =>
  expect(unsettledAmountsWith('明前茶舍', bills)).toMatchObject({
    待收款金额: receivable,
    待付款金额: payable,
  }),
)
