import { toFileCombosPayload } from '@/areas/health/records/answers'
import type { HealthFile } from '@/areas/health/records/healthFile'

/** A student's health file in its form, with the name that the school calls him by. */
type StudentFileDraft = HealthFile & { name: string }

/** Some files know only the person's own name. */
const studentName = ({ nickname, realName }: HealthFile) => nickname || realName || ''

export const toStudentFileDraft = (file: HealthFile): StudentFileDraft => ({
  ...file,
  name: studentName(file),
})

/** Landlines and numbers from abroad count, too, and those of which a back end shows only a part. */
export const isPlausiblePhoneNumber = (text: string | null | undefined): boolean =>
  /^\+?\d[\d* -]{4,}$/.test(text?.trim() ?? '')

/**
 * What is stored. An account and its holder may have names of their own: a new name is for both, and they stay as they are
 * while nobody has written one.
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
