/*
 * Checks the customer line of a billing record, including missing names and phone numbers, and the
 * two conditions for cancelling it.
 */
import { expect, test } from 'vitest'
import { canCancelBilling, billingCustomerText } from './billing'

test.each([
  [{ nickName: '小梅', realName: '欧阳晓梅', userPhone: '13812345678' }, '小梅(欧阳晓梅)：13812345678'],
  [{ nickName: '散客', realName: '', userPhone: null }, '散客：'],
])('describes the customer of a billing record: %o', (record, text) =>
  expect(billingCustomerText({ orderId: '1', ...record })).toBe(text),
)

// The flag alone isn't enough: status '5' blocks cancelling, also when the code arrives as text.
test.each([
  [{ allowCancel: true, status: 3 }, true],
  [{ allowCancel: true, status: '5' }, false],
  [{ allowCancel: false, status: 3 }, false],
  [{ allowCancel: null, status: null }, false],
])('checks whether a billing record with %o can be cancelled', (record, can) =>
  expect(canCancelBilling(record)).toBe(can),
)
