/*
 * Works out the state of lessons at reading time and counts a teacher's lessons by state and day.
 * The stored row isn't changed when a lesson becomes missed, so counts have to use stateOf instead
 * of signStatus.
 */
import { timeText } from '../../frame/values.ts'
import type { Store } from '../../store.ts'

export type PlannedLesson = Store['courseSchedule']['rows'][number]

const DAY = 24 * 60 * 60 * 1000

export const dayOf = (time: string) => time.slice(0, 10)

/** 0 to be given, 1 given, 4 missed: whoever has not signed in by the end of the day was not there. */
export const stateOf = ({ signStatus, start_time }: PlannedLesson) =>
  signStatus === 0 && dayOf(start_time) < dayOf(timeText()) ? 4 : signStatus

/** What a teacher's workbench counts. */
export function lessonFigures({ courseSchedule }: Store, teacherId: string) {
  const now = new Date()
  const dayAfter = (days: number) => dayOf(timeText(now.getTime() + days * DAY))
  const [yesterday, today] = [dayAfter(-1), dayAfter(0)]
  // Last day of the current week. On Wednesday, getDay is 3 and Sunday is 4 days ahead. On Sunday,
  // 7 % 7 gives 0, which is today.
  const sunday = dayAfter((7 - now.getDay()) % 7)
  const own = courseSchedule.rows.filter(({ teacher_id }) => teacher_id === teacherId)
  // State 0 already excludes days before today, so the week count needs only an upper limit.
  const count = (state: number, counts: (day: string) => boolean = () => true) =>
    own.filter((lesson) => stateOf(lesson) === state && counts(dayOf(lesson.start_time))).length
  return {
    scheduleCount: count(1),
    yesDayScheduleCount: count(1, (day) => day === yesterday),
    todayScheduleCount: count(0, (day) => day === today),
    weekWaitingScheduleCount: count(0, (day) => day <= sunday),
    monWaitingScheduleCount: count(0, (day) => day.slice(0, 7) === today.slice(0, 7)),
    signStatus4Count: count(4),
  }
}
