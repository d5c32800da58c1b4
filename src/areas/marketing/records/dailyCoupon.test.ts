/*
 * Checks the figures and texts shown for daily coupon campaigns, including rounding and empty
 * values.
 */
import { expect, test } from 'vitest'
import { activityWeekdaysText, daysLeft, percentageText } from './dailyCoupon'

// Midnight on the 24th is 0.5 days away and rounds up to 1, while one second earlier still gives
// 0. Past ends are raised to 0.
test.each([
  ['2026-12-22 12:00:00', 0],
  ['2026-12-23 12:00:00', 0],
  ['2026-12-23 23:59:59', 0],
  ['2026-12-24 00:00:00', 1],
  ['2026-12-25 00:00:00', 2],
  ['2027-01-02 12:00:00', 10],
  [null, 0],
])('on 23 December at noon, a campaign that ends at %s has %i days left', (endTime, days) => {
  expect(daysLeft({ endTime }, new Date(2026, 11, 23, 12).getTime())).toBe(days)
})

// Plain multiplication would turn 0.29 into 28.999999999999996.
test.each([
  [0.25, '25%'],
  [0.29, '29%'],
  ['0.5714', '57.14%'],
  [1, '100%'],
  [0, ''],
  [null, ''],
])('shows the share of orders with a daily coupon (%s) as "%s"', (share, text) => {
  expect(percentageText(share)).toBe(text)
})

test.each([
  [{ cycleMonday: 1, cycleTuesday: 0, cycleSundan: '1' }, '周一、周日'],
  [{ cycleMonday: true }, '周一、'],
  [{ cycleFriday: '0' }, ''],
])('lists the weekdays of the daily coupon campaign %o as "%s"', (activity, text) => {
  expect(activityWeekdaysText(activity)).toBe(text)
})
