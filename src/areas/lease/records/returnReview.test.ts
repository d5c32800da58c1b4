import { expect, test } from 'vitest'
import { validateReturnReview } from './returnReview'

const paid = { order_amount: '3420.00', cash_total: 3000 }

test.each([
  ['420', '3000', paid, []],
  ['', '1e3', paid, ['请输入退租租金', '请输入正确的金额']],
  ['0', '3000.01', paid, ['押金最多退3000元']],
  ['420.01', '3000', paid, ['租金和押金共最多退3420.00元']],
  // If the shop waived the deposit, the customer only paid rent. So the whole amount of 3420 yuan can be refunded as rent.
  ['420.01', '0', paid, []],
  ['500', '30000', {}, []],
  ['1200', '3000', { ...paid, renew_count: '2' }, []],
])(
  'for a refund of %s rent and %s deposit after paying %j, returns the errors %j',
  (cash_real, deposit_real, order, reasons) => {
    const review = { status: 20 as const, cash_real, deposit_real, memo: '' }
    expect(Object.values(validateReturnReview(review, order)).filter(Boolean)).toEqual(reasons)
  },
)
