import { accAdd, validateAmount, isAtMost } from '@/common/amounts'
import type { FieldErrors } from '@/common/fieldErrors'
import type { LeaseOrderDetail, LeaseRefundCheck } from './leaseOrder'

export type ReturnReview = Omit<LeaseRefundCheck, 'id'>

type PaidAmounts = Pick<LeaseOrderDetail, 'order_amount' | 'cash_total' | 'renew_count'>

/**
 * Returns the errors of the shop's decision on a return, in the order of the form. Amounts can be 0, but the fields must not be
 * empty.
 */
export function validateReturnReview(
  { status, cash_real, deposit_real, memo }: ReturnReview,
  { order_amount, cash_total, renew_count }: PaidAmounts,
): FieldErrors {
  if (status !== 20) return { memo: !memo && '请输入拒绝原因' }
  return {
    cash_real: validateAmount(cash_real, '请输入退租租金'),
    deposit_real:
      validateAmount(deposit_real, '请输入退租押金') ||
      (!isAtMost(deposit_real, cash_total) && `押金最多退${cash_total}元`) ||
      // Limits the total refund to the order's amount. Skipped for renewed leases, because their amount may not include the rent
      // for renewals.
      (!Number(renew_count) &&
        !isAtMost(accAdd(cash_real, deposit_real), order_amount) &&
        `租金和押金共最多退${order_amount}元`),
  }
}
