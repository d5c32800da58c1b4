import { requireSingleShopId } from '@/api/chosenShop'
import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { ownBookableSubject } from '@/store/records'
import { getUser, isUserOfKind } from '@/store/service'
import type { AppointmentStatus, AppointOrder } from '../records/appointment'
import { toStatusChangePayload } from '../records/statusChange'
import { getAppointmentList } from './appointmentList'
import { appointMethodNames as names } from './methods'

const route = '/php/router/admin'
const post = { httpMethod: 'POST', route } as const

/** Loads a page of appointments. Clerks get their own appointments, other users get all appointments of the shop. */
export async function appointOrderList(params: {
  page: number
  limit: number
  status: AppointmentStatus
}): Promise<ScriptReply<{ list?: AppointOrder[] | null; count?: number } | null>> {
  const shop_id = requireSingleShopId()
  const isClerk = isUserOfKind(getUser(), 'clerk')
  const own = { appoint_id: ownBookableSubject().id }
  return scriptRequest<{ list?: AppointOrder[] | null; count?: number } | null>(
    'Appoint.appointOrderList',
    { otherQuery: isClerk ? own : {}, shop_id, ...(isClerk ? own : { shopId: shop_id }), ...params },
    // If the request contained the user's id, the back end would only return the user's own appointments.
    { ...post, keepUser: false, writes: false },
  )
}

export async function getAppointment(order_id: string) {
  const reply = await getAppointmentList<AppointOrder>({
    page: 1,
    limit: 1,
    tenant_id: getUser()?.tenantId ?? '',
    order_id,
    method: names.phpAppointOrderList,
  })
  // If `order_id` is empty, the back end returns any appointment. So the id in the response is compared with the requested one.
  return reply && { ...reply, data: reply.data?.list?.find((one) => is(one.order_id, order_id)) }
}

const updateAppointOrder = (fields: object) =>
  scriptRequest('Appoint.updateAppointOrder', { ...fields }, post)

export const setAppointmentAcceptedOrCancelled = ({ order_id, staff_id }: AppointOrder, status: 2 | 5) =>
  updateAppointOrder({ params: { order_id, staff_id, status } })

/** Changes the status of an appointment and records the user who changed it. */
export const changeAppointmentStatus = (order: AppointOrder, status: Code) =>
  updateAppointOrder({
    shop_id: order.shop_id,
    id: getUser()?.id,
    params: toStatusChangePayload(order, status),
  })

interface StartedService {
  order_id: string
  /** Id of the worker who serves the customer. */
  user_id: string
}

export const shopUseAppointOrder = (startedService: StartedService) =>
  scriptRequest(
    names.phpUpdateAppointOrder,
    { ...startedService },
    {
      httpMethod: 'POST',
      route: '/php/router/service',
    },
  )

type AllTechnicians = 1
type PartnerTechnicians = 2

export const pushOrderIntoPool = (order_id: string, offeredTo: AllTechnicians | PartnerTechnicians) =>
  scriptRequest(names.phpAdminPushOrderIntoPool, { order_id, user_id: getUser()?.id, type: offeredTo }, post)
