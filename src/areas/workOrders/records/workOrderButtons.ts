import { is } from '@/common/codes'
import type { Edition } from './edition'
import { isAtStage } from './stages'
import { isOnlineService } from './workOrder'
import type { WorkOrder } from './workOrder'

type Rule = (order: WorkOrder, edition: Edition) => boolean

/** Whether the worker has submitted a proposal. If not, `is_programme` is 0 or missing. */
const hasScheme = ({ is_programme }: WorkOrder) => Boolean(Number(is_programme))

/** Whether workers can request additional payments from their customers. */
export const canRequestTopUps = ({ isRepair, isEngineers }: Edition): boolean => !isRepair && !isEngineers

/** Conditions for showing each button of an order. The buttons appear in this sequence. */
const rules = {
  导航: (_, { isRepair }) => isRepair,
  接单: (order) => isAtStage(order, 'open'),
  确认订单: (order) => isAtStage(order, 'taken'),
  提交方案: (order) => isAtStage(order, 'confirmed') && !hasScheme(order),
  方案进度: (order) => isAtStage(order, 'confirmed', 'schemeSent') && hasScheme(order),
  接单报价: (order) => isAtStage(order, 'unpriced', 'priced') && Number(order.end_offer_time) > 0,
  联系客户: (order, { isRepair }) => !isRepair && isAtStage(order, 'ready', 'confirmed', 'schemeSent'),
  开始服务: (order) => isAtStage(order, 'ready'),
  申请补款: (order, edition) =>
    canRequestTopUps(edition) && !isOnlineService(order) && isAtStage(order, 'ready', 'inService'),
  填写动态: (order) => !isOnlineService(order) && isAtStage(order, 'inService'),
  继续服务: (order) => isOnlineService(order) && isAtStage(order, 'inService'),
  给TA开方: (order) => isOnlineService(order) && isAtStage(order, 'inService'),
  完成服务: (order) => isAtStage(order, 'inService'),
  验收确认: (order) => isAtStage(order, 'served'),
  拒绝: (order) => isAtStage(order, 'taken'),
} satisfies Record<string, Rule>

export type WorkButton = keyof typeof rules

/** Buttons that only workers see. */
const workerOnlyButtons: readonly WorkButton[] = ['接单', '接单报价']

export const workOrderButtons = (order: WorkOrder, edition: Edition, isWorker: boolean) =>
  (Object.keys(rules) as WorkButton[]).filter(
    (button) => rules[button](order, edition) && (isWorker || !workerOnlyButtons.includes(button)),
  )

/** Buttons for the next step of an order. These buttons are highlighted. */
const nextStepButtons: readonly WorkButton[] = [
  ...(['接单', '确认订单', '提交方案', '接单报价', '开始服务', '完成服务', '验收确认'] as const),
]
export const isNextStep = (button: WorkButton): boolean => nextStepButtons.includes(button)

/** Whether a refund request stops the work. */
export const isBlockedByRefund = ({ is_sales }: WorkOrder): boolean => is(is_sales, 1, -1)

/** Buttons in the job hall, where workers find open orders. */
export type HallButton = '接单指派' | '我要接单' | '接单报价' | '拒绝接单' | '拒绝该单'

/**
 * Returns the button for an order in the job hall (list of open orders). Shop owners assign orders to workers. Clerks accept
 * orders if they are workers, and can otherwise only reject orders.
 */
export function hallButton(
  order: WorkOrder,
  role: 'keeper' | 'clerk' | undefined,
  isWorker: boolean,
): HallButton | undefined {
  if (!role) return undefined
  if (isAtStage(order, 'taken')) return '拒绝接单'
  if (role === 'keeper') return isAtStage(order, 'open') ? '接单指派' : undefined
  if (!isAtStage(order, 'open', 'unpriced', 'priced')) return undefined
  if (!isWorker) return '拒绝该单'
  return isAtStage(order, 'open') ? '我要接单' : '接单报价'
}
