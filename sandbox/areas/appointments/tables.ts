import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleAppointments } from './appointments.samples.ts'
import { samplePlans } from './plans.samples.ts'
import { sampleRelations } from './relations.samples.ts'
import type { Slot } from './slots.ts'
import { sampleSubjects } from './subjects.samples.ts'
import { sampleTechnicians } from './technicians.samples.ts'

/** Their ids are what the app calls `appoint_id`. */
export const subjects = (store: Store) => table(sampleSubjects(store))
export const technicians = (store: Store) => table(sampleTechnicians(store))
/** Their ids are what the app calls `order_id`. */
export const appointments = (store: Store) => table(sampleAppointments(store), undefined, { isShared: true })
/** Who can work when, by shop. */
export const shiftPlans = (store: Store) => table(samplePlans(store))
export const relations = (store: Store) => table(sampleRelations(store))
/** What the shifts leave to book; the schedule fills them in. */
export const slots = () => table<Slot>([])
