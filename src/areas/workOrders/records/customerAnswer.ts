import type { Code } from '@/common/codes'

/** Texts for the customer's response to a proposal or payment request. 0: pending, 1: paid, -1: refused. */
export const customerAnswers = {
  '0': { text: '客户审核中', short: '待审核' },
  '1': { text: '客户已支付成功', short: '已支付' },
  '-1': { text: '客户已拒绝', short: '已拒绝' },
}

type NotAnswered = '0'
type Paid = '1'
type Refused = '-1'
export type CustomerAnswer = NotAnswered | Paid | Refused

/** Returns the customer's response to a proposal or payment request. Undefined if the app doesn't know the status. */
export const customerPaymentAnswer = ({
  status,
}: {
  status: Code
}): NotAnswered | Paid | Refused | undefined =>
  (status in customerAnswers ? String(status) : undefined) as CustomerAnswer | undefined
