import { findInPagedList } from '@/api/pagedLists'
import { loadErrorOf } from '@/api/reply'
import type { ReplyEnvelope, LoadError } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { Failure } from '@/platform/failure'
import { getObj, getPage } from './api/orders'
import type { OrderInfo } from './records/orderInfo'

interface FullOrder extends OrderInfo {
  /** Reason why some data of the order is missing. */
  loadError?: LoadError
}

/**
 * Loads an order and adds data that only the order list contains: the customer's texts and pictures, and the proof of a bank
 * transfer.
 */
export async function loadFullOrder(id: string): Promise<ReplyEnvelope<FullOrder | null>> {
  const reply = await getObj(id)
  const order = reply.data
  if (!order?.orderNo) return reply
  const { orderNo } = order
  try {
    // Orders that were paid together can have the same number, so the order is searched by its id.
    const listed = await runWithoutErrorMessages(() =>
      findInPagedList(id, (page) => getPage({ orderNo, ...page })),
    )
    const { listOrderItem, paymentVoucher } = listed ?? order
    return { ...reply, data: { ...order, listOrderItem, paymentVoucher } }
  } catch (failure) {
    if (!(failure instanceof Failure)) throw failure
    return { ...reply, data: { ...order, loadError: loadErrorOf(failure) } }
  }
}
