import { isRefusal, unwrap } from '@/api/reply'
import { editTotalPayPrice } from './api/orders'
import type { PlacedOrder } from './api/orders'
import type { CheckoutCounter } from './checkoutCounter'
import type { Sale } from './records/sale'

const typedAmount = ({ typedReduction }: Sale) => typedReduction || 0

export const hasUnsavedPriceReduction = (sale: Sale): boolean =>
  sale.typedReduction !== undefined && sale.reduction !== typedAmount(sale)

/**
 * Saves the entered price reduction and returns whether the order still has to be paid. An unchanged reduction isn't sent,
 * because some back ends would subtract it again.
 */
export async function savePriceReductionUnlessEnded(
  sale: Sale,
  { hasEnded }: CheckoutCounter,
): Promise<boolean> {
  const discountAmount = typedAmount(sale)
  if (sale.reduction === discountAmount) return true
  // Until the response arrives, the reduction in the back end is unknown.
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
