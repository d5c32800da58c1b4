import { accMul, accSub } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { StoredBankCard } from '../api/wallet'
import type { WithdrawFee, WithdrawRequest } from '../api/withdrawals'

/** How a request stands for whoever has made it, and in the office that decides on it. */
const states = {
  0: { own: '审核中', reviewer: '待审核', ownTurn: 'over', reviewerTurn: 'yours' },
  1: { own: '已通过', reviewer: '已通过', ownTurn: 'over', reviewerTurn: 'over' },
  2: { own: '提现失败', reviewer: '提现失败', ownTurn: 'bad', reviewerTurn: 'bad' },
} as const

export function withdrawRequestState(
  { status }: Pick<WithdrawRequest, 'status'>,
  { forReviewer = false } = {},
) {
  const state = (states as Partial<Record<Code, (typeof states)[0 | 1 | 2]>>)[status] ?? states[2]
  return forReviewer
    ? { text: state.reviewer, turn: state.reviewerTurn }
    : { text: state.own, turn: state.ownTurn }
}

/** What is paid out; unknown as long as the fee is. */
export const creditedAmount = ({ value, fee }: Pick<WithdrawRequest, 'value' | 'fee'>): number | undefined =>
  isEmpty(fee) ? undefined : accSub(value, fee)

/** Names alone could be anybody's. */
export const applicantNameAndIdText = ({ uname, uid }: WithdrawRequest): string =>
  (uname ?? '') + (uid ? `(${uid})` : '')

/** The fee in words, once it is known. */
export function withdrawFeeRateAndAmountText(amount: string, { finalResult, fee }: WithdrawFee): string {
  if (isEmpty(finalResult)) return ''
  return `个人用户提现将收取${accMul(fee, 100)}%的提现手续费,\n本次提现收取共${accSub(amount, finalResult)}元`
}

/** The bank account as a request carries it. */
export const bankAndCardNumberText = ({ belongBank, cardNum }: StoredBankCard): string =>
  `${belongBank ?? ''} (${cardNum ?? ''})`
