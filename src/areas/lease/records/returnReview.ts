import { accSub, amountProblem, isAtMost } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { LeaseOrderDetail, LeaseRefundCheck } from './leaseOrder'

export type ReturnReview = Omit<LeaseRefundCheck, 'id'>

type Paid = Pick<LeaseOrderDetail, 'order_amount' | 'cash_total'>

/**
 * What the customer has paid, as far as the order tells: all but the deposit is for the rent. A deposit that he was let off is
 * not in it.
 */
function rentIn({ order_amount, cash_total }: Paid) {
  if (isEmpty(order_amount)) return undefined
  const rest = accSub(order_amount, cash_total)
  return rest < 0 ? order_amount : rest
}

/** By field, in the order in which the user is told. Nothing can be paid back, but it must be said. */
export function missingIn({ status, cash_real, deposit_real, memo }: ReturnReview, paid: Paid) {
  if (status !== 20) return { memo: !memo && '请输入拒绝原因' }
  const [rent, deposit] = [rentIn(paid), paid.cash_total]
  return {
    cash_real:
      amountProblem(cash_real, '请输入退租租金') || (!isAtMost(cash_real, rent) && `租金最多退${rent}元`),
    deposit_real:
      amountProblem(deposit_real, '请输入退租押金') ||
      (!isAtMost(deposit_real, deposit) && `押金最多退${deposit}元`),
  }
}
