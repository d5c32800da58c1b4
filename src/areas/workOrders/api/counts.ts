import { requestPHP } from '@/api/util/admin'

/** The counts are the worker's, whoever is signed in. */
const everybody = { user_id: '0' }
const reading = { httpMethod: 'POST', writes: false } as const

/** Work orders of a stage, 2 to be taken, 3 in service, 4 completed: those that a worker has, or may still get. */
export const getWorkOrderList = (fields: {
  page: number
  limit: number
  worker_id: string
  order_type: 2 | 3 | 4
  is_self: 0 | 1
}) =>
  requestPHP<{ total?: number } | null>(
    'OrderMatching.order_GetWorkOrderList',
    { ...fields, ...everybody },
    reading,
  )

/** How many orders stand at a status: 51 to be served, 52 in service, 73 completed. */
export interface StatusCount {
  status_txt: string
  status: number | string
  order_count: number | string
}

export const getOrderStatusCount = (fields: { worker_id: string }) =>
  requestPHP<StatusCount[] | null>(
    'OrderMatching.order_getOrderStatusCount',
    { ...fields, ...everybody },
    reading,
  )

/** The same for a team. */
export interface TeamStatusCount {
  status_txt: string
  key: number | string
  count: number | string
}

export const getTeamOrderCount = (fields: { to_uid: string }) =>
  requestPHP<TeamStatusCount[] | null>(
    'OrderMatching.worker_getTeamOrderCount',
    { ...fields, ...everybody },
    reading,
  )
