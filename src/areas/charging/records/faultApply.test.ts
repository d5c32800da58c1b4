/*
 * Checks the rules for fault reports: review state, creation of work orders, device names in
 * lists, time slots for repair visits and phone numbers.
 */
import { expect, test, vi } from 'vitest'
import {
  canStillBecomeWorkOrder,
  isMobileOrLandline,
  listedDeviceName,
  faultReviewState,
  visitSlots,
} from './faultApply'

// For an approved report, an `order_id` of null, "" or "0" means that there is no work order. If
// the field is missing altogether, this is unknown, so the result is false.
test.each([
  [{ status: 0 }, '待审核', true],
  [{ status: '0', order_id: '' }, '待审核', true],
  [{ status: '1', order_id: '' }, '审核通过', true],
  [{ status: 1, order_id: null }, '审核通过', true],
  [{ status: 1, order_id: '0' }, '审核通过', true],
  [{ status: 1, order_id: '2026001' }, '审核通过', false],
  [{ status: 1 }, '审核通过', false],
  [{ status: '-1', order_id: '' }, '审核驳回', false],
])('shows the fault report %j as "%s" (a work order can be created: %s)', (report, text, isOpen) => {
  expect(faultReviewState(report).text).toBe(text)
  expect(canStillBecomeWorkOrder(report)).toBe(isOpen)
})

// The user's own approval makes up for a missing `order_id`, but not for an existing work order or
// a rejection.
test('allows creating a work order from a fault report that the user has just approved', () => {
  expect(canStillBecomeWorkOrder({ status: 1 }, { isApprovedHere: true })).toBe(true)
  expect(canStillBecomeWorkOrder({ status: 1, order_id: '2026001' }, { isApprovedHere: true })).toBe(false)
  expect(canStillBecomeWorkOrder({ status: -1 }, { isApprovedHere: true })).toBe(false)
})

// The last case passes an object, as single reports contain it. Lists need JSON text, so it gives
// "--".
test.each([
  ['{"device_name":"快充桩 1 号","device_sn":"A1"}', '快充桩 1 号'],
  ['{"device_name":""}', '--'],
  ['快充桩 1 号', '--'],
  ['null', '--'],
  ['', '--'],
  [null, '--'],
  [{ device_name: '快充桩 1 号' } as never, '--'],
])('reads the name of the faulty device from %j: %s', (device_info, name) => {
  expect(listedDeviceName({ device_info })).toBe(name)
})

test("offers the remaining hours of today for a repair visit, regardless of the phone's time zone", () => {
  // 21:40 at +08:00 is 8:40 in New York, so slots based on the phone's clock would start at 8:00.
  // The hour that has already begun is still offered.
  vi.stubEnv('TZ', 'America/New_York')
  vi.setSystemTime('2026-12-25T21:40:00+08:00')
  expect(visitSlots('2026-12-25').map(({ name }) => name)).toEqual([
    '21:00-22:00',
    '22:00-23:00',
    '23:00-24:00',
  ])
  vi.useRealTimers()
  vi.unstubAllEnvs()
  // An empty day never equals today, so all 24 hours are offered.
  const slots = visitSlots('').map(({ name }) => name)
  expect([slots[0], slots[9], slots.at(-1), slots.length]).toEqual([
    '0:00-1:00',
    '9:00-10:00',
    '23:00-24:00',
    24,
  ])
})

// "65221" fails because numbers that don't start with 1 need at least seven characters.
test.each([
  ['13912345678', true],
  ['1391234567', false],
  ['0512-65221234', true],
  ['4008001234', true],
  ['65221', false],
  ['王经理', false],
])('checks whether %s is a valid phone number: %s', (phone, isRight) => {
  expect(isMobileOrLandline(phone)).toBe(isRight)
})
