import { createTable } from '../../framework/createTable.ts'
import type { Table } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleAppointments } from './appointments.samples.ts'
import { sampleShiftPlans } from './plans.samples.ts'
import { sampleTechnicianRelations } from './relations.samples.ts'
import type { TechnicianRelation } from './relations.samples.ts'
import type { BookableSubjectSlot } from './slots.ts'
import { sampleBookableSubjects } from './subjects.samples.ts'
import type { BookableSubject } from './subjects.samples.ts'
import { sampleTechnicianProfiles } from './technicians.samples.ts'
import type { TechnicianProfileRow } from './technicians.samples.ts'

/**
 * Creates the table of people, rooms and devices that customers can book. Requests call the ids of these records `appoint_id`.
 */
export const createSubjectsTable = (store: Store): Table<BookableSubject> =>
  createTable(sampleBookableSubjects(store))
export const createTechniciansTable = (store: Store): Table<TechnicianProfileRow> =>
  createTable(sampleTechnicianProfiles(store))
/** Creates the table of appointments. Requests call the id of an appointment `order_id`. */
export const createAppointmentsTable = (store: Store) =>
  createTable(sampleAppointments(store), undefined, { isWritableByEveryShop: true })
export const createShiftPlansTable = (store: Store) => createTable(sampleShiftPlans(store))
export const createRelationsTable = (store: Store): Table<TechnicianRelation> =>
  createTable(sampleTechnicianRelations(store))
/** Creates the table of bookable time slots. The table is empty at first, and the schedule endpoints fill it. */
export const createSlotsTable = (): Table<BookableSubjectSlot> => createTable<BookableSubjectSlot>([])
