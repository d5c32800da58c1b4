/*
 * Checks what `checkDecision` concludes when the response to a decision is lost: `true` for saved,
 * `false` for not saved, or a text with the present status if the data can't settle it.
 */
import { expect, test } from 'vitest'
import { checkDecision } from './afterSales'

/**
 * The amount is a text, so matching it with 18 requires a numeric comparison.
 */
const refund = { agree: true, refundAmount: '18.00' }

test.each([
  ['no decision', '1', { afterSalesStatus: 1 }, refund, false],
  ['no status', 21, {}, refund, false],
  ['a refund of the same amount', 1, { afterSalesStatus: 11, refundAmount: 18 }, refund, true],
  ["a colleague's smaller refund", 1, { afterSalesStatus: 11, refundAmount: 1 }, refund, false],
  [
    'a refund without an amount',
    1,
    { afterSalesStatus: 10, refundAmount: null },
    refund,
    '该售后单现在是“退款中”',
  ],
  ["a colleague's refusal", 1, { afterSalesStatus: 12 }, refund, false],
  ['a refusal', 21, { afterSalesStatus: 212 }, { agree: false }, '该售后单现在是“(收到货后)拒绝退款”'],
  ["a colleague's refund instead of a refusal", 21, { afterSalesStatus: 211 }, { agree: false }, false],
  ['an accepted return', 2, { afterSalesStatus: '20' }, { agree: true }, '该售后单现在是“待退货”'],
])('finds %s after a lost response', (_, before, now, sent, result) =>
  expect(checkDecision(before, now, sent)).toBe(result),
)
