import { finishedCombos } from '@/areas/health/records/answers'
import type { CustomerFile } from '@/areas/health/records/customerFile'

/** A student's health file in its form, with the name that the school calls him by. */
type StudentFile = CustomerFile & { name: string }

/** Some files know only the person's own name. */
const nameOf = ({ nickname, realName }: CustomerFile) => nickname || realName || ''

export const studentFile = (file: CustomerFile): StudentFile => ({ ...file, name: nameOf(file) })

/** Landlines and numbers from abroad count, too, and those of which a back end shows only a part. */
export const isPhone = (text: string | null | undefined) => /^\+?\d[\d* -]{4,}$/.test(text?.trim() ?? '')

/**
 * What is stored. An account and its holder may have names of their own: a new name is for both, and they stay as they are
 * while nobody has written one.
 */
export function fileToStore({ name, ...file }: StudentFile): CustomerFile {
  const { id, fileName, avatar, sex, height, weight, birthday, phone, self, templateCode, fileCombos } = file
  const isRenamed = name.trim() !== nameOf(file).trim()
  const nickname = isRenamed ? name.trim() : file.nickname
  const realName = isRenamed ? name.trim() : file.realName
  const known = { id, nickname, realName, fileName, avatar, sex, height, weight, birthday, phone, self }
  return fileCombos?.length
    ? { ...known, templateCode, fileCombos: finishedCombos(fileCombos, 'school') }
    : known
}
