import { isPayable } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { LeaseRefundCheck } from './leaseOrder'

export type ReturnReview = Omit<LeaseRefundCheck, 'id'>

/** Nothing can be paid back, but it must be said. */
const isMissing = (amount: string) => isEmpty(amount) || !isPayable(amount)

/** By field, in the order in which the user is told. */
export const missingIn = ({ status, cash_real, deposit_real, memo }: ReturnReview) =>
  status === 20
    ? {
        cash_real: isMissing(cash_real) && '请输入退租租金',
        deposit_real: isMissing(deposit_real) && '请输入退租押金',
      }
    : { memo: !memo && '请输入拒绝原因' }
