import { isRefusal, isSuccess, ReplyError, unwrap } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { runWithoutErrorMessages, createSamePageCheck } from '@/api/requestContext'
import { agentOrder } from '@/areas/counter/api/orders'
import type { ServiceOrder } from '@/areas/counter/api/orders'
import { doQuery } from '@/areas/counter/api/payment'
import { isCancelled, isReceivedByCustomer } from '@/areas/orders/records/orderInfo'
import { is } from '@/common/codes'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { confirm, showAlert, showLoading } from '@/platform/dialogs'
import { Cancellation, markAsShown } from '@/platform/failure'
import { storedDraft, storeDraft } from '@/store/drafts'
import { getLoginAccessToken } from '@/store/service'
import { getOderListToId, postOrderinfoDone } from './api/serviceOrders'

interface PlacedOrder {
  orderNo: string
  id: string
}

interface UnfinishedUse {
  isBegun?: true
  /** The created order. Missing if the response was lost, because the app then doesn't know whether the order exists. */
  placed?: PlacedOrder
}

const currentUserId = () => getLoginAccessToken()?.user_id
const draftName = (entitlementId: string) => `cardUse ${entitlementId}`

/**
 * Stores the order for a service that a customer pays with a card, until the service is completed. If the app is closed before
 * that, the next attempt continues with the stored order instead of creating a second one.
 */
const unfinishedUses = {
  get: (entitlementId: string) => storedDraft(currentUserId(), draftName(entitlementId)) as UnfinishedUse,
  set: (entitlementId: string, placed?: PlacedOrder) =>
    storeDraft(currentUserId(), draftName(entitlementId), { isBegun: true, placed } satisfies UnfinishedUse),
  delete: (entitlementId: string) => storeDraft(currentUserId(), draftName(entitlementId)),
}

export const hasInterruptedRedemption = (entitlementId: string): boolean =>
  Boolean(unfinishedUses.get(entitlementId).placed)

/** Milliseconds between two requests for the payment status. */
const POLL_INTERVAL = 500

const lostAnswerQuestion = '上次核销没有收到结果，可能已经扣除次数。请先核对订单，确定要重新核销吗？'

const repeatQuestion = '上次核销已经完成，这次还没有扣除次数。要再核销一次吗？'

/**
 * Whether the back end has refused a request. A response without a result code isn't a refusal, because the request may have
 * succeeded.
 */
const isRefusalReply = (reply: ReplyEnvelope | undefined) => Boolean(reply?.code) && !isSuccess(reply!)

async function placeOrder(entitlementId: string, prepare: () => Promise<ServiceOrder>): Promise<PlacedOrder> {
  if (unfinishedUses.get(entitlementId).isBegun && !(await confirm(lostAnswerQuestion, '重新核销')))
    throw new Cancellation()
  const order = await prepare()
  unfinishedUses.set(entitlementId)
  const reply = await agentOrder(order)
  if (isRefusalReply(reply)) {
    unfinishedUses.delete(entitlementId)
    await showAlert(reply.msg ?? '', { title: '操作失败！' })
    throw markAsShown(new ReplyError(reply.msg))
  }
  const { orderNo, orderIds } = reply.data?.data ?? {}
  const id = orderIds?.[0]
  if (!orderNo || !id) throw new ReplyError(reply.msg)
  const placed = { orderNo, id }
  unfinishedUses.set(entitlementId, placed)
  return placed
}

/** Waits until the order is paid with the card, or until the user leaves the page. Continues after connection errors. */
async function waitForPayment({ id, orderNo }: PlacedOrder, isHere: () => boolean): Promise<void> {
  const done = showLoading(undefined, { blocksPage: false })
  try {
    for (;;) {
      const answer = await tryQuietly(() => doQuery(orderNo))
      if (!isHere()) throw new Cancellation()
      if (answer?.data === true) return
      if (isRefusalReply(answer)) {
        // The order itself also shows whether it is paid.
        if (is((await getOderListToId(id))?.isPay, 1)) return
        throw new ReplyError(answer?.msg)
      }
      await new Promise((resolve) => setTimeout(resolve, POLL_INTERVAL))
    }
  } finally {
    done()
  }
}

interface Verifier {
  verifyUserId: string
  verifyUserName: string
  verifyShopId: string
}

/**
 * Returns whether the order stored on the phone has been completed or cancelled, e.g. by a colleague. If so, deletes it from the
 * phone, so that the next use of the card creates a new order.
 */
async function findOutcome(entitlementId: string, id: string): Promise<'given' | 'cancelled' | undefined> {
  const order = await getOderListToId(id)
  if (!order || !(isReceivedByCustomer(order) || isCancelled(order))) return undefined
  unfinishedUses.delete(entitlementId)
  return isReceivedByCustomer(order) ? 'given' : 'cancelled'
}

/** Marks the order's service as completed. */
async function completeOrder(entitlementId: string, id: string, verifier: Verifier): Promise<void> {
  try {
    await unwrap(runWithoutErrorMessages(() => postOrderinfoDone(id, verifier)))
    unfinishedUses.delete(entitlementId)
  } catch (failure) {
    // A refusal is always shown as an error. If the response was lost, the error is only shown if the order isn't completed.
    if (isRefusal(failure) || (await tryQuietly(() => findOutcome(entitlementId, id))) !== 'given')
      throw failure
  }
}

/** Returns the order of an earlier, interrupted attempt if the order can still be completed. */
async function findUnfinishedOrder(entitlementId: string): Promise<PlacedOrder | undefined> {
  const { placed } = unfinishedUses.get(entitlementId)
  if (!placed) return undefined
  const end = await findOutcome(entitlementId, placed.id)
  if (!end) return placed
  if (end === 'given' && !(await confirm(repeatQuestion, '再次核销'))) throw new Cancellation()
  return undefined
}

/** Redeems one use of a service on a customer's card. After a failure, the next attempt continues with the same order. */
export async function redeemCardUse(
  entitlementId: string,
  prepare: () => Promise<ServiceOrder>,
  verifier: Verifier,
): Promise<void> {
  const isHere = createSamePageCheck()
  const unfinished = await findUnfinishedOrder(entitlementId)
  const order = unfinished ?? (await placeOrder(entitlementId, prepare))
  try {
    await waitForPayment(order, isHere)
  } catch (failure) {
    // The order may never be paid. After a second refusal, the next attempt asks the user whether to place another order.
    if (unfinished && isRefusal(failure)) unfinishedUses.set(entitlementId)
    throw failure
  }
  await completeOrder(entitlementId, order.id, verifier)
}
