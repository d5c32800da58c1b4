/*
 * Checks that the range ends at midnight of the following day, even when that day falls in another
 * month or year.
 */
import { expect, test } from 'vitest'
import { toReportTimeRange } from './reportTimeRange'

test.each([
  ['2026-12-31', '2027-01-01'],
  ['2026-04-30', '2026-05-01'],
  ['2026-05-08', '2026-05-09'],
])('requests the health reports of a single day, from the start of %s to the start of %s', (day, next) =>
  expect(toReportTimeRange(day)).toEqual({
    reportTimeStart: `${day} 00:00:00`,
    reportTimeEnd: `${next} 00:00:00`,
  }),
)
