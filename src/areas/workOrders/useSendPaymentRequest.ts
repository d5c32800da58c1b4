import { ReplyError } from '@/api/reply'
import { isEquivalent } from '@/common/compare'
import { useStepDraft } from '@/components/forms/useStepDraft'
import { tryQuietly } from '@/components/requests/lostAnswers'

/**
 * Returns a function that sends a proposal or payment request only once, and keeps the entered data until the back end has
 * stored it.
 * If the response is lost, the order's proposals or payment requests are loaded. If there is a new one with the sent values, sending
 * has succeeded. Other new requests come from a colleague.
 */
export function useSendPaymentRequest<Request extends object>(
  step: string,
  orderId: string,
  form: object,
  loadRequests: () => Promise<readonly Request[] | null | undefined>,
): (request: Partial<Request>, send: () => Promise<unknown>) => Promise<void> {
  /** Returns the proposals or payment requests that the order has so far. Undefined if loading fails. */
  const load = () => tryQuietly(loadRequests)
  const countSame = (request: Partial<Request>, all: readonly Request[] | null | undefined) =>
    all?.filter((one) => isEquivalent(request, one)).length

  interface Sent {
    request: Partial<Request>
    /** Number of equal requests before sending. */
    count?: number
  }
  async function hasArrived({ request, count }: Partial<Sent> = {}) {
    // Drafts of earlier versions of the app don't contain the request.
    const now = request && countSame(request, await load())
    return count === undefined || now === undefined ? undefined : now > count
  }
  const draft = useStepDraft(step, orderId, form, hasArrived, { isForOneRequest: true })

  const atStart = load()
  /** Throws if another proposal or payment request was sent since the form was opened, e.g. from the worker's other phone. */
  async function requireNoNewRequest(request: Partial<Request>): Promise<Sent> {
    const now = await load()
    if (Number(now?.length) > Number((await atStart)?.length))
      throw new ReplyError('该工单已有新的提交，请返回查看')
    return { request, count: countSame(request, now) }
  }
  return (request, send) => draft.once(send, () => requireNoNewRequest(request))
}
