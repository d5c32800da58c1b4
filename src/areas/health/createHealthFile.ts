import { isRefusal, Refused, taken } from '@/api/reply'
import { answerTo } from '@/components/asking/lostAnswers'
import { config } from '@/config'
import { addNewUser, createFile, getFilesList, userSearch } from './api/files'
import { fileToSend } from './records/fileDraft'
import type { FileDraft } from './records/fileDraft'

/** The consumer account behind a phone number; a new one where there is none. The file does without if that fails. */
async function accountOf(phone: string): Promise<string | undefined> {
  // A search for nothing finds anybody.
  if (!phone) return
  const asked = { current: 1, size: 20, descs: 'create_time', phone } as const
  const found = await answerTo(async () => (await taken(userSearch(asked)))?.records ?? [])
  // Whoever could not be looked for may have one.
  if (!found) return
  // It finds parts of numbers, too. Where a digit is missing that would be a stranger.
  const isOther = (one: { phone?: string | null }) => /^\d+$/.test(one.phone ?? '') && one.phone !== phone
  const account = found.find((one) => !isOther(one))
  if (account || !config.initialPassword) return account?.id
  return (await answerTo(() => taken(addNewUser({ phone, password: config.initialPassword }))))?.id
}

/** Hands over the id of the new file. Where the answer is lost, or lacks it, the list tells. */
export async function createHealthFile(draft: FileDraft): Promise<string> {
  const files = () => answerTo(async () => (await taken(getFilesList())) ?? [])
  const before = await files()
  const phone = draft.phone?.trim() ?? ''
  const user_id = await accountOf(phone)
  let failure: unknown
  try {
    const stored = await taken(createFile({ ...fileToSend(draft), phone, user_id }))
    if (stored?.id) return stored.id
  } catch (error) {
    if (isRefusal(error)) throw error
    failure = error
  }
  // A colleague with the same login may have made one, too.
  const made = (await files())?.find(
    ({ id, realName }) => before?.every((one) => one.id !== id) && (realName ?? '') === draft.realName,
  )
  if (made) return made.id
  throw failure ?? new Refused('')
}
