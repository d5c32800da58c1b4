import { accMul, accSub } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { StoredBankCard } from '../api/wallet'
import type { WithdrawFee, WithdrawRequest } from '../api/withdrawals'

/** Texts and styles for the status of a withdrawal request, as shown to the applicant and to the reviewer. */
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

/** Returns the amount that is paid after the fee. Undefined if the fee isn't known yet. */
export const creditedAmount = ({ value, fee }: Pick<WithdrawRequest, 'value' | 'fee'>): number | undefined =>
  isEmpty(fee) ? undefined : accSub(value, fee)

/** Returns the applicant's name and id, because several people can have the same name. */
export const applicantNameAndIdText = ({ uname, uid }: WithdrawRequest): string =>
  (uname ?? '') + (uid ? `(${uid})` : '')

/** Returns a text about the withdrawal fee, or an empty text if the fee isn't known yet. */
export function withdrawFeeRateAndAmountText(amount: string, { finalResult, fee }: WithdrawFee): string {
  if (isEmpty(finalResult)) return ''
  return `个人用户提现将收取${accMul(fee, 100)}%的提现手续费,\n本次提现收取共${accSub(amount, finalResult)}元`
}

/** Returns the bank and card number in the format of withdrawal requests. */
export const bankAndCardNumberText = ({ belongBank, cardNum }: StoredBankCard): string =>
  `${belongBank ?? ''} (${cardNum ?? ''})`
