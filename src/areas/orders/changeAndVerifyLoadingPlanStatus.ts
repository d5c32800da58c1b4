import { unwrap, unwrapWithOptionalCode } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { updateLoadingPlanStatus, getLoadingPlanWithNotes } from './api/loadingPlans'
import type { DispatchedOrDeparted } from './api/loadingPlans'

/**
 * Sends a draft of a loading plan to its driver, or starts the transport. If the response gets lost, the plan is loaded to check
 * whether the request succeeded.
 */
export const changeAndVerifyLoadingPlanStatus = (
  planId: string,
  status: DispatchedOrDeparted,
): Promise<unknown> =>
  sendAndVerify(
    () => unwrapWithOptionalCode(updateLoadingPlanStatus(planId, status)),
    async () => {
      const { plan_info: plan } = (await unwrap(getLoadingPlanWithNotes(planId, 3))) ?? {}
      return Number(plan?.status) >= Number(status)
    },
  )

/** 3: loaded, 5: handed over to the customer, 6: returned */
type LoadedHandedOverOrReturned = 3 | 5 | 6

/**
 * Changes the status of delivery notes on a loading plan. If the response gets lost, the plan is loaded to check whether the
 * request succeeded.
 */
export const changeAndVerifyDeliveryNoteStatus = (
  planId: string,
  noteIds: readonly string[],
  newStatus: LoadedHandedOverOrReturned,
  request: () => Promise<ScriptReply>,
): Promise<unknown> =>
  sendAndVerify(
    () => unwrapWithOptionalCode(request()),
    async () => {
      const moved = (await unwrap(getLoadingPlanWithNotes(planId, newStatus)))?.invoice_list?.map(
        ({ id }) => id,
      )
      return noteIds.every((id) => moved?.includes(id))
    },
  )
