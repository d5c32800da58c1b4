import { toast } from '@/platform/dialogs'
import type { Price } from './api/pricing'
import { ineffectiveCouponFields } from './records/billing'
import type { Billing } from './records/billing'

/** Coupons that don't count are no longer chosen: one that excludes the prices of members would even make the cart dearer. */
export function removeIneffectiveCoupons(billing: Billing, price: Price): void {
  const idle = ineffectiveCouponFields(billing, price)
  if (!idle.length) return
  toast(`“${idle.map((owner) => billing[owner]!.name).join('”“')}”不适用于当前商品，已取消使用`)
  for (const owner of idle) billing[owner] = undefined
}
