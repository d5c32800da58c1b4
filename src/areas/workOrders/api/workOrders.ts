import { workOrderRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { TopUpRequest } from '../records/topUp'
import type { WorkOrder } from '../records/workOrder'
import type { StatusName, WorkOrderDetail } from '../records/workOrderDetail'

const post = { httpMethod: 'POST' } as const
const reading = { ...post, writes: false }

/** Stages, who has taken the orders, and what narrows them down. */
export interface WorkOrderFilter {
  /** The worker's; the user is asked for as "0", so that he doesn't narrow the list down as well. */
  worker_id?: string
  user_id?: string
  /** The agent whose team's orders are wanted. */
  to_uid?: string
  status: number | ''
  /** 2 to be determined, 3 in service, 4 completed. */
  order_type: 2 | 3 | 4 | ''
  /** 1: taken by the worker. 0: nobody's yet. */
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

/** Those that leave an order as it is. */
const readOnlyCommands: readonly WorkOrderCommand[] = ['GetServiceData', 'SeeWork', 'SeeCheck']

/** Takes an order on by one step, or tells what has been reported about it. */
export const sendWorkOrderCommand = <Data = { msg?: string } | null>(
  cmd: WorkOrderCommand,
  fields: { id: string; [field: string]: unknown } | { order_no: string },
): Promise<ScriptReply<Data>> =>
  workOrderRequest(
    'OrderMatching.order_WorkOrderCmd',
    { cmd, ...fields },
    { ...post, writes: !readOnlyCommands.includes(cmd) },
  )

/** An order in full, by its number. */
export const getWorkOrder = (order_no: string): Promise<ScriptReply<WorkOrderDetail | null>> =>
  sendWorkOrderCommand<WorkOrderDetail | null>('SeeWork', { order_no })

/** What the worker has asked the customer for on top, the newest last. */
export const getTopUpRequests = (order_id: string): Promise<ScriptReply<TopUpRequest[] | null>> =>
  workOrderRequest('OrderMatching.order_WorkSupList', { order_id }, reading)

/** What the back end calls the stages of an order. */
export const getWorkOrderStatusNames = (): Promise<ScriptReply<StatusName[] | null>> =>
  workOrderRequest('OrderMatching.goods_GetDesignProcessWholeStatus', {}, reading)
