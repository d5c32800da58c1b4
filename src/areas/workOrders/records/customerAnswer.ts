import type { Code } from '@/common/codes'

/** What customers say to what a worker asks them to pay for: 0 nothing yet, 1 they have paid, -1 they have refused. */
export const customerAnswers = {
  '0': { text: '客户审核中', short: '待审核' },
  '1': { text: '客户已支付成功', short: '已支付' },
  '-1': { text: '客户已拒绝', short: '已拒绝' },
}

type NotAnswered = '0'
type Paid = '1'
type Refused = '-1'
export type CustomerAnswer = NotAnswered | Paid | Refused

/** Nothing for a status that the app doesn't know. */
export const customerPaymentAnswer = ({
  status,
}: {
  status: Code
}): NotAnswered | Paid | Refused | undefined =>
  (status in customerAnswers ? String(status) : undefined) as CustomerAnswer | undefined
