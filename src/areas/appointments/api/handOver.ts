import { requestPHP } from '@/api/util/admin'
import type { Code } from '@/common/codes'
import { currentShop } from '@/store/records'
import { getUser } from '@/store/service'
import { appointMethodNames as names } from './methods'

const route = '/php/router/admin'

/** Somebody who could serve what is booked. */
export interface Candidate {
  appoint_id: string
  name: string
  /** What he can do, in a few words. */
  skill?: string | null
  /** How much he still has to do. */
  service_order_count?: Code | null
}

/** By a part of the name or the staff number. */
export async function selectShopper(project_id: string | undefined, keyword: string) {
  const fields = {
    project_id,
    shop_id: currentShop().id,
    user_id: getUser()?.id,
    keyword: keyword || undefined,
  }
  const reply = await requestPHP(names.phpSelectShopper, fields, { route })
  const { result } = Object(reply) as { result?: { appoint_list?: Candidate[] | null } | null }
  return reply && { ...reply, data: result?.appoint_list ?? [] }
}

/** `id` is who has the order, `appoint_id` who gets it. */
export const changeOrderAppoint = (fields: { order_id?: string; id?: string; appoint_id: string }) =>
  requestPHP(names.phpChangeOrderAppoint, { ...fields, user_id: getUser()?.id }, { route, writes: true })
