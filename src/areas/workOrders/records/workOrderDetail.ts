import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { isAtStage, stages } from './stages'
import type { Stage } from './stages'
import type { OrderedService } from './workOrder'

export interface WorkOrderDetail {
  info?: {
    id?: string
    order_no?: string
    status?: Code | null
    appointment_date?: string | null
    appointment_time?: string | null
    user_message?: string | null
    create_time?: string | null
    payment_time?: string | null
    payment_type?: Code | null
    total_amount?: Code | null
  } | null
  goods?: (OrderedService & { sales_price?: Code | null }) | null
  /** The order's worker. If the id or the name is missing, the order has no worker yet. */
  worker?: { id?: string | null; name?: string | null } | null
}

/** The back end's name for a stage of a work order. */
export interface StatusName {
  status: Code
  status_txt?: string | null
}

/** Names of the two stages that are called differently for repairs. */
const repairStatusTexts: Record<string, string> = {
  [stages.served]: '带客户验收',
  [stages.completed]: '已完成',
}

export function workOrderStatusText(
  status: Code | null | undefined,
  names: readonly StatusName[],
  isRepair: boolean,
): string | null | undefined {
  const found = names.find((name) => is(status, name.status))
  return found && ((isRepair && repairStatusTexts[found.status]) || found.status_txt)
}

/** Stages of an order that has a worker, in the sequence of the work. */
const stagesWithWorker: readonly Stage[] = [
  'taken',
  'confirmed',
  'schemeSent',
  'ready',
  'inService',
  'served',
  'accepted',
  'completed',
]
export const hasWorkerAtStatus = (status: Code | null | undefined): boolean =>
  isAtStage({ status }, ...stagesWithWorker)

/** Worker and stage that an order should have after a request. */
export interface ExpectedStage {
  worker_id: string | null | undefined
  stage: 'taken' | 'confirmed' | 'accepted'
}

export const hasReachedStage = (
  { info, worker }: WorkOrderDetail,
  { worker_id, stage }: ExpectedStage,
): boolean =>
  !isEmpty(worker_id) &&
  is(worker?.id, worker_id) &&
  isAtStage(info, ...stagesWithWorker.slice(stagesWithWorker.indexOf(stage)))

export const isWorkAcceptedByCustomer = (status: Code | null | undefined): boolean =>
  Number(status) >= stages.accepted
export const isWorkOrderCompleted = (status: Code | null | undefined): boolean =>
  Number(status) >= stages.completed

const paymentMethods: Record<string, string> = { 1: '微信支付', 3: '余额支付' }
export const paymentMethodText = (type: Code | null | undefined): string | undefined =>
  paymentMethods[type ?? '']
