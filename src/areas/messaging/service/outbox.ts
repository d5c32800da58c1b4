import { shallowReactive } from 'vue'
import { quietly } from '@/api/ask'
import { reasonOf } from '@/api/reply'
import { randomLenNum } from '@/common/texts'
import { Failure } from '@/platform/failure'
import { localFile } from '@/platform/http'
import { keepFiles, keptFiles } from '@/platform/keptFiles'
import { log } from '@/platform/log'
import { asMp3 } from '@/platform/mp3'
import { draftOf, folderOf, keepDraft } from '@/store/drafts'
import { currentLogin, getLoginAccessToken } from '@/store/service'
import type { ShownMessage } from '../records/chat'
import { contentAt } from './contentAt'
import { arrived, init } from './initIm'
import type { Outgoing } from './messenger'

/** What the user has written and the service has not taken yet. It outlives the app. */
interface Unsent {
  /** The same with each try, so that nothing arrives twice. */
  key: string
  conversationID: string
  time: number
  outgoing: Outgoing
  /** Of the picture or the like, on this phone. */
  url?: string
  /** Why the last try has failed; empty while one is under way. */
  failure: string
  percent?: number
}

const outbox = shallowReactive<Unsent[]>([])
let login: number | undefined

const DRAFT = 'messages'
const user = () => getLoginAccessToken()?.user_id
const pathOf = (key: string) => `${folderOf(user(), DRAFT)}/${key}`

function keep(): void {
  const kept = outbox.map(({ key, conversationID, time, outgoing }) => ({
    key,
    conversationID,
    time,
    outgoing: { ...outgoing, file: undefined },
  }))
  keepDraft(user(), DRAFT, kept.length ? { kept } : undefined)
}

/** Brings back what could not be sent when the app last ran. */
export async function openOutbox(): Promise<void> {
  if (login === currentLogin()) return
  login = currentLogin()
  outbox.splice(0)
  const { kept = [] } = draftOf(user(), DRAFT) as { kept?: Unsent[] }
  for (const one of kept) {
    const [file] = await keptFiles(pathOf(one.key))
    const outgoing = 'payload' in one.outgoing ? one.outgoing : file && { ...one.outgoing, file }
    if (outgoing) outbox.push(unsent({ ...one, outgoing, failure: '发送失败' }))
  }
}

const unsent = (one: Unsent): Unsent =>
  shallowReactive({ ...one, url: 'file' in one.outgoing ? localFile(one.outgoing.file).url : undefined })

/** Texts and cards arrive in the order in which they were written; a long video holds up none of them. */
const lines: Record<string, Promise<void>> = {}

/** Sends it, and shows it in its chat at once. */
export async function send(conversationID: string, outgoing: Outgoing): Promise<void> {
  const key = randomLenNum(8, true)
  const one = unsent({ key, conversationID, outgoing, time: Date.now() / 1000, failure: '' })
  outbox.push(one)
  keep()
  if ('payload' in outgoing)
    await (lines[conversationID] = (lines[conversationID] ?? Promise.resolve()).then(() => deliver(one)))
  else {
    void keepFiles(pathOf(key), [outgoing.file])
    await deliver(one)
  }
}

async function deliver(one: Unsent): Promise<void> {
  const { key, conversationID, outgoing } = one
  const triedAt = one.failure ? one.time : undefined
  one.failure = ''
  try {
    const service = await quietly(init)
    const onProgress = (percent: number) => (one.percent = percent)
    const content = await playable(outgoing)
    arrived.emit([await service.sendMessage({ conversationID, key, content, triedAt, onProgress })])
  } catch (error) {
    one.failure = reasonOf(error, 'action')
    one.percent = undefined
    if (!(error instanceof Failure)) throw error
  }
}

/** Each phone records in a format of its own, which others may not know. */
async function playable(outgoing: Outgoing): Promise<Outgoing> {
  if (outgoing.type !== 'audio' || 'payload' in outgoing) return outgoing
  try {
    return { ...outgoing, file: (await asMp3(outgoing.file)).sound.content }
  } catch (error) {
    log('messages', 'voice sent as recorded', (error as Error).message)
    return outgoing
  }
}

const find = (key: string) => outbox.find((one) => one.key === key)

/** Tries once more what has failed. */
export async function resend(key: string): Promise<void> {
  const one = find(key)
  if (one?.failure) await deliver(one)
}

/** Gives up what has failed. */
export function discard(key: string): void {
  const at = outbox.findIndex((one) => one.key === key)
  if (at < 0) return
  const [{ url = '' }] = outbox.splice(at, 1) as [Unsent]
  void keepFiles(pathOf(key), [])
  keep()
  if (url) URL.revokeObjectURL(url)
}

// The answer to a message may be lost, and the service tell of it all the same.
arrived.on((messages) => messages.forEach(({ key }) => key && discard(key)))

/** What still waits in a chat, as the chat draws it. */
export const unsentIn = (conversationID: string): ShownMessage[] =>
  outbox
    .filter((one) => one.conversationID === conversationID)
    .map(({ key, time, outgoing, url = '', failure, percent }) => ({
      ...('payload' in outgoing ? outgoing : contentAt(url, outgoing)),
      ID: key,
      key,
      conversationID,
      from: '',
      time,
      isMine: true,
      unsent: { failure, percent },
    }))
