import { getObj, getPage, orderCancel } from '@/areas/orders/api/orders'
import { isCancelled } from '@/areas/orders/records/orderInfo'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'
import { is } from '@/common/codes'
import { tryQuietly } from '@/components/requests/lostAnswers'
import type { PlacedOrder } from './api/orders'
import { saleOrderNumber } from './records/sale'
import type { Sale } from './records/sale'

/** The order of a sale as it stands by now; nothing where the back end can't tell. */
export async function findSaleOrder(sale: Sale): Promise<OrderInfo | undefined> {
  const { id: placed, orderIds: [id = placed, ...others] = [] } = Object(sale.order) as Partial<PlacedOrder>
  // Those of several shops are paid as one, and each has a sum of its own.
  if (others.length) return undefined
  if (id) return (await tryQuietly(() => getObj(id)))?.data ?? undefined
  // Of some there is only the number to pay under.
  const orderNo = saleOrderNumber(sale)
  const page = (await tryQuietly(() => getPage({ orderNo })))?.data
  return page?.records?.find((order) => is(order.orderNo, orderNo))
}

/** Cancels the order of a sale that was a slip: its customer would find it on his phone, beside the right one. */
export async function cancelUnpaidOrderOfSale(sale: Sale): Promise<void> {
  const order = await findSaleOrder(sale)
  if (order && is(order.isPay, 0) && !isCancelled(order)) await tryQuietly(() => orderCancel(order.id))
}
