import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import { getUser } from '@/store/service'
import { appointMethodNames as names } from './methods'

const route = '/php/router/admin'

/** Somebody of a shop who gives a service. */
export interface ServiceStaff {
  appoint_id: string
  /** The customer that he is himself. */
  staff_id?: string | null
  name: string
  /** What he can do, in a few words. */
  skill?: string | null
  /** How much he still has to do. */
  service_order_count?: Code | null
}

interface ServiceStaffSearch {
  project_id: string | undefined
  shop_id: string
  /** A part of the name or the staff number. */
  keyword?: string
}

/** Who of a shop gives a service. The back end knows the method by two spellings. */
export async function selectShopper(
  { keyword, ...params }: ServiceStaffSearch,
  method: 'appoint.selectShopper' | 'appoint.SelectShopper' = names.phpSelectShopper,
): Promise<ScriptReply<ServiceStaff[]>> {
  const reply = await scriptRequest(method, { ...params, keyword: keyword || undefined }, { route })
  const { result } = reply as { result?: { appoint_list?: ServiceStaff[] | null } | null }
  return reply && { ...reply, data: result?.appoint_list ?? [] }
}

interface StaffReassignment {
  order_id?: string
  /** The bookable subject that has the order. */
  id?: string
  /** The bookable subject that gets the order. */
  appoint_id: string
}

export const changeOrderAppoint = (reassignment: StaffReassignment) =>
  scriptRequest(
    names.phpChangeOrderAppoint,
    { ...reassignment, user_id: getUser()?.id },
    { route, writes: true },
  )
