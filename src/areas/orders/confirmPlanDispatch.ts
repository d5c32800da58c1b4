/*
 * Asks whether a plan may go to its driver, naming that driver and the departure date first.
 */
import { confirm } from '@/platform/dialogs'
import { describeLoadingPlan } from './records/delivery'

export const confirmPlanDispatch = (
  title: '确定下发任务' | '确认下发任务',
  plan: Parameters<typeof describeLoadingPlan>[0],
): Promise<boolean> =>
  confirm(`${describeLoadingPlan(plan)}\n确认下发任务后，司机将会收到装车计划前来仓库接收`, '确认下发', {
    title,
    cancelText: '再考虑下',
  })
