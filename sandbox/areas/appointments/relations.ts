import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import type { Relation } from './relations.samples.ts'

type Between = Pick<Relation, 'shop_id' | 'appoint_id'>

/** A shop works with technicians of other shops, or wants none of them. */
export const relations: Part = (api, { relations, subjects }) => {
  const idBetween = (kind: Relation['kind'], { shop_id, appoint_id }: Between) =>
    relations.rows.find(
      (one) => one.kind === kind && one.shop_id === shop_id && one.appoint_id === appoint_id,
    )?.id

  function begin(kind: Relation['kind'], { shop_id, appoint_id }: Between): string {
    if (subjects.get(appoint_id).shop_id === shop_id) refuse('不能选择本店技师')
    return idBetween(kind, { shop_id, appoint_id }) ?? relations.add({ kind, shop_id, appoint_id }).id
  }

  api.script<Between>('appoint.addCooperateTechnician', ({ fields }) => ({
    cooperate_id: begin('cooperate', fields),
  }))
  api.script<Between>('appoint.delCooperateTechnician', ({ fields }) =>
    relations.remove(idBetween('cooperate', fields)),
  )
  api.script<Between>('appoint.addBlacknameTechnician', ({ fields }) => ({
    black_id: begin('black', fields),
  }))
  api.script<Between>('appoint.delBlacknameTechnician', ({ fields }) =>
    relations.remove(idBetween('black', fields)),
  )
}
