/*
 * Checks how the periods of a day stay connected when one end changes, and how the two fees per
 * kWh are added.
 */
import { expect, test } from 'vitest'
import { tierPricePerKwh, setPeriodEnd, newBillingTemplate } from './tariff'

test('moves the start of the next period when the end of an electricity price period changes', () => {
  let { periods } = newBillingTemplate()
  // Each call continues with the periods that the previous call left, so the order of the
  // expectations matters.
  const end = (at: number, endtime: string) => {
    periods = setPeriodEnd(periods, at, endtime)
    return periods.map((period) => `${period.statetime}-${period.endtime}${period.title}`).join(' ')
  }
  expect(end(0, '24:00')).toBe('0:00-24:00')
  expect(end(0, '08:00')).toBe('0:00-08:00 08:00-24:00')
  // The title shows that later changes keep the existing period and only move its start.
  periods[1]!.title = '峰'
  expect(end(0, '12:00')).toBe('0:00-12:00 12:00-24:00峰')
  expect(end(1, '18:00')).toBe('0:00-12:00 12:00-18:00峰 18:00-24:00')
  // The end of the second period stays at 18:00, although its start is now later. The user has to correct the end.
  expect(end(0, '20:00')).toBe('0:00-20:00 20:00-18:00峰 18:00-24:00')
  expect(end(2, '24:00')).toBe('0:00-20:00 20:00-18:00峰 18:00-24:00')
})

// One empty fee counts as 0, but "." and "8元" aren't numbers and make the sum empty.
test.each([
  ['0.1', '0.2', '0.3'],
  ['1.05', '', '1.05'],
  ['', '0', '0'],
  ['', '', ''],
  ['0.8', '.', ''],
  ['8元', '1', ''],
])('adds the electricity fee "%s" and the service fee "%s" per kWh: "%s"', (dianfei, fuwufei, sum) => {
  expect(tierPricePerKwh({ name: '尖', dianfei, fuwufei })).toBe(sum)
})
