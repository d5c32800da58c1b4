import { findListed } from '@/api/findListed'
import { loadErrorOf } from '@/api/reply'
import type { ReplyEnvelope, LoadError } from '@/api/reply'
import { quietly } from '@/api/requestContext'
import { Failure } from '@/platform/failure'
import { getObj, getPage } from './api/orders'
import type { OrderInfo } from './records/orderInfo'

interface WholeOrder extends OrderInfo {
  /** Why some of it is missing. */
  loadError?: LoadError
}

/** An order with what only the lists know of it: what the customer has handed in, and the proof of a bank transfer. */
export async function getWholeOrder(id: string): Promise<ReplyEnvelope<WholeOrder | null>> {
  const reply = await getObj(id)
  const order = reply.data
  if (!order?.orderNo) return reply
  const { orderNo } = order
  try {
    // Orders that are paid as one can have one number.
    const listed = await quietly(() => findListed(id, (page) => getPage({ orderNo, ...page })))
    const { listOrderItem, paymentVoucher } = listed ?? order
    return { ...reply, data: { ...order, listOrderItem, paymentVoucher } }
  } catch (failure) {
    if (!(failure instanceof Failure)) throw failure
    return { ...reply, data: { ...order, loadError: loadErrorOf(failure) } }
  }
}
