import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { type Fields, paged } from '../../frame/rows.ts'
import type { Project } from './subjects.samples.ts'
import { subjectView } from './views.ts'

/** By what customers book. */
export const subjects: Part = (api, store) => {
  const { goods, subjects } = store

  api.script<{ subject_id: string }>(
    'appoint.getAppointInfoBySubjectId',
    ({ fields }) => subjects.rows.find((one) => one.subject_id === fields.subject_id) ?? {},
  )
  api.script<{ params: { id: string } }>('appoint.handleTechnician', ({ fields: { params } }) => {
    const subject = subjects.rows.find((one) => one.subject_id === params.id) ?? refuse('没有该技师')
    subject.position = params
  })

  // A record that narrows the list comes in an address as text.
  api.script<Fields & { params?: string }>('Appoint.appintmentList', ({ fields }) => {
    const { page, limit, params = '{}' } = fields
    const { name, shopId } = JSON.parse(params) as { name?: string; shopId?: string }
    const shop_id = fields.shop_id ?? shopId
    const { records, total } = paged(subjects.rows, { name, shop_id, page, limit })
    return { list: records.map((one) => subjectView(store, one)), count: total }
  })
  api.script<{ appoint_ids: string; project_list: string }>('Appoint.projectPushAppoints', ({ fields }) => {
    const projects = JSON.parse(fields.project_list) as { id: string; name: string }[]
    if (projects.some(({ id }) => goods.get(id).goodsType !== 2)) refuse('只有服务商品可以预约')
    const added = projects.map(({ id, name }): Project => ({ project_id: id, project: name }))
    for (const id of fields.appoint_ids.split(',')) subjects.get(id).projects.push(...added)
  })
}
