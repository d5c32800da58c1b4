import { unwrap, unwrapLoose } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { editPlan, getPlanInfo } from './api/loadingPlans'

/** Hands a draft to its driver, or lets him set off. Where the answer is lost, the plan tells how it stands. */
export const changeLoadingPlanStatus = (planId: string, status: '2' | '3'): Promise<unknown> =>
  sendAndVerify(
    () => unwrapLoose(editPlan(planId, status)),
    async () => {
      const { plan_info: plan } = (await unwrap(getPlanInfo(planId, 3))) ?? {}
      return Number(plan?.status) >= Number(status)
    },
  )

/** Brings notes of a plan to another state. Where the answer is lost, the plan tells whether they are there. */
export const changeDeliveryNoteStatus = (
  planId: string,
  noteIds: readonly string[],
  status: 3 | 5 | 6,
  request: () => Promise<ScriptReply>,
): Promise<unknown> =>
  sendAndVerify(
    () => unwrapLoose(request()),
    async () => {
      const moved = (await unwrap(getPlanInfo(planId, status)))?.invoice_list?.map(({ id }) => id)
      return noteIds.every((id) => moved?.includes(id))
    },
  )
