import { requireSingleShopId, requireSingleShopIdIfAny } from '@/api/chosenShop'
import { getStoreId, scriptRequest } from '@/api/clients/signed'
import type { Page, ScriptReply } from '@/api/reply'
import { ownBookableSubject } from '@/store/records'
import type { AppointOrder } from '../records/appointment'
import { getAppointmentList } from './appointmentList'
import { appointMethodNames as names } from './methods'

const route = '/php/router/admin'

export interface PoolSearch {
  /** Sorting by distance. asc: nearest first, desc: farthest first. */
  sort: 'asc' | 'desc'
  latitude?: number
  longitude?: number
  /** Ids of services, separated by commas. */
  project_id?: string
}

/**
 * Loads the open appointments that technicians can take (the pool) near a location. Each row says whether the user is allowed to
 * take the appointment.
 */
export const getPooledOrders = async (
  { current: page, size: limit }: Page,
  { sort, ...search }: PoolSearch,
): Promise<ScriptReply<{ list: AppointOrder[]; count: number }>> =>
  getAppointmentList<AppointOrder>({
    page,
    limit,
    method: 'Appoint.appointOrderList',
    shop_id: requireSingleShopIdIfAny(),
    tenant_id: getStoreId(),
    seize_list: 1,
    status: 7,
    distance: 300_000,
    sort,
    current_appoint_id: ownBookableSubject().id ?? '',
    ...search,
  })

/**
 * Loads the appointments that the user has taken from the pool. Shop owners also get their shop's appointments that other
 * technicians have taken.
 */
export const getSeizeOrderRecord = async ({
  current: page,
  size: limit,
}: Page): Promise<ScriptReply<{ list: AppointOrder[]; count: number } | never[] | null>> => {
  const shop_id = requireSingleShopIdIfAny()
  return scriptRequest<{ list: AppointOrder[]; count: number } | never[] | null>(
    names.phpOrderRecord,
    { page, limit, appoint_id: ownBookableSubject().id ?? '', shop_id, current_shop_id: shop_id },
    { route },
  )
}

interface BookableShopService {
  project_id: string
  project: string
}

/** Returns all services of the current shop. */
export async function getProject(): Promise<ScriptReply<BookableShopService[] | null | undefined>> {
  const reply = await scriptRequest(
    names.phpAdminGetProject,
    { page: 1, limit: 10_000, shop_id: requireSingleShopId() },
    { route },
  )
  return reply && { ...reply, data: (reply as { result?: BookableShopService[] | null }).result }
}

type PooledOrder = Pick<AppointOrder, 'order_id' | 'shop_id'>

const createPoolRequest =
  (method: string, more: (order: PooledOrder) => object = () => ({})) =>
  (order: PooledOrder) =>
    scriptRequest(
      method,
      { order_id: order.order_id, appoint_id: ownBookableSubject().id, ...more(order) },
      { httpMethod: 'POST', route },
    )

export const seizeOrderFromPool = createPoolRequest(names.phpSeizeOrderFromPool)
export const rollbackOrderFromPool = createPoolRequest(names.phpRollbackOrderFromPool)
export const moveOrderOutOffPool = createPoolRequest(names.adminMoveOrderOutOffPool, ({ shop_id }) => ({
  shop_id,
}))
