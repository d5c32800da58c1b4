import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { type Query, paged, table } from '../../frame/rows.ts'
import { idsOf, pick, timeText } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { codePicture } from '../shared/codes.ts'

/** A service that can be booked of somebody. */
interface Project {
  id: string
  name: string
}

/** The kinds of users that customers book. */
const booked = ['2', '3', '7', '8', '9']

/** How appointments stand: 1 to be accepted, 2 accepted, 3 in service, 4 completed, 5 cancelled. */
const statuses = [2, 1, 2, 4, 2, 3, 5]

const staffOf = (shopId: string, { users }: Store) =>
  users.rows
    .filter((user) => booked.includes(user.type) && user.shopIds.includes(shopId))
    .map((user) => ({ staffId: user.id, staffName: user.nickName }))

/** One for each service that is paid for, where somebody can give it. */
function sampleAppointments(store: Store) {
  const id = idsOf('appointorder')
  const { orders, shops } = store
  const services = orders.rows.filter(
    ({ isPay, orderType, shopId }) => orderType === 2 && isPay === '1' && staffOf(shopId, store).length,
  )
  return services.map(({ shopId, userId, userName, createTime, paymentTime }, index) => {
    const { staffId, staffName } = pick(staffOf(shopId, store), index)
    const orderId = id()
    return {
      id: orderId,
      orderId,
      status: pick(statuses, index),
      shopId,
      shopName: shops.get(shopId).name,
      shopStaffId: staffId,
      shopStaff: staffName,
      userId,
      contact: userName,
      appointTime: timeText(Date.parse(createTime) + 2 * 86_400_000),
      createdAt: createTime,
      payTime: paymentTime,
    }
  })
}

export const appointments: Part = (api, store) => {
  const appointments = table(sampleAppointments(store))

  api.get('/workorder/appointOrder/detail', ({ query }) => appointments.get(query.orderId))
  api.get('/workorder/appointOrder/qrDetail', ({ query }) => {
    const { orderId, userId } = appointments.get(query.orderId)
    return { url: codePicture(JSON.stringify({ order_id: orderId, user_id: userId })) }
  })
  api.post('/workorder/appointOrder/writeOff', ({ body }) => {
    const { id: shopStaffId, nickName: shopStaff } = store.users.get(body.writeOffUserId)
    const done = { status: 4, shopStaffId, shopStaff }
    appointments.step(body.orderId, { status: 2 }, done, '该订单已取消或者不可用！')
  })
  api.get('/workorder/appointShopStaff/adminGetShopStaff', ({ query }) => staffOf(query.shopId ?? '', store))

  api.script<{ shop_id?: string; user_id?: string }>('Appoint.orderStatisticsHead', ({ fields }) => {
    const { shop_id, user_id } = fields
    const mine = appointments.rows.filter(
      (one) => one[user_id ? 'shopStaffId' : 'shopId'] === (user_id ?? shop_id),
    )
    const count = (status: number) => mine.filter((one) => one.status === status).length
    return { order_status_1: count(1), order_status_2: count(2), order_status_3: count(3) }
  })

  /** By what customers book a user. */
  const subjectId = idsOf('appoint')
  const subjects = store.users.rows
    .filter((user) => booked.includes(user.type))
    .map((user) => ({
      id: subjectId(),
      subject_id: user.id,
      name: user.nickName,
      position: {},
      projects: [] as Project[],
    }))
  api.script<{ subject_id: string }>(
    'appoint.getAppointInfoBySubjectId',
    ({ fields }) => subjects.find((one) => one.subject_id === fields.subject_id) ?? {},
  )
  api.script<{ params: { id: string } }>('appoint.handleTechnician', ({ fields: { params } }) => {
    const subject = subjects.find((one) => one.subject_id === params.id) ?? refuse('没有该技师')
    subject.position = params
  })

  // A search comes as a record, which an address carries as text.
  api.script<Query>('Appoint.appintmentList', ({ fields: { shop_id = '', page, limit, params = '{}' } }) => {
    const { name = '' } = JSON.parse(params) as { name?: string }
    const staff = staffOf(shop_id, store)
    const found = subjects.filter((one) => staff.some(({ staffId }) => staffId === one.subject_id))
    const { records, total } = paged(found, { name, page, limit })
    return { list: records.map((one) => ({ appoint_id: one.id, appoint_name: one.name })), count: total }
  })
  api.script<{ appoint_ids: string; project_list: string }>('Appoint.projectPushAppoints', ({ fields }) => {
    const projects = JSON.parse(fields.project_list) as Project[]
    if (projects.some(({ id }) => store.goods.get(id).goodsType !== 2)) refuse('只有服务商品可以预约')
    for (const id of fields.appoint_ids.split(',')) {
      const subject = subjects.find((one) => one.id === id) ?? refuse('预约主体不存在')
      subject.projects.push(...projects)
    }
  })
}
