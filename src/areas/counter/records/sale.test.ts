/*
 * Tests the pure functions for a sale with tables of cases. `saleAt` builds a minimal sale in a
 * given stage, and each case overrides just the fields that its function reads.
 */
import { expect, test } from 'vitest'
import { saleAmountToPay, isSameOrder, hasUserLeftSale, isPaymentPending, nextSaleStage } from './sale'
import type { Bill, SaleEvent, Sale, SaleStage } from './sale'

const saleAt = (stage: SaleStage, fields: Partial<Sale> = {}): Sale => ({
  key: '',
  tab: 'cash',
  time: 0,
  stage,
  ...fields,
})

// Each row lists the events, the final stage and whether the payment is still pending. In the
// refused retry, `ask` and `refuse` are both ignored in `unsure`, because the first request may
// still succeed.
test.each<[string, SaleEvent[], SaleStage, boolean]>([
  ['a cash payment', ['ask', 'pay'], 'paid', false],
  ['showing a payment code', ['ask', 'answer'], 'waiting', true],
  ['a lost response', ['ask', 'lose'], 'unsure', true],
  ['a lost response and a refused retry', ['ask', 'lose', 'ask', 'refuse'], 'unsure', true],
  ['a refused payment', ['ask', 'refuse'], 'refused', false],
  ['a refused payment and another payment method', ['ask', 'refuse', 'ask', 'answer'], 'waiting', true],
  ['refused cash while a payment code is pending', ['ask', 'answer', 'ask', 'refuse'], 'waiting', true],
  ['a cancelled order', ['giveUp'], 'givenUp', false],
  ['a response that arrives after the payment', ['ask', 'pay', 'answer', 'giveUp'], 'paid', false],
])('updates the stage of a sale after %s', (_, events, stage, isOpen) => {
  // Starts at `ordered` and feeds each resulting stage into the next event: `ask` and `answer`
  // lead through `asking` to `waiting`.
  const reached = events.reduce(nextSaleStage, 'ordered')
  expect([reached, isPaymentPending(saleAt(reached))]).toEqual([stage, isOpen])
})

/**
 * The cast is enough here, since `isSameOrder` checks only whether `currentUserInfo` is present.
 */
const anna = { currentUserInfo: { id: '7' } } as Bill

test.each<[string, Sale, boolean]>([
  ['after a lost response', saleAt('unsure'), true],
  ['before the payment was requested', saleAt('ordered'), true],
  ['while a payment code is shown to a non-member', saleAt('waiting'), false],
  ['while a payment code is shown to a member', saleAt('waiting', { bill: anna }), true],
  ['after a refusal', saleAt('refused'), false],
])('checks whether an identical order request %s is a retry: %s', (_, sale, isSame) => {
  expect(isSameOrder({ ...sale, request: '12.5' }, '12.5')).toBe(isSame)
  // A different request is never a retry, whatever the stage.
  expect(isSameOrder({ ...sale, request: '12.5' }, '20')).toBe(false)
})

test.each<[string, Partial<Sale>, Sale['tab'], boolean]>([
  ['a sale in the current tab', {}, 'cash', false],
  ['a sale in another tab', {}, 'goods', true],
  ['the previous sale in the current tab', { isLeft: true }, 'cash', true],
])('checks whether the user still sees %s when the payment arrives', (_, fields, shown, isOver) => {
  expect(hasUserLeftSale(saleAt('waiting', fields), shown)).toBe(isOver)
})

test('subtracts the manual price reduction from the amount that the customer has to pay', () => {
  const fields = { order: { paymentPrice: 12.16 }, reduction: '2.16' }
  // The bill repeats the unreduced price. As the order has a price, the bill's amount is not used
  // and the reduction is subtracted once: 12.16 - 2.16 = 10, before and after the payment request.
  const bill = { payData: { amount: 12.16 } } as Bill
  expect(saleAmountToPay(saleAt('ordered', fields))).toBe(10)
  expect(saleAmountToPay(saleAt('waiting', { ...fields, bill }))).toBe(10)
})
