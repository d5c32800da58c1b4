import { timeDaysAgo, sampleIdGenerator, pickCyclic } from '../../framework/values.ts'
import type { Course, sampleFeePackages } from './courses.samples.ts'
import type { Student } from './students.samples.ts'

/** A student's order for a course. */
interface CourseOrder {
  id: string
  createTime?: string
  lessonId: string
  /** Student id for an offline course, user id for an online course. */
  studentId: string
  /** 11: unpaid, 20: completed, -1: cancelled. */
  pay_status: number
  buy_hours: number
  /** 1: each attended lesson uses up class hours, 2: unlimited lessons. */
  reduce_class_type: number
  total_amount: number
}

/**
 * Payment statuses of each student's orders (see `pay_status`). The first student has many orders, the third one only a cancelled
 * order.
 */
const histories = [[20, 20, -1, 11, 20, 20, 20, 20, 20, 20, 20, 20, 20], [20, 11], [-1], [20, 20, -1]]

export function sampleCourseOrders(
  students: Student[],
  courses: Course[],
  packages: ReturnType<typeof sampleFeePackages>,
): CourseOrder[] {
  const id = sampleIdGenerator('lessonorder')
  const offline = courses.filter(({ if_more }) => !if_more)
  return students.flatMap((student, n) =>
    (histories[n] ?? pickCyclic(histories.slice(1), n)).map((pay_status, at) => {
      const specs = packages.find((one) => one.id === pickCyclic(offline, n + at).rates_id)!.list
      const { class_hours, price, reduce_class_type } = pickCyclic(specs, at + 1)
      return {
        id: id(),
        createTime: timeDaysAgo(60 + 20 * at, 0.3),
        lessonId: pickCyclic(offline, n + at).id,
        studentId: student.id,
        pay_status,
        buy_hours: class_hours,
        reduce_class_type,
        total_amount: price,
      }
    }),
  )
}
