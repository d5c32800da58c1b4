import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { scriptReply, jsonResponse } from '../../framework/replies.ts'
import type { User } from '../shared/session.ts'
import { isManagerOfAppointment } from './appointmentStatus.ts'
import { isStillEmployed, findUserOfBookableSubject, toBookableSubjectReply } from './replies.ts'

interface Search {
  project_id: string
  shop_id: string
  keyword?: string
}

interface HandOver {
  order_id: string
  /** Id of the worker who has the appointment now. `appoint_id` is the id of the new worker. */
  id: string
  appoint_id: string
}

/** Endpoints with which a shop assigns an appointment to one of its workers or puts it into the pool for technicians. */
export const appointmentAssigningEndpoints: EndpointGroup = (api, store) => {
  const { appointments, subjects } = store

  function requireOwnAppointment(user: User | undefined, order_id: string) {
    const appointment = appointments.get(order_id)
    return isManagerOfAppointment(user, appointment) ? appointment : refuse('您没有指派预约单的权限')
  }

  // The app expects the data of this response in `result` instead of `data`.
  api.script<Search>('appoint.selectShopper', ({ fields: { project_id, shop_id, keyword = '' } }) => {
    const appoint_list = subjects.rows
      .filter((one) => one.shop_id === shop_id && [one.id, one.name].join().includes(keyword))
      .filter((one) => isStillEmployed(store, one))
      .filter(({ projects }) => projects.some((project) => project.project_id === project_id))
      .map((one) => ({
        appoint_id: one.id,
        name: one.name,
        /** Id of the worker's consumer account, i.e. the worker's own account as a customer. */
        staff_id: findUserOfBookableSubject(store, one)?.userId ?? '',
        skill: one.projects.map(({ project }) => project).join('、'),
        service_order_count: toBookableSubjectReply(store, one).wait_appoint,
      }))
    return jsonResponse(scriptReply(0, '', { appoint_list }).replace('"data":', '"result":'))
  })

  api.script<HandOver>('appoint.changeOrderAppoint', ({ user, fields: { order_id, id, appoint_id } }) => {
    const appointment = requireOwnAppointment(user, order_id)
    const { shop_id, projects } = subjects.get(appoint_id)
    const isAble = projects.some(({ project_id }) => project_id === appointment.project_id)
    if (shop_id !== appointment.shop_id || !isAble) refuse('该人员不提供此项目')
    appointments.changeIf(
      order_id,
      { status: 6, appoint_id: id },
      { status: 2, appoint_id },
      '该预约单已被指派',
    )
  })

  api.script<{ order_id: string; type: number }>('appoint.pushOrderIntoPool', ({ user, fields }) => {
    const offered_to = Number(fields.type) === 2 ? 2 : 1
    requireOwnAppointment(user, fields.order_id)
    appointments.changeIf(
      fields.order_id,
      { status: 6 },
      { status: 7, appoint_id: '', offered_to },
      '该预约单已被指派',
    )
  })
}
