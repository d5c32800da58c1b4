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

/** Their ids are what the app calls `appoint_id`. */
export const createSubjectsTable = (store: Store): Table<BookableSubject> =>
  createTable(sampleBookableSubjects(store))
export const createTechniciansTable = (store: Store): Table<TechnicianProfileRow> =>
  createTable(sampleTechnicianProfiles(store))
/** Their ids are what the app calls `order_id`. */
export const createAppointmentsTable = (store: Store) =>
  createTable(sampleAppointments(store), undefined, { isWritableByEveryShop: true })
/** Who can work when, by shop. */
export const createShiftPlansTable = (store: Store) => createTable(sampleShiftPlans(store))
export const createRelationsTable = (store: Store): Table<TechnicianRelation> =>
  createTable(sampleTechnicianRelations(store))
/** What the shifts leave to book; the schedule fills them in. */
export const createSlotsTable = (): Table<BookableSubjectSlot> => createTable<BookableSubjectSlot>([])
