import { toFileCombosPayload } from '@/areas/health/records/answers'
import type { HealthFile } from '@/areas/health/records/healthFile'

/** Form data of a student's health file. `name` is the nickname or, if missing, the real name. */
type StudentFileDraft = HealthFile & { name: string }

/** Returns the student's name. Some health files only have a real name, not a nickname. */
const studentName = ({ nickname, realName }: HealthFile) => nickname || realName || ''

export const toStudentFileDraft = (file: HealthFile): StudentFileDraft => ({
  ...file,
  name: studentName(file),
})

/**
 * Whether the text looks like a phone number. Also accepts landlines, foreign numbers and partly hidden numbers ("138****0001").
 */
export const isPlausiblePhoneNumber = (text: string | null | undefined): boolean =>
  /^\+?\d[\d* -]{4,}$/.test(text?.trim() ?? '')

/**
 * Converts form data into the fields that are saved. A new name replaces both the nickname and the real name in the health file.
 */
export function toStudentFilePayload({ name, ...file }: StudentFileDraft): HealthFile {
  const { id, fileName, avatar, sex, height, weight, birthday, phone, self, templateCode, fileCombos } = file
  const isRenamed = name.trim() !== studentName(file).trim()
  const nickname = isRenamed ? name.trim() : file.nickname
  const realName = isRenamed ? name.trim() : file.realName
  const known = { id, nickname, realName, fileName, avatar, sex, height, weight, birthday, phone, self }
  return fileCombos?.length
    ? { ...known, templateCode, fileCombos: toFileCombosPayload(fileCombos, 'school') }
    : known
}
