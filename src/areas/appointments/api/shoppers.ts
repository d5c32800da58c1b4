import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import { getUser } from '@/store/service'
import { appointMethodNames as names } from './methods'

const route = '/php/router/admin'

/** A worker of a shop who offers a certain service. */
export interface ServiceStaff {
  appoint_id: string
  /** Id of the worker's consumer account, i.e. the worker's own account as a customer. */
  staff_id?: string | null
  name: string
  /** Short description of the worker's skills. */
  skill?: string | null
  /** Number of the worker's open appointments. */
  service_order_count?: Code | null
}

interface ServiceStaffSearch {
  project_id: string | undefined
  shop_id: string
  /** Part of the name or of the staff number. */
  keyword?: string
}

/** Loads the workers of a shop who offer a service. */
export async function selectShopper(
  { keyword, ...params }: ServiceStaffSearch,
  // The back end accepts both spellings.
  method: 'appoint.selectShopper' | 'appoint.SelectShopper' = names.phpSelectShopper,
): Promise<ScriptReply<ServiceStaff[]>> {
  const reply = await scriptRequest(method, { ...params, keyword: keyword || undefined }, { route })
  const { result } = reply as { result?: { appoint_list?: ServiceStaff[] | null } | null }
  return reply && { ...reply, data: result?.appoint_list ?? [] }
}

interface StaffReassignment {
  order_id?: string
  /** Id of the current worker of the appointment. */
  id?: string
  /** Id of the new worker of the appointment. */
  appoint_id: string
}

export const changeOrderAppoint = (reassignment: StaffReassignment) =>
  scriptRequest(
    names.phpChangeOrderAppoint,
    { ...reassignment, user_id: getUser()?.id },
    { route, writes: true },
  )
