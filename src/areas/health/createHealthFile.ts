import { isRefusal, taken } from '@/api/reply'
import { answerTo } from '@/components/asking/lostAnswers'
import { config } from '@/config'
import { addNewUser, createFile, getFilesList, userSearch } from './api/files'
import { fileToSend } from './records/fileDraft'
import type { CustomerFile } from './records/customerFile'
import type { FileDraft } from './records/fileDraft'

/** The consumer account behind a phone number; a new one where there is none. The file does without if that fails. */
async function accountOf(phone: string): Promise<string | undefined> {
  // A search for nothing finds anybody.
  if (!phone) return
  const found = await answerTo(() => userSearch({ current: 1, size: 20, descs: 'create_time', phone }))
  // It finds parts of numbers, too. Where a digit is missing that would be a stranger.
  const isOther = (one: { phone?: string | null }) => /^\d+$/.test(one.phone ?? '') && one.phone !== phone
  const account = found?.data?.records?.find((one) => !isOther(one))
  if (account || !found?.data || !config.initialPassword) return account?.id
  return (await answerTo(() => addNewUser({ phone, password: config.initialPassword })))?.data?.id
}

/** Hands over the id of the new file. Where the answer is lost it looks for the file before it fails. */
export async function createHealthFile(draft: FileDraft): Promise<string> {
  const files = async () => (await taken(getFilesList())) ?? []
  const before = (await files()).map(({ id }) => id)
  /** A colleague with the same login may have made one, too. */
  const isMade = ({ id, realName, birthday }: CustomerFile) =>
    !before.includes(id) && realName === draft.realName && birthday === draft.birthday
  const phone = draft.phone.trim()
  const user_id = await accountOf(phone)
  try {
    return (await taken(createFile({ ...fileToSend(draft), phone, user_id }))).id
  } catch (failure) {
    const made = !isRefusal(failure) && (await answerTo(files))?.find(isMade)
    if (made) return made.id
    throw failure
  }
}
