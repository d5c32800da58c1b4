import { announceTabUser } from '@/platform/browserTab'
import { storedRecord, storeValue } from '@/platform/storage'
import { clearStoredFiles, clearStoredFilesExcept, hasStoredFiles } from '@/platform/storedFiles'

/** What a user has entered and not sent yet, the newest last. It outlives the login, but is nobody else's. */
type Drafts = Record<string, object>

/** By user: another tab of the browser may show somebody else. */
const KEY = 'drafts'
/** Messages that wait for a connection. */
export const UNSENT_MESSAGES = 'messages'
/** Sales that wait for their money. */
export const UNPAID_SALES = 'sales'
/** Drafts of steps. The rest belongs to what somebody else has done meanwhile; nobody else sends a message or is paid. */
const MAX_STEP_DRAFTS = 20

const isStepDraft = (name: string) => name !== UNSENT_MESSAGES && name !== UNPAID_SALES

const allDrafts = () => storedRecord<Record<string, Drafts>>(KEY)

const storedDrafts = (userId: string | undefined) => allDrafts()?.[String(userId)] ?? {}

export const storedDraft = (userId: string | undefined, name: string): object =>
  storedDrafts(userId)[name] ?? {}

/** The folder of the files that belong to a draft and are not stored at a back end yet. */
export const draftFolder = (userId: string | undefined, name: string): string => `${userId} ${name}`

/** Without a draft it is over. */
export function storeDraft(userId: string | undefined, name: string, draft?: object): void {
  const drafts = Object.entries(storedDrafts(userId)).filter(([other]) => other !== name)
  if (draft) drafts.push([name, draft])
  else void clearStoredFiles(draftFolder(userId, name))
  const steps = drafts.filter(([other]) => isStepDraft(other)).slice(-MAX_STEP_DRAFTS)
  const others = drafts.filter(([other]) => !isStepDraft(other))
  storeValue(KEY, { ...allDrafts(), [String(userId)]: Object.fromEntries([...others, ...steps]) })
}

/** Whether messages or begun steps would be lost if somebody else signed in. */
export const hasUnsentDrafts = async (userId: string | undefined): Promise<boolean> =>
  Object.keys(storedDrafts(userId)).some((name) => name !== UNPAID_SALES) ||
  hasStoredFiles(draftFolder(userId, ''))

/**
 * For when somebody signs in: he may not be the one who has used the phone before. Whoever is still at work in another tab
 * of the browser keeps his.
 */
export async function clearDraftsOfOtherUsers(userId: string): Promise<void> {
  const users = [userId, ...(await announceTabUser(userId))]
  storeValue(KEY, Object.fromEntries(users.map((one) => [one, storedDrafts(one)])))
  await clearStoredFilesExcept(users.map((one) => draftFolder(one, '')))
}

/**
 * For a list in a draft that several tabs or pages keep at once. Gives what it becomes when one of them has these entries:
 * what others have added stays.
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
