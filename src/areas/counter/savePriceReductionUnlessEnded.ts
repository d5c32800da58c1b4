import { isRefusal, unwrap } from '@/api/reply'
import { editTotalPayPrice } from './api/orders'
import type { PlacedOrder } from './api/orders'
import type { CheckoutCounter } from './checkoutCounter'
import type { Sale } from './records/sale'

const typedAmount = ({ typedReduction }: Sale) => typedReduction || 0

/** Whether the customer has been told another sum than the back end has. */
export const hasUnsavedPriceReduction = (sale: Sale): boolean =>
  sale.typedReduction !== undefined && sale.reduction !== typedAmount(sale)

/**
 * Some back ends take it off what is left: it goes out only where it differs from what they have. Tells whether the order is
 * still to be paid.
 */
export async function savePriceReductionUnlessEnded(
  sale: Sale,
  { hasEnded }: CheckoutCounter,
): Promise<boolean> {
  const discountAmount = typedAmount(sale)
  if (sale.reduction === discountAmount) return true
  // Nobody knows what they have when the answer is lost.
  sale.reduction = undefined
  try {
    await unwrap(editTotalPayPrice({ orderInfoParentId: (sale.order as PlacedOrder).id, discountAmount }))
  } catch (failure) {
    if (isRefusal(failure) && (await hasEnded(sale))) return false
    throw failure
  }
  sale.reduction = discountAmount
  return true
}
