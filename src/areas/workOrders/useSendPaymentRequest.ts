import { ReplyError } from '@/api/reply'
import { deepCopy } from '@/common/json'
import { useStepDraft } from '@/components/forms/useStepDraft'
import { tryQuietly } from '@/components/requests/lostAnswers'

/**
 * Returns a function that sends a proposal or payment request only once, and keeps the entered data until the back end has
 * stored it.
 * If the response is lost, the order's proposals or payment requests are counted. If there is a new one, sending has succeeded.
 */
export function useSendPaymentRequest(
  step: string,
  orderId: string,
  form: object,
  loadRequests: () => Promise<readonly unknown[] | null | undefined>,
): (ask: () => Promise<unknown>) => Promise<void> {
  /** Returns how many proposals or payment requests the worker has sent so far. Undefined if loading fails. */
  const countRequests = async () => (await tryQuietly(loadRequests))?.length
  async function hasNewRequest(before: number | undefined) {
    const now = await countRequests()
    return before === undefined || now === undefined ? undefined : now > before
  }
  const draft = useStepDraft(step, orderId, form, hasNewRequest, deepCopy(form))

  const countAtStart = countRequests()
  /** Throws if another proposal or payment request was sent since the form was opened, e.g. from the worker's other phone. */
  async function requireNoNewRequest() {
    const now = await countRequests()
    if (Number(now) > Number(await countAtStart)) throw new ReplyError('该工单已有新的提交，请返回查看')
    return now
  }
  return (ask: () => Promise<unknown>) => draft.once(ask, requireNoNewRequest)
}
