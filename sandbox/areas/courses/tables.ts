/*
 * Creates the course tables from sample rows. The functions read rows of other tables from the
 * store, so the order of creation matters: teachers and fee packages come before courses, and
 * teachers and health files before students. Orders and the schedule need both courses and
 * students. Rows refer to each other by the ids generated in these steps.
 */
import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleSeriesLessons, sampleCourses, sampleFeePackages } from './courses.samples.ts'
import { sampleCourseOrders } from './orders.samples.ts'
import { samplePlannedLessons } from './schedule.samples.ts'
import { sampleStudents } from './students.samples.ts'
import { sampleTeachers } from './teachers.samples.ts'

/** Adds the shop id of the sample school to all rows. The other sample shops don't offer courses. */
const withSchoolShopId = <R>({ sellers }: Store, rows: R[]) =>
  rows.map((row) => ({ ...row, shopId: sellers[3]!.id }))

/**
 * Reads customers and users, so both tables must already be filled.
 */
export const createTeachersTable = (store: Store) =>
  createTable(withSchoolShopId(store, sampleTeachers(store)))
export const createFeePackagesTable = (store: Store) =>
  createTable(withSchoolShopId(store, sampleFeePackages()))
export const createCoursesTable = (store: Store) =>
  createTable(withSchoolShopId(store, sampleCourses(store.teachers.rows, store.feePackages.rows)))
/**
 * Needs the finished course rows, because each lesson refers to its series by id. No shop id is
 * added here.
 */
export const createSeriesLessonsTable = ({ courses }: Store) => createTable(sampleSeriesLessons(courses.rows))
export const createStudentsTable = (store: Store) =>
  createTable(withSchoolShopId(store, sampleStudents(store.healthFiles.rows, store.teachers.rows)))

/**
 * The shop id isn't added to orders here either.
 */
export const createCourseOrdersTable = ({ feePackages, courses, students }: Store) =>
  createTable(sampleCourseOrders(students.rows, courses.rows, feePackages.rows))

/** Creates the table of planned lessons, including the students' attendance. */
export const createCourseScheduleTable = (store: Store) =>
  createTable(
    withSchoolShopId(
      store,
      samplePlannedLessons(store.courses.rows, store.teachers.rows, store.students.rows),
    ),
  )
