import { isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { ConsultationFee, ConsultationFeePayload } from '../api/consultationFees'

export const canTechnicianChangeFee = (fee: ConsultationFee): boolean => !is(fee.is_change, 0)

/** Returns the consultation fee, or an empty text if there is no fee. The back end stores a missing fee as 0. */
export const feeOrEmpty = ({ price }: ConsultationFee): Code => (price && Number(price) ? price : '')

/** Checks the entered consultation fees. Returns the error messages by technician id. */
export const validateConsultationFees = (feesByTechnicianId: Readonly<Record<string, string>>): FieldErrors =>
  Object.fromEntries(
    Object.entries(feesByTechnicianId).map(([id, fee]) => [id, !isMoneyOrEmpty(fee) && '请输入正确的咨询费']),
  )

/**
 * Returns the consultation fees by technician id. An entered fee replaces the stored one, except if both are the same amount,
 * e.g. "50" and "50.00".
 */
export const feesByTechnician = (
  rows: readonly ConsultationFee[],
  typed: Readonly<Record<string, string>> = {},
): { [k: string]: Code } =>
  Object.fromEntries(
    rows.map((row) => {
      const [stored, fee] = [feeOrEmpty(row), typed[row.subject_id]]
      return [row.subject_id, fee === undefined || (stored && Number(fee) === Number(stored)) ? stored : fee]
    }),
  )

/** Creates the payload with the fees of all technicians who have a fee or had one before. */
export const toConsultationFeesPayload = (
  rows: readonly ConsultationFee[],
  fees: ReturnType<typeof feesByTechnician>,
): ConsultationFeePayload[] =>
  rows.flatMap((row) => {
    const { subject_id, is_close } = row
    const fee = fees[subject_id]
    if (!fee && !feeOrEmpty(row)) return []
    // If a fee is missing in the request, the back end keeps the stored one. So a deleted fee is sent as 0.
    return { price: fee || 0, user_id: subject_id, is_close: isEmpty(is_close) || is(is_close, 0) ? 0 : 1 }
  })
