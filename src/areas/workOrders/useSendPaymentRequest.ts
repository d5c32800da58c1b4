import { ReplyError } from '@/api/reply'
import { deepCopy } from '@/common/json'
import { useStepDraft } from '@/components/forms/useStepDraft'
import { tryQuietly } from '@/components/requests/lostAnswers'

/**
 * Keeps the draft of what a customer is asked money for, and asks him once. A new request has no state that could tell
 * whether it has reached him after its answer was lost, so `loadRequests` lists those that he has got. `form` begins with
 * what he has refused, if anything.
 */
export function useSendPaymentRequest(
  step: string,
  orderId: string,
  form: object,
  loadRequests: () => Promise<readonly unknown[] | null | undefined>,
): (ask: () => Promise<unknown>) => Promise<void> {
  /** Nothing where the service doesn't say. */
  const countRequests = async () => (await tryQuietly(loadRequests))?.length
  async function hasNewRequest(before: number | undefined) {
    const now = await countRequests()
    return before === undefined || now === undefined ? undefined : now > before
  }
  const draft = useStepDraft(step, orderId, form, hasNewRequest, deepCopy(form))

  const countAtStart = countRequests()
  /** Somebody else, or the worker's other phone, may have asked for the same since the form was opened. */
  async function requireNoNewRequest() {
    const now = await countRequests()
    if (Number(now) > Number(await countAtStart)) throw new ReplyError('该工单已有新的提交，请返回查看')
    return now
  }
  return (ask: () => Promise<unknown>) => draft.once(ask, requireNoNewRequest)
}
