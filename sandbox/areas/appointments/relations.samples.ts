import { sampleIdGenerator } from '../../framework/values.ts'
import type { Store } from '../../store.ts'

/** Relation between a shop and a technician: `cooperate` for a partner, `black` for a blacklisted technician. */
export interface TechnicianRelation {
  id: string
  kind: 'cooperate' | 'black'
  shop_id: string
  appoint_id: string
}

/**
 * Creates two sample relations: one technician is a partner of the sample salon, the other one is on its blacklist. Both
 * technicians work at the sample training centre.
 */
export function sampleTechnicianRelations({ shops, subjects, users }: Store): TechnicianRelation[] {
  const id = sampleIdGenerator('appointrelation')
  const shop_id = shops.rows[1]!.id
  const findSubjectId = (username: string) => {
    const user = users.rows.find((one) => one.username === username)!
    return subjects.rows.find((one) => one.subject_id === user.id)!.id
  }
  return [
    { id: id(), kind: 'cooperate', shop_id, appoint_id: findSubjectId('teacher') },
    { id: id(), kind: 'black', shop_id, appoint_id: findSubjectId('coach') },
  ]
}
