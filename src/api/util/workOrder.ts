import { userInfo } from '@/store/records'
import { createRequestPHP, limit } from './signed'

/** In the name of the user's consumer account, unless the caller names another. */
export const requestPHP = createRequestPHP({
  user: (given) => given || userInfo().id,
  sortsOutWorkOrders: true,
  limit,
  tellsFailures: true,
})
