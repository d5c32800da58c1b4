/*
 * Manages the records that make a shop's people, rooms and devices bookable. `subject_id` links a
 * record to a user or a device, while requests call the record's own id `appoint_id`, so the
 * endpoints differ in which of the two they look up. Each record carries its own list of services,
 * which is set on creation and extended later by pushing services to several records at once.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Fields, paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { sampleIdGenerator } from '../../framework/values.ts'
import { toBookableSubjectReply } from './replies.ts'
import type { BookableService, BookableSubject } from './subjects.samples.ts'

const deviceId = sampleIdGenerator('iotdevice')
/** Sample devices. Every shop has the same ones. */
const devices = ['皮肤检测仪 A1', '超声清洁仪 B2', '智能头皮护理仪 C3'].map((name) => ({
  id: deviceId(),
  name,
}))

type NewBookableSubject = Pick<
  BookableSubject,
  'cate_id' | 'name' | 'avatar' | 'subject_id' | 'shop_id' | 'need_examine'
> & {
  subject_name: string
  project_list: BookableService[]
}

/** Endpoints for the people, rooms and devices that customers can book. */
export const bookableSubjectEndpoints: EndpointGroup = (api, store) => {
  const { goods, shops, subjects, users } = store

  // Offers only staff who can still be added: a user with a bookable record in any shop is left
  // out.
  api.get('/upms/shopuser/staff/noAppoint', ({ query }) =>
    users.rows
      .filter((one) => one.shopId === query.shopId && !['1', '4'].includes(one.type) && !one.closed)
      .filter(({ id }) => !subjects.rows.some((one) => one.subject_id === id))
      .map(({ id, nickName, phone }) => ({ id, name: nickName, phone })),
  )
  api.get('/iot/devices/list', ({ query }) => devices.map((one) => ({ ...one, shopID: query.shopID })))

  api.script<{ params: NewBookableSubject }>('Appoint.handleAppintment', ({ fields }) => {
    const { cate_id, name, subject_name, avatar, subject_id, need_examine, project_list } = fields.params
    const shop_id = shops.get(fields.params.shop_id).id
    if (!avatar) refuse('请上传头像')
    if (cate_id === 4 && !devices.some(({ id }) => id === subject_id)) refuse('设备不存在')
    if (cate_id === 1 && subject_id && users.get(subject_id).shopId !== shop_id) refuse('该店员不属于本店')
    // Records without a `subject_id`, such as rooms, skip this check, so a shop can have several.
    // The shop is compared as well because all shops share the same device ids, and each can add
    // the same device once.
    if (subjects.rows.some((one) => subject_id && one.subject_id === subject_id && one.shop_id === shop_id))
      refuse(`${subject_name || subject_id}已是预约主体`)
    // Goods that aren't services are dropped silently here, whereas `Appoint.projectPushAppoints`
    // refuses the whole request for one of them.
    const projects = project_list.filter(({ project_id }) => goods.get(project_id).goodsType === 2)
    const subject = {
      cate_id,
      name: name || subject_name,
      avatar,
      subject_id,
      shop_id,
      need_examine,
      projects,
    }
    return { appoint_id: subjects.add(subject).id }
  })

  api.script<{ subject_id: string }>(
    'appoint.getAppointInfoBySubjectId',
    ({ fields }) => subjects.rows.find((one) => one.subject_id === fields.subject_id) ?? {},
  )
  api.script<{ params: { id: string } }>('appoint.handleTechnician', ({ fields: { params } }) => {
    // The request identifies the technician by `subject_id`, but the change needs the record's own
    // id. All of `params` is stored as the position, including its `id`.
    const subject = subjects.rows.find((one) => one.subject_id === params.id) ?? refuse('没有该技师')
    subjects.change({ id: subject.id, position: params })
  })

  // The shop is in `shop_id` or in the JSON text `params`, which can also contain a name to search for.
  api.script<Fields & { params?: string }>('Appoint.appintmentList', ({ fields }) => {
    const { page, limit, params = '{}' } = fields
    const { name, shopId } = JSON.parse(params) as { name?: string; shopId?: string }
    const shop_id = fields.shop_id ?? shopId
    const { records, total } = paginate(subjects.rows, { name, shop_id, page, limit })
    return { list: records.map((one) => toBookableSubjectReply(store, one)), count: total }
  })
  api.script<{ appoint_ids: string; project_list: string }>('Appoint.projectPushAppoints', ({ fields }) => {
    const projects = JSON.parse(fields.project_list) as { id: string; name: string }[]
    if (projects.some(({ id }) => goods.get(id).goodsType !== 2)) refuse('只有服务商品可以预约')
    const added = projects.map(({ id, name }): BookableService => ({ project_id: id, project: name }))
    // `map` looks up all the records before the loop changes the first one, so an id that makes
    // the lookup throw leaves every record as it was.
    for (const { id, projects } of fields.appoint_ids.split(',').map(subjects.getIfAllowed))
      subjects.change({ id, projects: [...projects, ...added] })
  })
}
