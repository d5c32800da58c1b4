/*
 * Feeds slots read from JSON text into the class hour check.
 */
import { expect, test } from 'vitest'
import { classHoursDoubt, parseTimeSlots } from './lessonPlan'

// At 30 minutes per hour, 3 hours reach the limit of 90 exactly and already warn. 23:00 to 01:00
// counts as 120 minutes.
test.each([
  ['["09:00","10:30"]', '2', false],
  ['["9:00","10:30"]', '3', '授课课时3多于上课时长90分钟'],
  ['["23:00","01:00"]', '2', false],
])(
  'warns if a lesson uses up too many class hours for its length: time slot %s, %s class hours',
  (times, cut_time, doubt) => {
    const [slot] = parseTimeSlots(`[${times}]`)
    expect(classHoursDoubt({ start_date: '', max_student: '', cut_time, slot })).toBe(doubt)
  },
)
