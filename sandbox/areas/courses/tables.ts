import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleChildLessons, sampleLessons, samplePackages } from './lessons.samples.ts'
import { sampleOrders } from './orders.samples.ts'
import { sampleSchedule } from './schedule.samples.ts'
import { sampleStudents } from './students.samples.ts'
import { sampleTeachers } from './teachers.samples.ts'

/** All samples are of the one school among the shops. */
const atSchool = <R>({ sellers }: Store, rows: R[]) => rows.map((row) => ({ ...row, shopId: sellers[3]!.id }))

export const teachers = (store: Store) => table(atSchool(store, sampleTeachers(store)))
export const feePackages = (store: Store) => table(atSchool(store, samplePackages()))
export const courses = (store: Store) =>
  table(atSchool(store, sampleLessons(store.teachers.rows, store.feePackages.rows)))
export const childLessons = ({ courses }: Store) => table(sampleChildLessons(courses.rows))
export const students = (store: Store) =>
  table(atSchool(store, sampleStudents(store.healthFiles.rows, store.teachers.rows)))

export const courseOrders = ({ feePackages, courses, students }: Store) =>
  table(sampleOrders(students.rows, courses.rows, feePackages.rows))

/** Planned lessons, with who came to them. */
export const courseSchedule = (store: Store) =>
  table(atSchool(store, sampleSchedule(store.courses.rows, store.teachers.rows, store.students.rows)))
