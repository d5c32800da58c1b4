import { taken } from '@/api/reply'
import { getObj, getPage } from './api/orders'

/** An order with what only the lists know of it: what the customer has handed in, and the proof of a bank transfer. */
export async function getWholeOrder(id: string) {
  const reply = await getObj(id)
  const order = reply.data
  if (!order?.orderNo) return reply
  const found = await taken(getPage({ orderNo: order.orderNo }))
  const { listOrderItem, paymentVoucher } = found?.records?.[0] ?? {}
  return { ...reply, data: { ...order, listOrderItem, paymentVoucher } }
}
