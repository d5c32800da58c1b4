/*
 * Checks what is shown for a withdrawal: the amount left after the fee, the sentence that states
 * the fee, and the status text for the applicant or a reviewer.
 */
import { expect, test } from 'vitest'
import { creditedAmount, withdrawFeeRateAndAmountText, withdrawRequestState } from './withdrawals'

test.each([
  [{ value: 100, fee: 0.7 }, 99.3],
  [{ value: '1234567.89', fee: '0' }, 1234567.89],
  // Without a known fee, the result would be too high, so no amount is returned.
  [{ value: 100, fee: null }, undefined],
])('calculates for the withdrawal %j the amount after the fee: %s', (request, credited) =>
  expect(creditedAmount(request as Parameters<typeof creditedAmount>[0])).toBe(credited),
)

// The fee is a rate, so 0.07 reads as 7%, and the charge fits the sum minus finalResult: 100 - 93
// = 7. Plain subtraction of 0.2 from 0.3 would show 0.09999999999999998.
test.each([
  ['100', { finalResult: 93, fee: 0.07 }, '7%的提现手续费,\n本次提现收取共7元'],
  ['0.3', { finalResult: '0.2', fee: '0.333' }, '33.3%的提现手续费,\n本次提现收取共0.1元'],
  ['100', { finalResult: 100, fee: 0 }, '0%的提现手续费,\n本次提现收取共0元'],
])('describes the fee for a withdrawal of %s yuan: %j', (sum, fee, text) =>
  expect(withdrawFeeRateAndAmountText(sum, fee)).toBe(`个人用户提现将收取${text}`),
)

test("returns no text if the withdrawal fee isn't known yet", () =>
  expect(withdrawFeeRateAndAmountText('100', {})).toBe(''))

// Among these cases, only status 0 reads differently for reviewers, and 9 gets the same text as 2.
test.each([
  ['0', '审核中', '待审核'],
  [1, '已通过', '已通过'],
  [2, '提现失败', '提现失败'],
  [9, '提现失败', '提现失败'],
])('shows a withdrawal request with status %s as "%s", and to reviewers as "%s"', (status, own, office) => {
  expect(withdrawRequestState({ status }).text).toBe(own)
  expect(withdrawRequestState({ status }, { forReviewer: true }).text).toBe(office)
})
