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

test.each<[string, SaleEvent[], SaleStage, boolean]>([
  ['cash', ['ask', 'pay'], 'paid', false],
  ['a code that nobody has scanned yet', ['ask', 'answer'], 'waiting', true],
  ['a lost answer', ['ask', 'lose'], 'unsure', true],
  ['another try after it, refused', ['ask', 'lose', 'ask', 'refuse'], 'unsure', true],
  ['a refusal', ['ask', 'refuse'], 'refused', false],
  ['another way to pay after it', ['ask', 'refuse', 'ask', 'answer'], 'waiting', true],
  ['cash refused while a code waits', ['ask', 'answer', 'ask', 'refuse'], 'waiting', true],
  ['an order that was given up', ['giveUp'], 'givenUp', false],
  ['an answer after the payment', ['ask', 'pay', 'answer', 'giveUp'], 'paid', false],
])('after %s', (_, events, stage, isOpen) => {
  const reached = events.reduce(nextSaleStage, 'ordered')
  expect([reached, isPaymentPending(saleAt(reached))]).toEqual([stage, isOpen])
})

const anna = { currentUserInfo: { id: '7' } } as Bill

test.each<[string, Sale, boolean]>([
  ['after a lost answer', saleAt('unsure'), true],
  ['before anybody was asked to pay', saleAt('ordered'), true],
  ['while an unknown customer may pay by a code', saleAt('waiting'), false],
  ['while a member may pay by a code', saleAt('waiting', { bill: anna }), true],
  ['after a refusal', saleAt('refused'), false],
])('who orders the same %s means the same order: %s', (_, sale, isSame) => {
  expect(isSameOrder({ ...sale, request: '12.5' }, '12.5')).toBe(isSame)
  expect(isSameOrder({ ...sale, request: '12.5' }, '20')).toBe(false)
})

test.each<[string, Partial<Sale>, Sale['tab'], boolean]>([
  ['what was sold here', {}, 'cash', false],
  ['what was sold at another tab', {}, 'goods', true],
  ['what was sold here before the next amount was typed', { isLeft: true }, 'cash', true],
])('%s, once paid, is an earlier sale or not', (_, fields, shown, isOver) => {
  expect(hasUserLeftSale(saleAt('waiting', fields), shown)).toBe(isOver)
})

test('who pays on his own phone has paid less what was taken off by hand, also after he was shown a code', () => {
  const fields = { order: { paymentPrice: 12.16 }, reduction: '2.16' }
  const bill = { payData: { amount: 12.16 } } as Bill
  expect(saleAmountToPay(saleAt('ordered', fields))).toBe(10)
  expect(saleAmountToPay(saleAt('waiting', { ...fields, bill }))).toBe(10)
})
