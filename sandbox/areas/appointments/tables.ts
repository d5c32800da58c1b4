import { createTable } from '../../framework/createTable.ts'
import type { Table } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleAppointments } from './appointments.samples.ts'
import { sampleShiftPlans } from './plans.samples.ts'
import { sampleRelations } from './relations.samples.ts'
import type { Relation } from './relations.samples.ts'
import type { Slot } from './slots.ts'
import { sampleSubjects } from './subjects.samples.ts'
import type { Subject } from './subjects.samples.ts'
import { sampleTechnicians } from './technicians.samples.ts'
import type { TechnicianProfileRow } from './technicians.samples.ts'

/** Their ids are what the app calls `appoint_id`. */
export const createSubjectsTable = (store: Store): Table<Subject> => createTable(sampleSubjects(store))
export const createTechniciansTable = (store: Store): Table<TechnicianProfileRow> =>
  createTable(sampleTechnicians(store))
/** Their ids are what the app calls `order_id`. */
export const createAppointmentsTable = (store: Store) =>
  createTable(sampleAppointments(store), undefined, { isShared: true })
/** Who can work when, by shop. */
export const createShiftPlansTable = (store: Store) => createTable(sampleShiftPlans(store))
export const createRelationsTable = (store: Store): Table<Relation> => createTable(sampleRelations(store))
/** What the shifts leave to book; the schedule fills them in. */
export const createSlotsTable = (): Table<Slot> => createTable<Slot>([])
