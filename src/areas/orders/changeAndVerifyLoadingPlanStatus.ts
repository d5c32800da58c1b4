import { unwrap, unwrapWithOptionalCode } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { updateLoadingPlanStatus, getLoadingPlanWithNotes } from './api/loadingPlans'
import type { DispatchedOrDeparted } from './api/loadingPlans'

/** Hands a draft to its driver, or lets him set off. Where the answer is lost, the plan tells how it stands. */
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

/** 3 is loaded, 5 handed over to the customer, 6 returned. */
type LoadedHandedOverOrReturned = 3 | 5 | 6

/** Sends a change of a plan's notes. If the answer is lost, the plan is read to see whether the notes have the new status. */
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
