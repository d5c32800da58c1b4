import { toast } from '@/platform/dialogs'
import type { Price } from './api/pricing'
import { ineffectiveCouponFields } from './records/billing'
import type { Billing } from './records/billing'

/** Deselects coupons that don't reduce the price, because some of them also disable the lower prices for members. */
export function removeIneffectiveCoupons(billing: Billing, price: Price): void {
  const idle = ineffectiveCouponFields(billing, price)
  if (!idle.length) return
  toast(`“${idle.map((owner) => billing[owner]!.name).join('”“')}”不适用于当前商品，已取消使用`)
  for (const owner of idle) billing[owner] = undefined
}
