import { isEmpty } from '@/common/codes'
import { isOverMidnight } from '@/common/dates'
import type { FieldErrors } from '@/common/fieldErrors'

interface Named {
  id: string
  name?: string | null
}

/** Time of day at which lessons can be given. */
export interface TimeSlot {
  /** Displayed text, e.g. "09:00-10:30". */
  label: string
  start: string
  end: string
}

/** Form data of a planned lesson. */
export interface LessonPlan {
  course?: Named
  teacher?: Named
  start_date: string
  slot?: TimeSlot
  cut_time: string
  max_student: string
  room?: Named
  student?: Named
}

/** Reads the time slots from the shop's setting, a JSON text with pairs of start and end times. */
export const parseTimeSlots = (settingJson: string | null | undefined): TimeSlot[] =>
  (JSON.parse(settingJson || '[]') as [string, string][]).map(([start, end]) => ({
    label: `${start}-${end}`,
    start,
    end,
  }))

const requiredFields = [
  'course',
  'teacher',
  'start_date',
  'slot',
  'cut_time',
  'max_student',
  'room',
  'student',
] as const

export const validateLessonPlan = (plan: LessonPlan): FieldErrors =>
  Object.fromEntries(requiredFields.map((field) => [field, isEmpty(plan[field]) && '请完善排课的信息']))

const minutesSinceMidnight = (time: string) => {
  const [hours, minutes] = time.split(':').map(Number)
  return 60 * hours! + minutes!
}

/** Returns a warning if the lesson is too short for its number of class hours. A class hour must take more than 30 minutes. */
export function classHoursDoubt({ cut_time, slot }: LessonPlan): string | false {
  const { start, end } = slot!
  const minutes =
    minutesSinceMidnight(end) - minutesSinceMidnight(start) + (isOverMidnight(start, end) ? 24 * 60 : 0)
  return 30 * Number(cut_time) >= minutes && `授课课时${cut_time}多于上课时长${minutes}分钟`
}

/** Converts a lesson plan into the fields that are saved. All fields of the form must be filled in. */
export const toLessonPlanPayload = (plan: LessonPlan) => ({
  circulation: 0 as const,
  close_holiday: 1 as const,
  lesson_id: plan.course!.id,
  max_student: plan.max_student,
  room_id: plan.room!.id,
  start_date: plan.start_date,
  teacher_id: plan.teacher!.id,
  appoint_student_list: plan.student!.id,
  list: JSON.stringify([
    {
      cut_time: plan.cut_time,
      name: plan.course!.name,
      start_hours: plan.slot!.start,
      end_hours: plan.slot!.end,
    },
  ]),
})
