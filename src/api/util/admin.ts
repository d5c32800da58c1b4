import { currentRoute } from '@/platform/router'
import type { Route } from '@/pages'
import { getUser } from '@/store/service'
import { createRequestPHP, limit } from './signed'

/** Here a call that names no user asks for everybody. */
const everybodysPages: Route[] = [
  'adminPackage/pages/technicianUserCenter/index',
  'adminPackage/pages/appointmentList/index',
]

/** In the name of the signed-in user, unless the caller names another. */
export const requestPHP = createRequestPHP({
  user: (given) => given || (everybodysPages.includes(currentRoute()) ? undefined : getUser()?.id),
  inSession: true,
  sortsOutWorkOrders: true,
  limit,
})
