import { getObj, getPage, orderCancel } from '@/areas/orders/api/orders'
import { isCancelled } from '@/areas/orders/records/orderInfo'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'
import { is } from '@/common/codes'
import { tryQuietly } from '@/components/requests/lostAnswers'
import type { PlacedOrder } from './api/orders'
import { saleOrderNumber } from './records/sale'
import type { Sale } from './records/sale'

/**
 * Loads the current order of a sale. Returns undefined if the order can't be loaded or if the sale consists of several orders.
 */
export async function findSaleOrder(sale: Sale): Promise<OrderInfo | undefined> {
  const { id: placed, orderIds: [id = placed, ...others] = [] } = Object(sale.order) as Partial<PlacedOrder>
  // If the goods come from several shops, the sale consists of several orders. None of them has the total amount of the sale.
  if (others.length) return undefined
  if (id) return (await tryQuietly(() => getObj(id)))?.data ?? undefined
  // For some sales, the back end returns only an order number and no id.
  const orderNo = saleOrderNumber(sale)
  const page = (await tryQuietly(() => getPage({ orderNo })))?.data
  return page?.records?.find((order) => is(order.orderNo, orderNo))
}

/** Cancels the unpaid order of a sale that was a mistake, so that the customer doesn't see two orders on their phone. */
export async function cancelUnpaidOrderOfSale(sale: Sale): Promise<void> {
  const order = await findSaleOrder(sale)
  if (order && is(order.isPay, 0) && !isCancelled(order)) await tryQuietly(() => orderCancel(order.id))
}
