import { ReplyError, unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { createAddOnce } from '@/components/requests/createAddOnce'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { config } from '@/config'
import { addNewUser, createFile, getFilesList, userSearch } from './api/files'
import type { HealthFile } from './records/healthFile'
import { toHealthFilePayload } from './records/healthFileDraft'
import type { HealthFileDraft } from './records/healthFileDraft'

/** The consumer account behind a phone number; a new one where there is none. The file does without if that fails. */
async function findOrCreateAccount(phone: string): Promise<string | undefined> {
  // A search for nothing finds anybody.
  if (!phone) return
  const params = { current: 1, size: 20, descs: 'create_time', phone } as const
  const found = await tryQuietly(async () => (await unwrap(userSearch(params)))?.records ?? [])
  // Whoever could not be looked for may have one.
  if (!found) return
  // It finds parts of numbers, too. Where a digit is missing that would be a stranger.
  const isOther = (one: { phone?: string | null }) => /^\d+$/.test(one.phone ?? '') && one.phone !== phone
  const account = found.find((one) => !isOther(one))
  if (account || !config.initialPassword) return account?.id
  return (await tryQuietly(() => unwrap(addNewUser({ phone, password: config.initialPassword }))))?.id
}

/** A colleague with the same login may have made one, too. */
const hasSameName = (file: HealthFile, { realName }: HealthFileDraft) => (file.realName ?? '') === realName

/** Makes a health file once, and hands over its id. Where the answer is lost, or lacks it, the list tells. */
export function useCreateHealthFile(): (draft: HealthFileDraft) => Promise<string> {
  const list = async () => (await unwrap(getFilesList())) ?? []
  /** Those that stood there before the first try. */
  let before: readonly HealthFile[] | undefined
  const add = createAddOnce(getFilesList, hasSameName, 'id', () => before)

  return async (draft: HealthFileDraft): Promise<string> => {
    before ??= await tryQuietly(list)
    const phone = draft.phone?.trim() ?? ''
    const stored = await add(draft, async () =>
      unwrap(createFile({ ...toHealthFilePayload(draft), phone, user_id: await findOrCreateAccount(phone) })),
    )
    if (stored?.id) return stored.id
    const isNew = ({ id }: HealthFile) => !before?.some((one) => one.id === id)
    const made = (await asPageLoad(list)).find((file) => isNew(file) && hasSameName(file, draft))
    if (!made) throw new ReplyError('')
    return made.id
  }
}
