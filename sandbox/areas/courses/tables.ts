import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleChildLessons, sampleLessons, samplePackages } from './lessons.samples.ts'
import { sampleSchedule } from './schedule.samples.ts'
import { sampleStudents } from './students.samples.ts'
import { sampleTeachers } from './teachers.samples.ts'

export const teachers = (store: Store) => table(sampleTeachers(store))
export const feePackages = () => table(samplePackages())
export const lessons = ({ feePackages, teachers }: Store) =>
  table(sampleLessons(teachers.rows, feePackages.rows))
export const childLessons = ({ lessons }: Store) => table(sampleChildLessons(lessons.rows))
export const students = ({ healthFiles, teachers }: Store) =>
  table(sampleStudents(healthFiles.rows, teachers.rows))

/** Who has enrolled in what. `studentId` is that of a student at an offline course, else that of an account of this app. */
export const lessonOrders = () =>
  table<{
    id: string
    createTime?: string
    lessonId: string
    studentId: string
    /** 11 unpaid, 20 completed, -1 cancelled. */
    pay_status: number
    buy_hours: number
    total_amount: number
  }>([])

/** Planned lessons, with who came to them. */
export const courseSchedule = ({ lessons, students, teachers }: Store) =>
  table(sampleSchedule(lessons.rows, teachers.rows, students.rows))
