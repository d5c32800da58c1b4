import { forPage } from '@/api/ask'
import { Refused } from '@/api/reply'
import { copyOf } from '@/common/json'
import { answerTo } from '@/components/asking/lostAnswers'
import { useStepDraft } from '@/components/forms/useStepDraft'

/**
 * Keeps the draft of what a customer is asked money for, and asks him once. A new request has no state that could tell
 * whether it has reached him after its answer was lost, so `count` says how many he has got. `form` begins with what he has
 * refused, if anything.
 */
export function useAskingOnce(step: string, orderId: string, form: object, count: () => Promise<number>) {
  const hasArrived = async (before: number) => (await count()) > before
  const draft = useStepDraft(step, orderId, form, hasArrived, copyOf(form))

  const begun = answerTo(count)
  /** Somebody else, or the worker's other phone, may have asked for the same since the form was opened. */
  async function countBefore() {
    const now = await forPage(count)
    if (now > ((await begun) ?? now)) throw new Refused('该工单已有新的提交，请返回查看')
    return now
  }
  return (ask: () => Promise<unknown>) => draft.once(ask, countBefore)
}
