import { choicesIn, is, wordFor } from '@/common/codes'
import type { SignRow } from './schedule'

/** What can be said about a student, by `sign_status`. */
const signs = { 1: '正常签到', 2: '请假', 3: '迟到', 4: '旷课', 5: '早退' }
export const signChoices = choicesIn(signs)

export const signOf = ({ sign_status }: Pick<SignRow, 'sign_status'>) =>
  wordFor(sign_status, { 0: '未签到', ...signs }) || '请选择'

/** Who comes late or leaves early was there. */
export const isPresent = ({ sign_status }: SignRow) => is(sign_status, 1, 3, 5)

export const signsToSave = (rows: readonly SignRow[]) =>
  rows.map(({ user_id, student_id, sign_status }) => ({
    student_user_id: user_id,
    student_id,
    status: sign_status,
  }))
