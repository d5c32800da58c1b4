import { ReplyError, unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { isEquivalent } from '@/common/compare'
import { createAddOnce } from '@/components/requests/createAddOnce'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { config } from '@/config'
import { addNewUser, createFile, getFilesList, userSearch } from './api/files'
import type { HealthFile } from './records/healthFile'
import { toHealthFilePayload } from './records/healthFileDraft'
import type { HealthFileDraft } from './records/healthFileDraft'

/**
 * Returns the id of the consumer account with the phone number. If there is no such account, creates one. If one of these
 * requests fails, the health file is created without an account.
 */
async function findOrCreateAccount(phone: string): Promise<string | undefined> {
  // A search without a phone number would return the accounts of other people.
  if (!phone) return
  const params = { current: 1, size: 20, descs: 'create_time', phone } as const
  const found = await tryQuietly(async () => (await unwrap(userSearch(params)))?.records ?? [])
  // If the search has failed, the person may already have an account, so a new one isn't created.
  if (!found) return
  // Whether an account has a different phone number, e.g. a longer one that contains the entered digits. A partly hidden number
  // ("138****0001") isn't considered different.
  const isOther = (one: { phone?: string | null }) => /^\d+$/.test(one.phone ?? '') && one.phone !== phone
  const account = found.find((one) => !isOther(one))
  if (account || !config.initialPassword) return account?.id
  return (await tryQuietly(() => unwrap(addNewUser({ phone, password: config.initialPassword }))))?.id
}

/**
 * Whether a file belongs to the entered person. A colleague who uses the same login may have created another file at the same time.
 * Only the ends of the phone numbers are compared, because some back ends hide the other digits ("138****0001").
 */
function isSamePerson(file: HealthFile, { realName, phone }: HealthFileDraft): boolean {
  const hasOtherPhone = file.phone && phone && file.phone.slice(-4) !== phone.trim().slice(-4)
  return isEquivalent(file.realName, realName) && !hasOtherPhone
}

/**
 * Creates a health file once and returns its id. If the response is lost or doesn't contain the id, the app looks for the file in
 * the list.
 */
export function useCreateHealthFile(): (draft: HealthFileDraft) => Promise<string> {
  const list = async () => (await unwrap(getFilesList())) ?? []
  /** Health files that existed before the first attempt to create the new file. */
  let before: readonly HealthFile[] | undefined
  const add = createAddOnce(getFilesList, isSamePerson)

  return async (draft: HealthFileDraft): Promise<string> => {
    before ??= await tryQuietly(list)
    const phone = draft.phone?.trim() ?? ''
    const stored = await add(draft, async () =>
      unwrap(createFile({ ...toHealthFilePayload(draft), phone, user_id: await findOrCreateAccount(phone) })),
    )
    if (stored?.id) return stored.id
    const isNew = ({ id }: HealthFile) => !before?.some((one) => one.id === id)
    const made = (await asPageLoad(list)).find((file) => isNew(file) && isSamePerson(file, draft))
    if (!made) throw new ReplyError('')
    return made.id
  }
}
