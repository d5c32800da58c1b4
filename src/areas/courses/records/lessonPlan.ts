import { isEmpty } from '@/common/codes'

interface Chosen {
  id: string
  name?: string | null
}

/** A time of the day at which lessons are given. */
export interface Slot {
  /** As in "09:00-10:30". */
  label: string
  start: string
  end: string
}

/** A lesson that is being planned. */
export interface LessonPlan {
  lesson?: Chosen
  teacher?: Chosen
  room?: Chosen
  student?: Chosen
  slot?: Slot
  /** As in "2026-12-23". */
  date: string
  /** Class hours that it takes. */
  cut_time: string
  max_student: string
}

/** The setting is JSON text: pairs of times. A school that has made none has no slots. */
export const slotsIn = (setting: string | null | undefined): Slot[] =>
  setting
    ? (JSON.parse(setting) as [string, string][]).map(([start, end]) => ({
        label: `${start}-${end}`,
        start,
        end,
      }))
    : []

export function missingInPlan(plan: LessonPlan) {
  const { lesson, teacher, date, slot, cut_time, max_student, room, student } = plan
  const needed = {
    lesson,
    teacher,
    date,
    slot: slot?.start && slot.end,
    cut_time,
    max_student,
    room,
    student,
  }
  return Object.fromEntries(
    Object.entries(needed).map(([field, value]) => [field, isEmpty(value) && '请完善排课的信息']),
  )
}

export type CompletePlan = Required<LessonPlan>

export const planToSend = (plan: CompletePlan) => ({
  circulation: 0 as const,
  close_holiday: 1 as const,
  lesson_id: plan.lesson.id,
  max_student: plan.max_student,
  room_id: plan.room.id,
  start_date: plan.date,
  teacher_id: plan.teacher.id,
  appoint_student_list: plan.student.id,
  list: JSON.stringify([
    {
      cut_time: plan.cut_time,
      name: plan.lesson.name,
      start_hours: plan.slot.start,
      end_hours: plan.slot.end,
    },
  ]),
})
