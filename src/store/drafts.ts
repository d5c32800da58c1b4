import { announceTabUser } from '@/platform/browserTab'
import { storedRecord, storeValue } from '@/platform/storage'
import { clearStoredFiles, clearStoredFilesExcept, hasStoredFiles } from '@/platform/storedFiles'

/**
 * Drafts with the unsent input of a user, newest last. The key is the name of the draft. The drafts are kept after a sign-out and
 * deleted when another user signs in.
 */
type Drafts = Record<string, object>

/**
 * Storage key for the drafts of all users. Each user has separate drafts, because different users can be signed in in different
 * browser tabs.
 */
const KEY = 'drafts'
/** Name of the draft with messages that wait for a connection. */
export const UNSENT_MESSAGES = 'messages'
/** Name of the draft with sales that wait for their payment. */
export const UNPAID_SALES = 'sales'
/**
 * Maximum number of stored drafts of forms, e.g. of a quote. If there are more, the oldest drafts are deleted. Unsent messages
 * and unpaid sales don't count.
 */
const MAX_STEP_DRAFTS = 20

const isStepDraft = (name: string) => name !== UNSENT_MESSAGES && name !== UNPAID_SALES

const allDrafts = () => storedRecord<Record<string, Drafts>>(KEY)

const storedDrafts = (userId: string | undefined) => allDrafts()?.[String(userId)] ?? {}

export const storedDraft = (userId: string | undefined, name: string): object =>
  storedDrafts(userId)[name] ?? {}

/** Returns the name of the folder for a draft's files that haven't been uploaded yet. */
export const draftFolder = (userId: string | undefined, name: string): string => `${userId} ${name}`

/** Saves a draft, or deletes an empty one. If `draft` is missing, also deletes the draft's files. */
export function storeDraft(userId: string | undefined, name: string, draft?: object): void {
  const drafts = Object.entries(storedDrafts(userId)).filter(([other]) => other !== name)
  if (draft && Object.keys(draft).length) drafts.push([name, draft])
  const steps = drafts.filter(([other]) => isStepDraft(other))
  const outdated = steps.splice(0, steps.length - MAX_STEP_DRAFTS).map(([other]) => other)
  const others = drafts.filter(([other]) => !isStepDraft(other))
  storeValue(KEY, { ...allDrafts(), [String(userId)]: Object.fromEntries([...others, ...steps]) })
  for (const gone of draft ? outdated : [name, ...outdated]) void clearStoredFiles(draftFolder(userId, gone))
}

/** Whether the user has entered something into a form, or added files to it, without submitting the form. */
export const hasDraft = async (userId: string | undefined, name: string): Promise<boolean> =>
  name in storedDrafts(userId) || hasStoredFiles(`${draftFolder(userId, name)}/`)

/** Whether unsent input of this user, e.g. a message, would be lost if another user signed in. */
export const hasUnsentDrafts = async (userId: string | undefined): Promise<boolean> =>
  Object.keys(storedDrafts(userId)).some((name) => name !== UNPAID_SALES) ||
  hasStoredFiles(draftFolder(userId, ''))

/** Deletes the drafts of other users after a sign-in. Users who are signed in in another browser tab keep their drafts. */
export async function clearDraftsOfOtherUsers(userId: string): Promise<void> {
  const users = [userId, ...(await announceTabUser(userId))]
  storeValue(KEY, Object.fromEntries(users.map((one) => [one, storedDrafts(one)])))
  await clearStoredFilesExcept(users.map((one) => draftFolder(one, '')))
}

/**
 * Returns a function that updates a stored list with the entries of a page. Entries that other tabs or pages have added are kept.
 */
export function createListMerger<Entry extends { key: string }>(): (
  kept: readonly Entry[],
  own: readonly Entry[],
) => Entry[] {
  const known = new Set<string>()
  return (kept: readonly Entry[], own: readonly Entry[]): Entry[] => {
    for (const { key } of own) known.add(key)
    return [...kept.filter(({ key }) => !known.has(key)), ...own]
  }
}
