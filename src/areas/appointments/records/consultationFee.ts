import { is, isEmpty } from '@/common/codes'
import type { Fee, FeeToSave } from '../api/consultationFees'

/** Whether a technician may change what his consultations cost. */
export const canChange = (fee: Fee) => !is(fee.is_change, 0)

/** Those of the rows that have a fee; what has been typed goes before what is stored. */
export const feesToSave = (rows: readonly Fee[], typed: Readonly<Record<string, string>>): FeeToSave[] =>
  rows.flatMap(({ subject_id, price, is_close }) => {
    const fee = typed[subject_id] ?? price
    // The service has the number 0 for none.
    return fee
      ? { price: fee, user_id: subject_id, is_close: isEmpty(is_close) || is(is_close, 0) ? 0 : 1 }
      : []
  })
