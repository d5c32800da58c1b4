import type { EndpointGroup } from '../../api.ts'
import { type Fields, paginate } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { averageRating } from './evaluations.ts'
import type { TechnicianRelation } from './relations.samples.ts'
import { findTechnicianRelationId } from './relations.ts'

/** Returns a technician's profile for a shop, including whether the technician is a partner of the shop or on its blacklist. */
function toTechnicianReply(store: Store, { id, subject_id, name, projects }: BookableSubject, shop_id = '') {
  const known = store.technicians.rows.find(({ user_id }) => user_id === subject_id)
  const between = { shop_id, appoint_id: id }
  return {
    appoint_id: id,
    name,
    avatar: known?.picture,
    phone_tel: known?.phone_tel,
    gender: known?.gender,
    age: known?.age,
    city_name: known?.city_name,
    district_name: known?.district_name,
    profession_picture: known?.profession_picture,
    discription: known?.discription,
    score: averageRating(store, id),
    skill: projects.map(({ project }) => project).join('、'),
    cooperate_id: findTechnicianRelationId(store, 'cooperate', between) ?? '0',
    black_id: findTechnicianRelationId(store, 'black', between) ?? '0',
  }
}

type BookableSubject = Store['subjects']['rows'][number]

/** Endpoints that list a shop's partners and blacklisted technicians, and search for technicians of other shops. */
export const externalTechnicianEndpoints: EndpointGroup = (api, store) => {
  const { relations, subjects } = store

  const listRelatedTechnicians =
    (kind: TechnicianRelation['kind']) =>
    ({ fields: { shop_id, page, limit } }: { fields: Fields & { shop_id: string } }) => {
      const mine = relations.rows.filter((one) => one.kind === kind && one.shop_id === shop_id)
      const { records, total } = paginate(mine, { page, limit })
      const list = records.map((one) => toTechnicianReply(store, subjects.get(one.appoint_id), shop_id))
      return { list, count: total }
    }
  api.script('appoint.cooperateTechnician', listRelatedTechnicians('cooperate'))
  api.script('appoint.blacknameTechnician', listRelatedTechnicians('black'))

  /** Searches technicians by user id, by technician id or by a part of the name. */
  api.script<Fields & { keyword?: string; my_shop_id?: string; appoint_id?: string }>(
    'appoint.getShopByLongitude',
    ({ fields: { my_shop_id, appoint_id, keyword = '', page, limit } }) => {
      const found = subjects.rows.filter(
        (one) =>
          one.cate_id === 1 &&
          one.shop_id !== my_shop_id &&
          (!appoint_id || one.id === appoint_id) &&
          ([one.id, one.subject_id].includes(keyword) || one.name.includes(keyword)),
      )
      const { records, total } = paginate(found, { page, limit })
      return { list: records.map((one) => toTechnicianReply(store, one, my_shop_id)), count: total }
    },
  )
}
