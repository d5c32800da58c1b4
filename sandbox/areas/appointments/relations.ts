/*
 * Keeps partner and blacklist links between shops and technicians in one table, told apart by
 * `kind`. Adding and removing both start from the shop and technician in the request and use the
 * same finder: adding to reuse an existing row, removing to get the id of the row. The pool of
 * open appointments calls this finder too, to decide who can take an appointment.
 */
import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import type { Store } from '../../store.ts'
import type { TechnicianRelation } from './relations.samples.ts'

type Between = Pick<TechnicianRelation, 'shop_id' | 'appoint_id'>

/** Returns the id of the relation between a shop and a technician, or undefined if there isn't one. */
export const findTechnicianRelationId = (
  { relations }: Store,
  kind: TechnicianRelation['kind'],
  { shop_id, appoint_id }: Between,
): string | undefined =>
  relations.rows.find((one) => one.kind === kind && one.shop_id === shop_id && one.appoint_id === appoint_id)
    ?.id

/** Endpoints that add technicians to a shop's partners or blacklist, and remove them. */
export const technicianPartnerAndBlacklistEndpoints: EndpointGroup = (api, store) => {
  const { relations, subjects } = store

  // Adding the same pair again returns the id of the existing relation, so repeated requests
  // create no second row. The refusal covers partners only: a shop can blacklist its own
  // technicians.
  function addRelation(kind: TechnicianRelation['kind'], { shop_id, appoint_id }: Between): string {
    const isOwn = subjects.get(appoint_id).shop_id === shop_id
    if (isOwn && kind === 'cooperate') refuse('不能选择本店技师')
    return (
      findTechnicianRelationId(store, kind, { shop_id, appoint_id }) ??
      relations.add({ kind, shop_id, appoint_id }).id
    )
  }

  api.script<Between>('appoint.addCooperateTechnician', ({ fields }) => ({
    cooperate_id: addRelation('cooperate', fields),
  }))
  api.script<Between>('appoint.delCooperateTechnician', ({ fields }) =>
    relations.remove(findTechnicianRelationId(store, 'cooperate', fields)),
  )
  api.script<Between>('appoint.addBlacknameTechnician', ({ fields }) => ({
    black_id: addRelation('black', fields),
  }))
  api.script<Between>('appoint.delBlacknameTechnician', ({ fields }) =>
    relations.remove(findTechnicianRelationId(store, 'black', fields)),
  )
}
