import { isPayable } from '@/common/amounts'
import { is, isEmpty } from '@/common/codes'
import type { Fee, FeeToSave } from '../api/consultationFees'

/** Whether a technician may change what his consultations cost. */
export const canChange = (fee: Fee) => !is(fee.is_change, 0)

/** The service has 0 for none. */
export const feeOf = ({ price }: Fee) => (price && Number(price) ? price : '')

/** What is typed and is no amount, by technician. */
export const wrongFees = (typed: Readonly<Record<string, string>>) =>
  Object.fromEntries(Object.entries(typed).map(([id, fee]) => [id, !isPayable(fee) && '请输入正确的咨询费']))

/**
 * Those of the rows that have a fee, or had one; what has been typed goes before what is stored, unless it says what the user
 * was `shown`: that is no change.
 */
export const feesToSave = (
  rows: readonly Fee[],
  typed: Readonly<Record<string, string>>,
  shown = rows,
): FeeToSave[] =>
  rows.flatMap((row) => {
    const { subject_id, is_close } = row
    const before = shown.find((one) => one.subject_id === subject_id)
    const isKept = before && feeOf(before) && Number(typed[subject_id]) === Number(feeOf(before))
    const fee = (isKept ? undefined : typed[subject_id]) ?? feeOf(row)
    if (!fee && !feeOf(row)) return []
    // One that was only left out would stay as it is stored.
    return { price: fee || 0, user_id: subject_id, is_close: isEmpty(is_close) || is(is_close, 0) ? 0 : 1 }
  })
