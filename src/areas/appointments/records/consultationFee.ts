import { isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { ConsultationFee, ConsultationFeePayload } from '../api/consultationFees'

/** Whether a technician may change what his consultations cost. */
export const canTechnicianChangeFee = (fee: ConsultationFee): boolean => !is(fee.is_change, 0)

/** The service has 0 for none. */
export const feeOrEmpty = ({ price }: ConsultationFee): Code => (price && Number(price) ? price : '')

/** What is typed and is no amount, by technician. */
export const validateConsultationFees = (feesByTechnicianId: Readonly<Record<string, string>>): FieldErrors =>
  Object.fromEntries(
    Object.entries(feesByTechnicianId).map(([id, fee]) => [id, !isMoneyOrEmpty(fee) && '请输入正确的咨询费']),
  )

/** What each technician takes, as far as `typed` doesn't say otherwise. The same amount in other words is no change. */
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

/** Those of the rows that have a fee, or had one. */
export const toConsultationFeesPayload = (
  rows: readonly ConsultationFee[],
  fees: ReturnType<typeof feesByTechnician>,
): ConsultationFeePayload[] =>
  rows.flatMap((row) => {
    const { subject_id, is_close } = row
    const fee = fees[subject_id]
    if (!fee && !feeOrEmpty(row)) return []
    // One that was only left out would stay as it is stored.
    return { price: fee || 0, user_id: subject_id, is_close: isEmpty(is_close) || is(is_close, 0) ? 0 : 1 }
  })
