import { deliveryRequest } from '@/api/clients/delivery'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope, ScriptReply } from '@/api/reply'
import type { SysUser } from '@/store/service'
import type { DeliveryNote, CustomerOption, LoadingPlan } from '../records/delivery'

// Don't reorder the fields of the requests in this file. They are signed in this order, and the back end may expect it.

const readOnly = { writes: false }

interface LoadingPlanList {
  list: LoadingPlan[] | null
  count: number
}

/** Loading plan (a driver's delivery tour) with its delivery notes of one status. */
export interface LoadingPlanWithNotes {
  plan_info: LoadingPlan
  invoice_list: DeliveryNote[] | null
}

/** Converts a response to the format of paged lists. All delivery notes become rows of a single page. */
export const toDeliveryNoteList = <Plan extends LoadingPlanWithNotes>(reply: ScriptReply<Plan | null>) =>
  reply && { ...reply, data: reply.data && { ...reply.data, list: reply.data.invoice_list, end: true } }

interface DriverLoadingPlan extends LoadingPlanWithNotes {
  search_user_list: CustomerOption[] | null
}

/** Returns a page of loading plans. `departure_time` is the start of a day in epoch seconds, or 0 for all days. */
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

/** Returns the users who can be selected as drivers. The back end stores drivers as warehouse employees (type 6). */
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

/** 1: save the plan as a draft, 2: send it to the driver */
type DraftOrDispatched = '1' | '2'

export const createLoadingPlan = (
  status: DraftOrDispatched,
  plan: NewLoadingPlan,
): Promise<ScriptReply<unknown>> => {
  const { mast_name, mast_id, mast_phone, mast_car_code, departure_time } = plan
  const fields = { status, mast_name, mast_id, mast_phone, mast_car_code, departure_time }
  return deliveryRequest('Wagonplan.addPlan', fields)
}

/** 2: send the draft to the driver, 3: start the transport */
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

export const addDeliveryNotesToLoadingPlan = (
  loadingPlanId: string,
  noteIds: readonly string[],
): Promise<ScriptReply<unknown>> =>
  deliveryRequest('Wagonplan.loadingInvoice', { plan_id: loadingPlanId, invoice_ids: noteIds.join() })

/**
 * Adds a delivery note to a loading plan. After the driver has departed, the same request marks the delivery note as handed over.
 * The empty `shop_id` is filled in before sending. It only makes sure that the shop comes before `plan_id`.
 */
export const loadOrHandOverNote = (loadingPlanId: string, noteId: string): Promise<ScriptReply<unknown>> =>
  deliveryRequest('Wagonplan.loadingInvoice', { shop_id: '', plan_id: loadingPlanId, invoice_ids: noteId })

/**
 * Returns the driver's current loading plan with the delivery notes that still have to be handed over. If the driver has no plan,
 * the response has the `code` 1.
 */
export const getCurrentLoadingPlanOfDriver = (driverId: string): Promise<ScriptReply<DriverLoadingPlan>> =>
  deliveryRequest('Wagonplan.getMastPlanInfo', { mast_id: driverId, invoice_status: '4' }, readOnly)

/**
 * Returns a driver's loading plan with the delivery notes that have the given status. `user_id` is the customer whose delivery
 * notes are returned, or empty for all customers.
 */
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
  /** 1: can't be delivered, 2: refused by the customer */
  status: '1' | '2'
}

export const reportUndeliveredNote = (
  driverId: string,
  { invoice_id, plan_id, status }: UndeliverableOrRefusedNote,
): Promise<ScriptReply<unknown>> =>
  deliveryRequest('Wagonplan.upPlan', { invoice_id, plan_id, status, mast_id: driverId })
