import { deliveryRequest } from '@/api/clients/delivery'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope, ScriptReply } from '@/api/reply'
import type { SysUser } from '@/store/service'
import type { DeliveryNote, CustomerOption, LoadingPlan } from '../records/delivery'

// The signature covers the fields in their order.

const readOnly = { writes: false }

interface LoadingPlanList {
  list: LoadingPlan[] | null
  count: number
}

/** A plan with its notes in one state, all at once. */
export interface LoadingPlanWithNotes {
  plan_info: LoadingPlan
  invoice_list: DeliveryNote[] | null
}

/** As an answer for a paged list: its rows are the notes, and no page follows. An empty body stays one. */
export const toDeliveryNoteList = <Plan extends LoadingPlanWithNotes>(reply: ScriptReply<Plan | null>) =>
  reply && { ...reply, data: reply.data && { ...reply.data, list: reply.data.invoice_list, end: true } }

interface DriverLoadingPlan extends LoadingPlanWithNotes {
  search_user_list: CustomerOption[] | null
}

/** `departure_time` is the start of a day, 0 for every day. */
export const getLoadingPlans = ({
  status,
  current,
  size,
  departure_time,
}: Page & { status: number; departure_time: number }): Promise<ScriptReply<LoadingPlanList>> =>
  deliveryRequest(
    'Wagonplan.getPlanList',
    { status, currentPage: current, perPage: size, departure_time },
    readOnly,
  )

/** Whom a plan can be given to. The back end has them among the warehouse's staff. */
export const getDrivers = (): Promise<ReplyEnvelope<PagedReply<SysUser>>> =>
  restRequest({
    url: '/upms/user/page',
    data: { type: '6', size: '9999', current: '1', username: '' },
  })

export interface NewLoadingPlan {
  mast_name: string
  mast_id: string
  mast_phone: string
  mast_car_code: string
  departure_time: number
}

/** 1 keeps the plan as a draft, 2 hands it to its driver. */
type DraftOrDispatched = '1' | '2'

export const createLoadingPlan = (
  status: DraftOrDispatched,
  plan: NewLoadingPlan,
): Promise<ScriptReply<unknown>> => {
  const { mast_name, mast_id, mast_phone, mast_car_code, departure_time } = plan
  const fields = { status, mast_name, mast_id, mast_phone, mast_car_code, departure_time }
  return deliveryRequest('Wagonplan.addPlan', fields)
}

/** 2 hands a draft to its driver, 3 lets the driver set off. */
export type DispatchedOrDeparted = '2' | '3'

export const updateLoadingPlanStatus = (
  loadingPlanId: string,
  status: DispatchedOrDeparted,
): Promise<ScriptReply<unknown>> => deliveryRequest('Wagonplan.editPlan', { plan_id: loadingPlanId, status })

export const deleteLoadingPlan = (loadingPlanId: string): Promise<ScriptReply<unknown>> =>
  deliveryRequest('Wagonplan.delPlan', { plan_id: loadingPlanId })

export const getLoadingPlanWithNotes = (
  loadingPlanId: string,
  noteStatus: number,
): Promise<ScriptReply<LoadingPlanWithNotes>> =>
  deliveryRequest('Wagonplan.getPlanInfo', { plan_id: loadingPlanId, invoice_status: noteStatus }, readOnly)

/** Puts notes onto a plan that is being loaded. */
export const addDeliveryNotesToLoadingPlan = (
  loadingPlanId: string,
  noteIds: readonly string[],
): Promise<ScriptReply<unknown>> =>
  deliveryRequest('Wagonplan.loadingInvoice', { plan_id: loadingPlanId, invoice_ids: noteIds.join() })

/**
 * The same for one note, such as that of a scanned code; on the road it is handed over. The client fills in the shop, which
 * the service expects before the plan.
 */
export const loadOrHandOverNote = (loadingPlanId: string, noteId: string): Promise<ScriptReply<unknown>> =>
  deliveryRequest('Wagonplan.loadingInvoice', { shop_id: '', plan_id: loadingPlanId, invoice_ids: noteId })

/** What a driver has to do now, with the notes on the road; refused when there is nothing. */
export const getCurrentLoadingPlanOfDriver = (driverId: string): Promise<ScriptReply<DriverLoadingPlan>> =>
  deliveryRequest('Wagonplan.getMastPlanInfo', { mast_id: driverId, invoice_status: '4' }, readOnly)

/** One of the driver's plans, with a customer's notes in one state; without `user_id` those of all. */
export const getLoadingPlanOfDriver = (
  driverId: string,
  {
    invoice_status,
    plan_id,
    user_id,
  }: { invoice_status: number; plan_id: string; user_id: CustomerOption['user_id'] },
): Promise<ScriptReply<DriverLoadingPlan>> =>
  deliveryRequest(
    'Wagonplan.getMastPlanInfo',
    { invoice_status, plan_id, user_id, mast_id: driverId },
    readOnly,
  )

/** What a driver has delivered. */
export const getDeliveredLoadingPlansOfDriver = ({
  current,
  size,
  mast_id,
}: Page & { mast_id: string }): Promise<ScriptReply<LoadingPlanList>> =>
  deliveryRequest(
    'Wagonplan.getMastPlanList',
    { currentPage: current, perPage: size, status: '4', mast_id },
    readOnly,
  )

interface UndeliverableOrRefusedNote {
  invoice_id: string
  plan_id: string
  /** 1: the note cannot be delivered, 2: the customer refuses it. */
  status: '1' | '2'
}

export const reportUndeliveredNote = (
  driverId: string,
  { invoice_id, plan_id, status }: UndeliverableOrRefusedNote,
): Promise<ScriptReply<unknown>> =>
  deliveryRequest('Wagonplan.upPlan', { invoice_id, plan_id, status, mast_id: driverId })
