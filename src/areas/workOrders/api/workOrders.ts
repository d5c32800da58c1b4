import { workOrderRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { TopUpRequest } from '../records/topUp'
import type { WorkOrder } from '../records/workOrder'
import type { StatusName, WorkOrderDetail } from '../records/workOrderDetail'

const post = { httpMethod: 'POST' } as const
const reading = { ...post, writes: false }

export interface WorkOrderFilter {
  /**
   * Id of the worker whose orders are listed if `is_self` is 1. These requests have the `user_id` "0" instead of the user's id.
   */
  worker_id?: string
  user_id?: string
  /** User id of an agent, to list only the orders of the workers in the agent's team. */
  to_uid?: string
  status: number | ''
  /** 2: open orders, 3: in service, 4: completed. */
  order_type: 2 | 3 | 4 | ''
  /** 1: orders that the worker has accepted, 0: orders without a worker. */
  is_self: 0 | 1
  total_amount_min?: string
  total_amount_max?: string
  orderBy?: 'create_time' | 'total_amount'
  orderSort?: 'asc' | 'desc'
}

export const getWorkOrderList = (
  fields: WorkOrderFilter & { page: number; limit: number },
): Promise<ScriptReply<{ list?: WorkOrder[] | null; total?: number | string } | null>> =>
  workOrderRequest('OrderMatching.order_GetWorkOrderList', { ...fields }, reading)

export type WorkOrderCommand =
  | 'OrderReceiving'
  | 'Assign'
  | 'CancelWork'
  | 'WorkerOffer'
  | 'WorkerConfirm'
  | 'StartService'
  | 'WorkDynamic'
  | 'CompleteService'
  | 'SupPrice'
  | 'GetServiceData'
  | 'AcceptanceService'
  | 'SeeWork'
  | 'SeeCheck'

/** Commands that only read data. */
const readOnlyCommands: readonly WorkOrderCommand[] = ['GetServiceData', 'SeeWork', 'SeeCheck']

/** Sends a command for a work order, e.g. `OrderReceiving` to accept the order or `SeeWork` to load its details. */
export const sendWorkOrderCommand = <Data = { msg?: string } | null>(
  cmd: WorkOrderCommand,
  fields: { id: string; [field: string]: unknown } | { order_no: string },
): Promise<ScriptReply<Data>> =>
  workOrderRequest(
    'OrderMatching.order_WorkOrderCmd',
    { cmd, ...fields },
    { ...post, writes: !readOnlyCommands.includes(cmd) },
  )

/** Loads the details of a work order by its number. */
export const getWorkOrder = (order_no: string): Promise<ScriptReply<WorkOrderDetail | null>> =>
  sendWorkOrderCommand<WorkOrderDetail | null>('SeeWork', { order_no })

/** Loads the additional payments that the worker has requested, oldest first. */
export const getTopUpRequests = (order_id: string): Promise<ScriptReply<TopUpRequest[] | null>> =>
  workOrderRequest('OrderMatching.order_WorkSupList', { order_id }, reading)

/** Loads the back end's names for the stages of a work order. */
export const getWorkOrderStatusNames = (): Promise<ScriptReply<StatusName[] | null>> =>
  workOrderRequest('OrderMatching.goods_GetDesignProcessWholeStatus', {}, reading)
