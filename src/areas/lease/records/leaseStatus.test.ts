import { expect, test } from 'vitest'
import {
  isLeaseReturnReviewStored,
  isLeaseOrderShipped,
  leaseOrderTabs,
  statusOfInitialLeaseTab,
  leaseStatus,
} from './leaseStatus'

test('shows the status of a lease order as text, and an unknown status as cancelled', () => {
  expect(leaseOrderTabs.map(({ value }) => value)).toEqual([0, 11, 20, 30, 40, 50, 60, 70, 80, 90, 10])
  expect([30, '31', 40, 10, 12, 'x'].map((code) => leaseStatus(code).text)).toEqual(
    '已发货 退换货 首次租赁中 已取消 已取消 已取消'.split(' '),
  )
  expect(['20', '10', '31', 'x', undefined].map(statusOfInitialLeaseTab)).toEqual([20, 10, 0, 0, 0])
})

test('detects whether a lease order has been shipped', () => {
  expect([11, '20', 10, undefined].some(isLeaseOrderShipped)).toBe(false)
  expect(['30', 40].every(isLeaseOrderShipped)).toBe(true)
})

test.each([
  [31, '31', true, false],
  [31, undefined, true, false],
  [31, 80, true, true],
  [31, 80, false, false],
  [31, 40, false, true],
  ['31', 90, false, true],
  [31, 90, true, false],
  [50, '50', true, undefined],
])(
  'detects from the lease status if the decision on a return was saved: before %s, after %s, approved %s, saved %s',
  (before, now, agreed, done) => {
    expect(isLeaseReturnReviewStored(before, now, agreed)).toBe(done)
  },
)
