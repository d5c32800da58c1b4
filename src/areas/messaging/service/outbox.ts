import { shallowReactive } from 'vue'
import { reasonOf } from '@/api/reply'
import { quietly } from '@/api/requestContext'
import { checkFile } from '@/api/uploads'
import { randomLenNum } from '@/common/texts'
import { Failure } from '@/platform/failure'
import { localFile } from '@/platform/http'
import { keepFiles, keptFiles } from '@/platform/keptFiles'
import { log } from '@/platform/log'
import { asMp3 } from '@/platform/mp3'
import { pictureSize } from '@/platform/pictureSize'
import { createKeeping, draftOf, folderOf, keepDraft, UNSENT } from '@/store/drafts'
import { currentLogin, getLoginAccessToken, getUser } from '@/store/service'
import type { ChatMessage, Conversation, ShownMessage } from '../records/chat'
import { peerIn } from '../records/conversation'
import { contentAt } from './contentAt'
import { arrived, init, talkOf } from './initIm'
import type { Outgoing } from './messenger'

/** What the user has written and the service has not taken yet. It outlives the app. */
interface Unsent {
  /** The same with each try, so that nothing arrives twice. */
  key: string
  conversationID: string
  /** Its record, if that had come: the service keeps none before the first message. */
  talk?: Partial<Conversation>
  time: number
  /** When the last message came before it failed. */
  after?: number
  outgoing: Outgoing
  /** Of the picture or the like, on this phone. */
  url?: string
  /** Why the last try has failed; empty while one is under way. */
  failure: string
  percent?: number
}

const outbox = shallowReactive<Unsent[]>([])
/** Whose it is. */
let login: number | undefined
let opening = Promise.resolve()
/** Texts and cards arrive in the order in which they were written; a long video holds up none of them. */
let lines: Record<string, Promise<void>> = {}

const user = () => getLoginAccessToken()?.user_id
const pathOf = (key: string) => `${folderOf(user(), UNSENT)}/${key}`

const storedOutbox = () => (draftOf(user(), UNSENT) as { kept?: Unsent[] }).kept ?? []

/** What was written in another tab of the browser waits there. */
const join = createKeeping<Unsent>()

function keep(): void {
  const own = outbox.map(({ key, conversationID, talk, time, after, outgoing }) => ({
    key,
    conversationID,
    talk,
    time,
    after,
    outgoing: { ...outgoing, file: undefined } as Outgoing,
    failure: '',
  }))
  const kept = join(storedOutbox(), own)
  keepDraft(user(), UNSENT, kept.length ? { kept } : undefined)
}

/** Brings back what could not be sent when the app last ran. Whoever has signed in since finds only his own. */
export function openOutbox(): Promise<void> {
  if (login === currentLogin()) return opening
  login = currentLogin()
  // What waits in them for an answer to the last login waits for ever.
  lines = {}
  outbox.splice(0, Infinity, ...storedOutbox().map((one) => shallowReactive({ ...one, failure: '发送失败' })))
  keep()
  opening = Promise.all(outbox.map(findFile)).then(() => undefined)
  return opening
}

async function findFile(one: Unsent): Promise<void> {
  if ('payload' in one.outgoing) return
  const [file] = await keptFiles(pathOf(one.key))
  // Where the phone had no room for it, the user still reads that it wasn't sent.
  one.outgoing = { ...one.outgoing, file: file ?? new File([], '') }
  one.url = file && localFile(file).url
}

/** Sends it, and shows it in its chat at once. */
export function send(
  conversationID: string,
  outgoing: Outgoing,
  conversation?: Partial<Conversation>,
): Promise<void> {
  void openOutbox()
  const key = randomLenNum(8, true)
  const one: Unsent = shallowReactive({
    key,
    conversationID,
    talk: conversation,
    outgoing,
    time: Date.now() / 1000,
    after: lastTime(conversationID),
    failure: '',
  })
  if ('file' in outgoing) {
    one.url = localFile(outgoing.file).url
    void keepFiles(pathOf(key), [outgoing.file])
  }
  outbox.push(one)
  keep()
  return deliver(one)
}

const lastTime = (conversationID: string) => talkOf(conversationID)?.lastMessage?.time

function deliver(one: Unsent): Promise<void> {
  const triedAt = one.failure ? one.time : undefined
  one.failure = ''
  const { conversationID, outgoing } = one
  if ('file' in outgoing) return post(one, triedAt)
  return (lines[conversationID] = (lines[conversationID] ?? Promise.resolve()).then(() => post(one, triedAt)))
}

/** Somebody else may have signed in while it waited. */
const isMine = (one: Unsent) => login === currentLogin() && outbox.includes(one)

/** Never fails: the next one in its line would not be sent. */
async function post(one: Unsent, triedAt?: number): Promise<void> {
  const { key, conversationID, outgoing } = one
  try {
    if ('file' in outgoing) await checkFile(outgoing.file)
    if (!isMine(one)) return
    const service = await quietly(init)
    const content = await prepared(one)
    if (!isMine(one)) return
    const onProgress = (percent: number) => (one.percent = percent)
    const message = await service.sendMessage({ conversationID, key, content, triedAt, onProgress })
    if (isMine(one)) arrived.emit([message])
  } catch (error) {
    if (!(error instanceof Failure)) console.error('A message could not be sent.', error)
    if (!isMine(one)) return
    const after = lastTime(conversationID) ?? one.after
    Object.assign(one, { failure: reasonOf(error, 'action'), percent: undefined, after })
    keep()
  }
}

/** Pictures tell others how much room they need. Each phone records in a format of its own, which others may not know. */
async function prepared({ outgoing, url = '' }: Unsent): Promise<Outgoing> {
  if ('payload' in outgoing || outgoing.type === 'video') return outgoing
  if (outgoing.type === 'image') return { ...outgoing, ...(await pictureSize(url)) }
  try {
    return { ...outgoing, file: (await asMp3(outgoing.file)).sound.content }
  } catch (error) {
    log('messages', 'voice sent as recorded', (error as Error).message)
    return outgoing
  }
}

/** Tries once more what has failed. */
export async function resend(key: string): Promise<void> {
  const one = outbox.find((other) => other.key === key)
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

/** Takes out what has arrived: the answer to it may have been lost. */
export const settle = (messages: readonly ChatMessage[]) =>
  messages.forEach(({ isMine, key }) => isMine && key && discard(key))

arrived.on(settle)

/** What still waits in a chat, as the chat draws it. */
export const unsentIn = (conversationID: string): ShownMessage[] =>
  outbox
    .filter((one) => one.conversationID === conversationID)
    .map(({ key, time, after, outgoing, url = '', failure, percent }) => ({
      ...('payload' in outgoing ? outgoing : contentAt(url, outgoing)),
      ID: key,
      key,
      conversationID,
      from: '',
      avatar: getUser()?.avatar,
      time,
      isMine: true,
      unsent: { failure, percent, after },
    }))

/** People to whom not even the first message could be sent: the service's list lacks them. Groups stand there from the start. */
export function begunTalks(): Conversation[] {
  const begun = new Map<string, Conversation>()
  for (const { conversationID, talk, failure } of outbox) {
    const userID = peerIn(conversationID)
    if (!userID || !failure || talkOf(conversationID)) continue
    begun.set(conversationID, {
      userProfile: { userID },
      ...begun.get(conversationID),
      ...talk,
      conversationID,
      type: 'C2C',
      unreadCount: 0,
    })
  }
  return [...begun.values()]
}
