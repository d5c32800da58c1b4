/*
 * Checks `slotsOfPlan` with 60-minute slots, where each case overrides only the times that it is
 * about.
 */
import { expect, test } from 'vitest'
import { slotsOfPlan } from './slots.ts'

const plan = { start_time: '09:00', end_time: '12:00', appointment_num: 1, time_interval: 60 }
const noRest = { rest_start_time: null, rest_end_time: null }

test('creates the bookable time slots of day and night shifts, without slots during the break', () => {
  const times = (fields: object, day = '2026-12-24') =>
    slotsOfPlan({ ...plan, ...noRest, ...fields }, day).map(({ time_frame }) => time_frame)
  // A break removes each slot that it touches: 10:30 to 10:45 costs the whole slot from 10:00 to
  // 11:00.
  expect(times({})).toEqual(['09:00-10:00', '10:00-11:00', '11:00-12:00'])
  expect(times({ rest_start_time: '10:00', rest_end_time: '11:00' })).toEqual(['09:00-10:00', '11:00-12:00'])
  expect(times({ rest_start_time: '10:30', rest_end_time: '10:45' })).toEqual(['09:00-10:00', '11:00-12:00'])

  // Counted in minutes, the break lasts from 1470 to 1500. The slot from 1410 to 1470 ends as it
  // begins and stays.
  const night = { start_time: '22:30', end_time: '01:30' }
  expect(times({ ...night, rest_start_time: '00:30', rest_end_time: '01:00' })).toEqual([
    '22:30-23:30',
    '23:30-00:30',
  ])
  expect(slotsOfPlan({ ...plan, ...noRest, ...night }, '2026-12-31').slice(1)).toEqual([
    { time_frame: '23:30-00:30', from: '2026-12-31 23:30', until: '2027-01-01 00:30' },
    { time_frame: '00:30-01:30', from: '2027-01-01 00:30', until: '2027-01-01 01:30' },
  ])
})
