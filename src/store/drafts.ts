import { forgetFiles, forgetOtherFiles } from '@/platform/keptFiles'
import { readRecord, remove, write } from '@/platform/storage'

/** What a user has entered and not sent yet, the newest last. It outlives the login, but is nobody else's. */
interface Drafts {
  user: string | undefined
  drafts: Record<string, object>
}

const KEY = 'drafts'
/** Messages that wait for a connection. */
export const UNSENT = 'messages'
/** Drafts of steps. The rest belongs to what somebody else has done meanwhile; nobody else sends a message. */
const MOST = 20

const draftsOf = (user: string | undefined) => {
  const kept = readRecord<Drafts>(KEY)
  return kept && kept.user === user ? kept.drafts : {}
}

export const draftOf = (user: string | undefined, name: string): object => draftsOf(user)[name] ?? {}

/** The folder of the files that belong to a draft and are not stored at a back end yet. */
export const folderOf = (user: string | undefined, name: string) => `${user} ${name}`

/** Without a draft it is over. */
export function keepDraft(user: string | undefined, name: string, draft?: object): void {
  const drafts = Object.entries(draftsOf(user)).filter(([other]) => other !== name)
  if (draft) drafts.push([name, draft])
  else void forgetFiles(folderOf(user, name))
  const steps = drafts.filter(([other]) => other !== UNSENT).slice(-MOST)
  const unsent = drafts.filter(([other]) => other === UNSENT)
  write(KEY, { user, drafts: Object.fromEntries([...unsent, ...steps]) })
}

/** For when somebody signs in: he may not be the one who has used the phone before. */
export function forgetDraftsOfOthers(user: string): void {
  if (readRecord<Drafts>(KEY)?.user !== user) remove(KEY)
  void forgetOtherFiles(folderOf(user, ''))
}
