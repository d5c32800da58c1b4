/*
 * Serves the loading plans of delivery tours, from the draft to the handover of the last parcel,
 * along with a list of the users who can be picked. A plan moves through the statuses 1 (draft), 2
 * (loading), 3 (under way) and 4 (delivered). Its delivery notes go from 2 (in the warehouse)
 * through 3 (loaded) and 4 (under way) to 5 or 6. The link between them is stored on the note, as
 * `plan_id`, so counts and customer lists are worked out from the notes at each request. Departure
 * moves the plan and its notes together, and `settle` closes the plan after its last note.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Query, paginate, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { newId } from '../../framework/values.ts'
import type { LoadingPlan } from './deliveries.samples.ts'
import { distinctCustomers, withoutGoodsList } from './deliveryNotes.ts'

const nowInSeconds = () => Math.floor(Date.now() / 1000)
/**
 * Expects a Chinese character, a letter, an optional dot or space and then 5 or 6 letters or
 * digits. Lower case is accepted: "苏e·12345" is compared as "苏E·12345". Missing text fails the
 * pattern.
 */
const isLicensePlate = (text = '') =>
  /^[\u4e00-\u9fa5][A-Z][·\s]?[A-Z0-9]{5,6}$/.test(text.trim().toUpperCase())

export const loadingPlanEndpoints: EndpointGroup = (api, { deliveryNotes, loadingPlans, shops, users }) => {
  const notesOnPlan = (plan: LoadingPlan) => deliveryNotes.rows.filter((note) => note.plan_id === plan.id)

  function planInfo(plan: LoadingPlan) {
    const notes = notesOnPlan(plan)
    const count = (status: number) => notes.filter((note) => note.status === status).length
    const { address, checkAccountMan, checkAccountPhone } = shops.get(plan.shop_id)
    return {
      ...plan,
      parcel_num: notes.length,
      wait_count: count(3),
      ing_count: count(4),
      end_count: count(5),
      return_count: count(6),
      load_address: address,
      load_username: checkAccountMan,
      load_phone: checkAccountPhone,
    }
  }

  /** Returns a page of loading plans (delivery tours), latest first. */
  function planList(plans: LoadingPlan[], page: Query) {
    // `reverse` works in place, so `plans` has to be an array whose order nobody else relies on.
    const { records, total } = paginate(plans.reverse(), page)
    return { list: records.map(planInfo), count: total }
  }

  /** Returns a loading plan with its delivery notes. The notes are filtered by status and customer. */
  const planWith = (plan: LoadingPlan, { invoice_status, user_id }: Query) => ({
    plan_info: planInfo(plan),
    invoice_list: filterAndSort(notesOnPlan(plan), { status: invoice_status, user_id }).map(withoutGoodsList),
    search_user_list: distinctCustomers(notesOnPlan(plan)),
  })

  api.script<Query>('Wagonplan.getPlanList', ({ fields }) => {
    const { status, shop_id, departure_time, currentPage = '', perPage = '' } = fields
    // A missing, non-numeric or zero time becomes an empty filter value instead of `NaN`.
    const day = Number(departure_time) || ''
    return planList(filterAndSort(loadingPlans.rows, { status, shop_id, departure_time: day }), {
      currentPage,
      perPage,
    })
  })
  api.script<Query>('Wagonplan.getMastPlanList', ({ fields }) => {
    const { status, mast_id, currentPage = '', perPage = '' } = fields
    // Without a driver id, the filter looks for "-" rather than receiving an empty value.
    return planList(filterAndSort(loadingPlans.rows, { status, mast_id: mast_id || '-' }), {
      currentPage,
      perPage,
    })
  })

  api.script<Query>('Wagonplan.getPlanInfo', ({ fields }) =>
    planWith(loadingPlans.get(fields.plan_id), fields),
  )
  // Returns one loading plan of a driver. Without `plan_id`, this is the plan that the driver is delivering or, if there isn't
  // one, the plan that is being loaded.
  api.script<Query>('Wagonplan.getMastPlanInfo', ({ fields }) => {
    // Only the driver's own plans are searched, so the `plan_id` of another driver's plan ends in
    // the refusal below.
    const own = loadingPlans.rows.filter((plan) => plan.mast_id === fields.mast_id)
    const plan = fields.plan_id
      ? own.find((one) => one.id === fields.plan_id)
      : (own.find((one) => one.status === 3) ?? own.find((one) => one.status === 2))
    return plan ? planWith(plan, fields) : refuse('暂无运单')
  })

  api.script<Query>('Wagonplan.addPlan', ({ fields }) => {
    const { status, shop_id = '', mast_id = '', mast_name = '', mast_phone = '', mast_car_code = '' } = fields
    if (!users.rows.some((user) => user.id === mast_id)) refuse('司机不存在')
    if (!isLicensePlate(mast_car_code)) refuse('车牌号码不正确')
    // The shop and the departure time are checked while the row is being built. That happens
    // before `push` runs, so a refusal there adds no plan.
    loadingPlans.rows.push({
      id: newId().slice(0, 18),
      shop_id: shops.getIfAllowed(shop_id).id,
      status: status === '2' ? 2 : 1,
      mast_id,
      mast_name,
      mast_phone,
      mast_car_code,
      departure_time: Number(fields.departure_time) || refuse('请选择发车时间'),
      add_time: nowInSeconds(),
      start_time: 0,
      delivery_time: 0,
    })
  })
  api.script<Query>('Wagonplan.editPlan', ({ fields: { plan_id, status } }) => {
    if (status === '2') return void loadingPlans.changeIf(plan_id, { status: 1 }, { status: 2 })
    if (status !== '3') refuse('装车计划状态不正确')
    const notes = notesOnPlan(loadingPlans.get(plan_id))
    if (!notes.length) refuse('还没有装车的包裹')
    // The plan is changed before its notes, so the condition on its status is checked before any
    // note is touched.
    loadingPlans.changeIf(plan_id, { status: 2 }, { status: 3, start_time: nowInSeconds() })
    for (const { id } of notes) deliveryNotes.change({ id, status: 4 })
  })
  api.script<Query>('Wagonplan.delPlan', ({ fields: { plan_id } }) => {
    // Notes can only be loaded from status 2 on, so deleting a draft leaves no loaded notes
    // behind.
    if (loadingPlans.get(plan_id).status !== 1) refuse('只能删除草稿')
    loadingPlans.remove(plan_id)
  })

  /**
   * Marks a delivery note as handed over (status 5) or returned (status 6). After the last delivery note, the loading plan is
   * marked as delivered.
   */
  function settle(plan: LoadingPlan, noteId: string, status: 5 | 6) {
    if (deliveryNotes.get(noteId).plan_id !== plan.id) refuse('该包裹不在此运单中')
    deliveryNotes.changeIf(noteId, { status: 4 }, { status }, '该包裹已处理')
    // The notes are read again here, so the one just changed is included. With the statuses 5, 6
    // and 4 the plan stays open; once the last note gets 5 or 6, the plan is closed.
    if (notesOnPlan(plan).every((note) => note.status > 4))
      loadingPlans.changeIf(plan.id, { status: 3 }, { status: 4, delivery_time: nowInSeconds() })
  }

  // Adds delivery notes to a loading plan. After the driver has departed, the same request marks the delivery notes as handed
  // over.
  api.script<Query>('Wagonplan.loadingInvoice', ({ user, fields: { plan_id, invoice_ids = '' } }) => {
    const plan = loadingPlans.get(plan_id)
    // Empty text gives a list with one empty id, not an empty list.
    const ids = invoice_ids.split(',')
    if (plan.status === 3) {
      if (user?.id !== plan.mast_id) refuse('只有司机本人可以出库')
      for (const id of ids) settle(plan, id, 5)
      return
    }
    if (plan.status !== 2) refuse('该装车计划不能装车')
    // All notes are checked before the first one is changed, so a single note outside the
    // warehouse keeps the whole batch from being loaded.
    const gone = ids.find((id) => deliveryNotes.get(id).status !== 2)
    if (gone) refuse(`发货单${gone}不在仓库中`)
    const { departure_time } = plan
    for (const id of ids) deliveryNotes.change({ id, status: 3, plan_id, departure_time })
  })
  api.script<Query>('Wagonplan.upPlan', ({ fields: { plan_id, invoice_id = '', mast_id } }) => {
    const plan = loadingPlans.get(plan_id)
    if (plan.mast_id !== mast_id) refuse('只能处理自己的运单')
    settle(plan, invoice_id, 6)
  })

  api.get('/upms/user/page', ({ query }) => {
    const { records, ...page } = paginate(
      users.rows.filter((user) => !user.closed),
      query,
    )
    // The copy overrides `password`, so the stored one isn't sent along.
    return { ...page, records: records.map((user) => ({ ...user, password: undefined })) }
  })
}
