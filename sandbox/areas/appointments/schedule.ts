import type { EndpointGroup } from '../../api.ts'
import { type Fields, paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'
import type { ShiftPlan } from './plans.samples.ts'
import { type BookableSubjectSlot, countBookings, addDays, slotsOfPlan } from './slots.ts'
import type { BookableSubject } from './subjects.samples.ts'

interface Entry {
  date_time: string[]
  /** Id of the shift plan. Missing for a day off. */
  plan_id?: string
  user_list: { appoint_id: string }[]
}

const week = [0, 1, 2, 3, 4, 5, 6]
const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

/** Endpoints for the work schedule and for the time slots that customers can book. */
export const scheduleEndpoints: EndpointGroup = (api, store) => {
  const { shiftPlans: plans, slots, subjects } = store
  /** Ids of the assigned shift plans. The key is "<id of the worker, room or device> <day>". An empty id means a day off. */
  const planned = new Map<string, string>()

  const today = () => timeText().slice(0, 10)
  const findSlots = (appoint_id: string, day?: string) =>
    slots.rows.filter((one) => one.appoint_id === appoint_id && one.day === (day ?? one.day))

  /**
   * Assigns a shift plan to a worker, a room or a device for one day. Time slots that exist in both the old and the new plan are
   * kept, so closed slots stay closed.
   */
  function assignPlan({ id: appoint_id }: BookableSubject, day: string, plan?: ShiftPlan) {
    const before = findSlots(appoint_id, day)
    const times = plan ? slotsOfPlan(plan, day) : []
    for (const { id, time_frame } of before)
      if (!times.some((one) => one.time_frame === time_frame)) slots.remove(id)
    for (const time of times) {
      const places = plan!.appointment_num
      const same = before.find((one) => one.time_frame === time.time_frame)
      if (same) slots.change({ id: same.id, places })
      else slots.add({ ...time, appoint_id, day, places, status: 1 })
    }
    planned.set(`${appoint_id} ${day}`, plan?.id ?? '')
  }

  // In the sample schedule, each worker and room has one day off: today or six days from now. Future sample appointments are only
  // on the days in between.
  subjects.rows.forEach((subject, index) => {
    const plan = plans.rows.find((one) => one.shop_id === subject.shop_id)
    for (const days of week)
      assignPlan(subject, addDays(today(), days), days === (index % 2) * 6 ? undefined : plan)
  })

  api.script<Fields>('Appoint.appintmentPlanList', ({ fields }) => {
    const { records, total } = paginate(plans.rows, fields)
    return { list: records, count: total }
  })
  api.script<{ params: { id: string; status: string } }>('Appoint.handleAppintmentPlan', ({ fields }) => {
    const { id, status } = fields.params
    if (status === '1') plans.changeIf(id, { status: [2, 3] }, { status: 1 }, '该班次已生效')
    else plans.changeIf(id, { status: 1 }, { status: 3 }, '该班次未生效')
  })

  function toScheduledDay(appoint_id: string, day: string) {
    const plan_id = planned.get(`${appoint_id} ${day}`)
    const time_frame_name = plan_id ? plans.get(plan_id).name : plan_id === undefined ? '未排班' : '休息'
    return { date: day, week_name: weekdays[new Date(day).getUTCDay()], time_frame_name, plan_id }
  }
  api.script<{ shop_id?: string; appoint_id?: string }>('Appoint.getPlanTime', ({ user, fields }) => {
    const { shop_id, appoint_id } = fields
    if (appoint_id !== undefined && user?.type !== '3') refuse('只有店员可以查看个人排班')
    const asked = subjects.rows.filter((one) =>
      appoint_id === undefined ? one.shop_id === (shop_id ?? one.shop_id) : one.id === appoint_id,
    )
    return {
      appoint_time: asked.map(({ id, name, avatar, subject_id }) => ({
        appoint_id: id,
        staff_id: subject_id,
        name,
        avatar,
        appoint_user_phone: store.users.rows.find((one) => one.id === subject_id)?.phone ?? null,
        time_list: week.map((days) => toScheduledDay(id, addDays(today(), days))),
      })),
    }
  })

  api.script<{ shopId: string; params: string }>('appoint.handleBatchScheduling', ({ fields }) => {
    const entries = JSON.parse(fields.params) as Entry[]
    if (!entries.length) refuse('请选择班次')
    const chosen = entries.flatMap(({ date_time, plan_id, user_list }) =>
      user_list.flatMap(({ appoint_id }) =>
        date_time.map((day) => ({
          subject: subjects.getIfAllowed(appoint_id),
          day,
          plan: plan_id ? plans.get(plan_id) : undefined,
        })),
      ),
    )
    // If the request contains a day several times, the last entry counts.
    const last = [...new Map(chosen.map((one) => [`${one.subject.id} ${one.day}`, one])).values()]
    for (const { subject, day, plan } of last) {
      if (subject.shop_id !== fields.shopId) refuse('只能为本店员工排班')
      if (plan && (plan.shop_id !== fields.shopId || plan.status !== 1))
        refuse(`${plan.name}未生效，不能排班`)
      if (day < today()) refuse(`${day}已过，不能排班`)
      const times = plan ? slotsOfPlan(plan, day) : []
      const isKept = ({ from }: BookableSubjectSlot) =>
        times.some((time) => time.from <= from && from < time.until)
      if (findSlots(subject.id, day).some((slot) => countBookings(store, slot) && !isKept(slot)))
        refuse(`${day}已有顾客预约，不能改为${plan?.name ?? '休息'}`)
    }
    for (const { subject, day, plan } of last) assignPlan(subject, day, plan)
  })

  api.script<{ appoint_id: string }>('appoint.getAppointPlanTimeList', ({ fields }) => {
    // Includes today, later days, and yesterday if yesterday's night shift is still running.
    const coming = findSlots(fields.appoint_id).filter(
      ({ day, until }) => day >= today() || until > timeText(),
    )
    const days = [...new Set(coming.map(({ day }) => day))].sort()
    return { appoint_time: days.length ? days : null }
  })
  api.script<{ appoint_id: string; limit_date_time: string }>('Appoint.getAppointPlanTime', ({ fields }) => {
    const ofDay = findSlots(fields.appoint_id, fields.limit_date_time)
    const time_list = ofDay
      .sort((a, b) => (a.from < b.from ? -1 : 1))
      .map((slot) => ({
        id: slot.id,
        time_frame: slot.time_frame,
        appoint_num: slot.places,
        already_appoint_num: countBookings(store, slot),
        status: slot.status,
      }))
    return { appoint_time: [{ date: fields.limit_date_time, time_list }] }
  })
  api.script<{ scheduling_id: string; status: 1 | 2 }>('appoint.updateSchedulingStatus', ({ fields }) => {
    const { scheduling_id, status } = fields
    subjects.getIfAllowed(slots.get(scheduling_id).appoint_id)
    slots.changeIf(scheduling_id, { status: status === 1 ? 2 : 1 }, { status })
  })
}
