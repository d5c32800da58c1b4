/*
 * Reads and writes the working times of a shop: its shift plans, the resulting schedule per
 * worker, and the staff to plan for. Plans are read page by page through `getAppointmentList`, and
 * `getShiftPlans` joins those pages into one array. Most other calls are signed script requests,
 * while the staff list comes from a REST endpoint.
 */
import { requireSingleShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import { scriptRequest } from '@/api/clients/signed'
import { loadWholeList } from '@/api/pagedLists'
import type { ReplyEnvelope, ScriptReply } from '@/api/reply'
import type { StaffAccount } from '@/areas/customers/records/staffAccount'
import { ownBookableSubject } from '@/store/records'
import { getUser, isUserOfKind } from '@/store/service'
import type { ShiftSchedulePayload, StaffShiftSchedule } from '../records/schedule'
import type { ShiftPlan } from '../records/shiftPlan'
import { getAppointmentList } from './appointmentList'

const route = '/php/router/admin'
const post = { httpMethod: 'POST', route } as const

/**
 * `getAppointmentList` doesn't add the tenant, so it is passed explicitly. Without a user it is an
 * empty string.
 */
const tenantId = () => getUser()?.tenantId ?? ''

export const appintmentPlanList = (fields: {
  page: number
  limit: number
  shop_id: string | undefined
}): Promise<ScriptReply<{ list: ShiftPlan[]; count: number }>> =>
  getAppointmentList<ShiftPlan>({ ...fields, method: 'Appoint.appintmentPlanList', tenant_id: tenantId() })

type InUse = '1'
type Voided = '3'

export const handleAppintmentPlan = (shiftPlan: { id: string; status: InUse | Voided }) =>
  scriptRequest('Appoint.handleAppintmentPlan', { params: shiftPlan, tenant_id: tenantId() }, post)

/** Loads all shift plans of a shop. */
export const getShiftPlans = (shop_id: string | undefined): Promise<ShiftPlan[]> =>
  loadWholeList<ShiftPlan>(async ({ current: page, size: limit }) => {
    const { data, ...reply } = await appintmentPlanList({ page, limit, shop_id })
    // `loadWholeList` expects `records` and `total`, so `list` and `count` are renamed here. A
    // reply without a list counts as an empty page.
    return { ...reply, data: { records: data?.list ?? [], total: data?.count } }
  })

/** Loads the schedule of the next days for all staff of the selected shop. Clerks may only load their own schedule. */
export function getPlanTime(): Promise<ScriptReply<{ appoint_time?: StaffShiftSchedule[] | null } | null>> {
  // The shop is only required in the second branch, so a clerk's request doesn't depend on a
  // single chosen shop.
  const whose = isUserOfKind(getUser(), 'clerk')
    ? { appoint_id: ownBookableSubject().id ?? '' }
    : { shop_id: requireSingleShopId() }
  return scriptRequest('Appoint.getPlanTime', { ...whose, isGetIdAuto: true }, { route })
}

/**
 * The whole batch travels as one JSON string in `params`, whereas `handleAppintmentPlan` passes an
 * object there.
 */
export const handleBatchScheduling = (shopId: string | undefined, batch: ShiftSchedulePayload) =>
  scriptRequest(
    'appoint.handleBatchScheduling',
    { shopId, params: JSON.stringify(batch) },
    { route, writes: true },
  )

/** Loads all staff of a shop. */
export const getShopuserStaff = (
  shopId: string,
): Promise<ReplyEnvelope<Pick<StaffAccount, 'id' | 'userId' | 'nickName' | 'username'>[] | null>> =>
  restRequest({
    url: '/upms/shopuser/staff',
    params: { shopId },
  })
