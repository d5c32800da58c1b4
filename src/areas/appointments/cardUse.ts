import { isRefusal, isSuccess, Refused, unwrap } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { quietly, stillHere } from '@/api/requestContext'
import { agentOrder } from '@/areas/counter/api/orders'
import type { ServiceOrder } from '@/areas/counter/api/orders'
import { doQuery } from '@/areas/counter/api/payment'
import { isCancelled, isHandedOver } from '@/areas/orders/records/orderInfo'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { confirm, inform, loading } from '@/platform/dialogs'
import { Failure, told } from '@/platform/failure'
import { draftOf, keepDraft } from '@/store/drafts'
import { getLoginAccessToken } from '@/store/service'
import { getOderListToId, postOrderinfoDone } from './api/serviceOrders'

interface Placed {
  orderNo: string
  id: string
}

interface Begun {
  isBegun?: true
  /** Missing while nobody knows whether it was placed: its answer was lost. */
  placed?: Placed
}

const user = () => getLoginAccessToken()?.user_id
const nameOf = (entitlementId: string) => `cardUse ${entitlementId}`

/**
 * The orders that have taken a use, by entitlement, until the service is noted: no other one is placed for it, not even
 * after the page was left or the app has ended.
 */
const unfinished = {
  get: (entitlementId: string) => draftOf(user(), nameOf(entitlementId)) as Begun,
  set: (entitlementId: string, placed?: Placed) =>
    keepDraft(user(), nameOf(entitlementId), { isBegun: true, placed } satisfies Begun),
  delete: (entitlementId: string) => keepDraft(user(), nameOf(entitlementId)),
}

export const hasOrder = (entitlementId: string) => Boolean(unfinished.get(entitlementId).placed)

/** Milliseconds between two questions whether the card has paid. */
const PAUSE = 500

const unsure = '上次核销没有收到结果，可能已经扣除次数。请先核对订单，确定要重新核销吗？'

const ended = '上次核销已经完成，这次还没有扣除次数。要再核销一次吗？'

/** An answer without a code leaves open what has been done. */
const refuses = (reply: ReplyEnvelope | undefined) => Boolean(reply?.code) && !isSuccess(reply!)

async function place(entitlementId: string, prepare: () => Promise<ServiceOrder>): Promise<Placed> {
  if (unfinished.get(entitlementId).isBegun && !(await confirm(unsure, '重新核销')))
    throw new Failure('order:cancel')
  const order = await prepare()
  unfinished.set(entitlementId)
  const reply = await agentOrder(order)
  if (refuses(reply)) {
    unfinished.delete(entitlementId)
    await inform(reply.msg ?? '', { title: '操作失败！' })
    throw told(new Refused(reply.msg))
  }
  const { orderNo, orderIds } = reply.data?.data ?? {}
  const id = orderIds?.[0]
  if (!orderNo || !id) throw new Refused(reply.msg)
  const placed = { orderNo, id }
  unfinished.set(entitlementId, placed)
  return placed
}

/** Waits until the card has paid, or the page is left. A lost connection ends nothing. */
async function payment(entitlementId: string, orderNo: string, isHere: () => boolean): Promise<void> {
  const done = loading(undefined, { holds: false })
  try {
    for (;;) {
      const answer = await tryQuietly(() => doQuery(orderNo))
      if (!isHere()) throw new Failure('payment:cancel')
      if (refuses(answer)) {
        unfinished.delete(entitlementId)
        throw new Refused(answer?.msg)
      }
      if (answer?.data === true) return
      await new Promise((resolve) => setTimeout(resolve, PAUSE))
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

/** How an order has ended, unheard or by a colleague. Then it takes no use for a further service. */
async function endOf(entitlementId: string, id: string): Promise<'given' | 'cancelled' | undefined> {
  const order = await getOderListToId(id)
  if (!order || !(isHandedOver(order) || isCancelled(order))) return undefined
  unfinished.delete(entitlementId)
  return isHandedOver(order) ? 'given' : 'cancelled'
}

/** Notes that the order's service was given. */
async function complete(entitlementId: string, id: string, verifier: Verifier): Promise<void> {
  try {
    await unwrap(quietly(() => postOrderinfoDone(id, verifier)))
    unfinished.delete(entitlementId)
  } catch (failure) {
    // Who is refused has not given the service: a colleague may have.
    if (isRefusal(failure) || (await tryQuietly(() => endOf(entitlementId, id))) !== 'given') throw failure
  }
}

/** The order of an earlier attempt, if it can still be finished. */
async function begun(entitlementId: string): Promise<Placed | undefined> {
  const { placed } = unfinished.get(entitlementId)
  if (!placed) return undefined
  const end = await endOf(entitlementId, placed.id)
  if (!end) return placed
  if (end === 'given' && !(await confirm(ended, '再次核销'))) throw new Failure('order:cancel')
  return undefined
}

/** Takes one use of a service on a customer's card. After a failure the next attempt goes on with the same order. */
export async function writeOffUse(
  entitlementId: string,
  prepare: () => Promise<ServiceOrder>,
  verifier: Verifier,
): Promise<void> {
  const isHere = stillHere()
  const { id, orderNo } = (await begun(entitlementId)) ?? (await place(entitlementId, prepare))
  await payment(entitlementId, orderNo, isHere)
  await complete(entitlementId, id, verifier)
}
