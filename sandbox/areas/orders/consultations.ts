import type { Part } from '../../app.ts'
import { type Query, paged } from '../../frame/rows.ts'
import { daysAgo, idsOf, pick, spread } from '../../frame/values.ts'
import type { Store } from '../../store.ts'

/** Questions that customers have paid technicians for. */
function sampleConsultations({ customers, users }: Store) {
  const id = idsOf('serviceorder')
  const technicians = users.rows.filter((user) => ['3', '9'].includes(user.type))
  return customers.rows.slice(0, 26).map((customer, index) => ({
    id: id(),
    order_id: id(),
    technician_user_id: pick(technicians, index).id,
    avatar: customer.headimgUrl,
    name: customer.nickName,
    price: pick([9.9, 29, 99], index),
    created_at: daysAgo(index, spread(index, 50) / 50),
  }))
}

export const consultations: Part = (api, store) => {
  const consultations = sampleConsultations(store)
  api.script<Query>('appoint.serviceOrderList', ({ fields }) => {
    const { records, total } = paged(consultations, fields)
    return { list: records, count: total }
  })
}
