import { sampleIdGenerator, pickCyclic, pseudoRandom, timeText } from '../../framework/values.ts'
import type { Course } from './courses.samples.ts'
import { rooms } from './school.samples.ts'
import type { Student } from './students.samples.ts'
import type { Teacher } from './teachers.samples.ts'

const DAY = 24 * 60 * 60 * 1000
/** Start and end times of the lessons on a day. */
export const lessonTimes = [
  ['09:00', '10:30'],
  ['10:40', '12:10'],
  ['14:00', '15:30'],
  ['18:30', '20:00'],
]

/**
 * Returns lessons for the past five weeks and the next two weeks. The second teacher can sign in to the app and has a lesson
 * every day.
 */
export function samplePlannedLessons(courses: Course[], teachers: Teacher[], students: Student[]) {
  const id = sampleIdGenerator('courseschedule')
  const offline = courses.filter(({ if_more }) => !if_more)
  return Array.from({ length: 50 }, (_, n) => new Date(Date.now() + (n - 35) * DAY)).flatMap((date, n) => {
    const day = timeText(date).slice(0, 10)
    return lessonTimes.slice(n % 2, 2 + (n % 3)).map(([start, end], at) => {
      const teacher = at ? pickCyclic(teachers.slice(0, 6), n + at) : teachers[1]!
      /**
       * Whether the attendance is recorded. All lessons before today have a record, except the first lesson of the day before
       * yesterday.
       */
      const isRecorded = n < 35 && !(n === 33 && at === 0)
      const own = students
        .filter(({ teacher_id }) => teacher_id === teacher.id)
        .slice(0, 2 + pseudoRandom(n, 7))
      return {
        id: id(),
        lesson_id: pickCyclic(offline, n + at).id,
        teacher_id: teacher.id,
        room_id: pickCyclic(rooms, n + at).id,
        class_name: at % 2 ? '' : pickCyclic(['周末一班', '春季小班', '晚间班'], n),
        start_time: `${day} ${start}:00`,
        end_time: `${day} ${end}:00`,
        /** Class hours that the lesson uses up for each student. */
        cut_time: 1,
        max_student: 12,
        /** 0: not held yet, 1: held, 4: missed. */
        signStatus: isRecorded ? (n % 12 === 2 && at === 1 ? 4 : 1) : 0,
        /** Attendance of each student. `sign_status` is 0 until the attendance is recorded. */
        signs: own.map((student, place) => ({
          student_id: student.id,
          sign_status: isRecorded ? pickCyclic([1, 1, 3, 1, 2, 1, 5, 1], n + place) : 0,
        })),
      }
    })
  })
}

export type PlannedLesson = ReturnType<typeof samplePlannedLessons>[number]
