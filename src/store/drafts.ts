import { showUser } from '@/platform/browserTab'
import { forgetFiles, forgetOtherFiles, hasFiles } from '@/platform/keptFiles'
import { readRecord, write } from '@/platform/storage'

/** What a user has entered and not sent yet, the newest last. It outlives the login, but is nobody else's. */
type Drafts = Record<string, object>

/** By user: another tab of the browser may show somebody else. */
const KEY = 'drafts'
/** Messages that wait for a connection. */
export const UNSENT = 'messages'
/** Sales that wait for their money. */
export const UNPAID = 'sales'
/** Drafts of steps. The rest belongs to what somebody else has done meanwhile; nobody else sends a message or is paid. */
const MOST = 20

const isStep = (name: string) => name !== UNSENT && name !== UNPAID

const allDrafts = () => readRecord<Record<string, Drafts>>(KEY)

const draftsOf = (userId: string | undefined) => allDrafts()?.[String(userId)] ?? {}

export const draftOf = (userId: string | undefined, name: string): object => draftsOf(userId)[name] ?? {}

/** The folder of the files that belong to a draft and are not stored at a back end yet. */
export const folderOf = (userId: string | undefined, name: string) => `${userId} ${name}`

/** Without a draft it is over. */
export function keepDraft(userId: string | undefined, name: string, draft?: object): void {
  const drafts = Object.entries(draftsOf(userId)).filter(([other]) => other !== name)
  if (draft) drafts.push([name, draft])
  else void forgetFiles(folderOf(userId, name))
  const steps = drafts.filter(([other]) => isStep(other)).slice(-MOST)
  const others = drafts.filter(([other]) => !isStep(other))
  write(KEY, { ...allDrafts(), [String(userId)]: Object.fromEntries([...others, ...steps]) })
}

/** Whether messages or begun steps would be lost if somebody else signed in. */
export const hasUnsent = async (userId: string | undefined): Promise<boolean> =>
  Object.keys(draftsOf(userId)).some((name) => name !== UNPAID) || hasFiles(folderOf(userId, ''))

/**
 * For when somebody signs in: he may not be the one who has used the phone before. Whoever is still at work in another tab
 * of the browser keeps his.
 */
export async function forgetDraftsOfOthers(userId: string): Promise<void> {
  const users = [userId, ...(await showUser(userId))]
  write(KEY, Object.fromEntries(users.map((one) => [one, draftsOf(one)])))
  await forgetOtherFiles(users.map((one) => folderOf(one, '')))
}

/**
 * For a list in a draft that several tabs or pages keep at once. Gives what it becomes when one of them has these entries:
 * what others have added stays.
 */
export function createKeeping<Entry extends { key: string }>() {
  const known = new Set<string>()
  return (kept: readonly Entry[], own: readonly Entry[]): Entry[] => {
    for (const { key } of own) known.add(key)
    return [...kept.filter(({ key }) => !known.has(key)), ...own]
  }
}
