/*
 * Checks which steps `availableOrderSteps` offers for an order, and in which order. The table runs
 * each order twice, with and without the right to edit, for a tenant of type "other"; a separate
 * test covers tenants that accept each order first.
 */
import { expect, test } from 'vitest'
import { availableOrderSteps } from './orderSteps'

/**
 * Paid and not accepted yet, so `orderType` alone decides whether accept and decline surround the
 * `take` step.
 */
const fresh = { isPay: '1', status: 1, deliveryWay: 2, deliveryStatus: '0' }

test.each([
  [{ isPay: '0', status: '0' }, ['cancel']],
  [{ isPay: 0, status: null }, ['cancel']],
  [{ isPay: '0', status: 6 }, []],
  [{ isPay: '0', status: '5' }, []],
  [{ isPay: '0', status: 4, orderType: '3' }, []],
  [{ isPay: '0', status: 4, orderType: 1 }, ['cancel']],
  [{ isPay: '1', status: 1, deliveryWay: 2 }, ['take']],
  [{ isPay: '1', status: '1', deliveryWay: 1 }, ['send']],
  [{ isPay: '1', status: 1, deliveryWay: 4 }, ['send']],
  [{ isPay: '1', status: 1, deliveryWay: 1, noGoodsType: '1' }, []],
  [{ isPay: '0', status: 9, deliveryWay: 1 }, ['review', 'cancel']],
  [{ isPay: '1', status: 2, deliveryWay: 1 }, []],
  [{ ...fresh, orderType: 7 }, ['accept', 'take', 'decline']],
  [{ ...fresh, orderType: '2' }, ['accept', 'take', 'decline']],
  [{ ...fresh, orderType: 7, deliveryStatus: 1 }, ['take']],
  [{ ...fresh, orderType: 7, isPay: 0, status: 0 }, ['cancel']],
  [{ ...fresh, orderType: 1 }, ['take']],
])('returns the available steps of an order: %o', (order, steps) => {
  expect(availableOrderSteps(order, { mayEdit: true, tenant: 'other' })).toEqual(steps)
  // Review is the only step that doesn't depend on `mayEdit`, so the expected list is derived from
  // the same row: `['review', 'cancel']` becomes `['review']`.
  expect(availableOrderSteps(order, { mayEdit: false, tenant: 'other' })).toEqual(
    steps.filter((step) => step === 'review'),
  )
})

test('offers to accept or decline goods orders if the shop has to accept each order', () => {
  const staff = { mayEdit: true, tenant: 'acceptFirst' } as const
  expect(availableOrderSteps({ ...fresh, orderType: 1 }, staff)).toEqual(['accept', 'take', 'decline'])
  // Type 14 is in neither list of `canAccept`, so even this tenant gets no accept step.
  expect(availableOrderSteps({ ...fresh, orderType: 14 }, staff)).toEqual(['take'])
})
