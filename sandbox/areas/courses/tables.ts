import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleChildLessons, sampleLessons, samplePackages } from './lessons.samples.ts'
import { sampleOrders } from './orders.samples.ts'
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

export const lessonOrders = ({ feePackages, lessons, students }: Store) =>
  table(sampleOrders(students.rows, lessons.rows, feePackages.rows))

/** Planned lessons, with who came to them. */
export const courseSchedule = ({ lessons, students, teachers }: Store) =>
  table(sampleSchedule(lessons.rows, teachers.rows, students.rows))
