import { shallowReactive } from 'vue'
import { failureText } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { checkFileExists } from '@/api/uploads'
import { randomLenNum } from '@/common/texts'
import { Failure } from '@/platform/failure'
import { localFile } from '@/platform/http'
import { loadPictureSize } from '@/platform/loadPictureSize'
import { log } from '@/platform/log'
import { encodeMp3 } from '@/platform/mp3'
import { storeFiles, storedFiles } from '@/platform/storedFiles'
import { createListMerger, storedDraft, draftFolder, storeDraft, UNSENT_MESSAGES } from '@/store/drafts'
import { currentLoginNumber, getLoginAccessToken, getUser } from '@/store/service'
import type { ChatMessage, Conversation, ShownMessage } from '../records/chat'
import { peerIdOf } from '../records/conversation'
import { messagesReceived, init, findConversation } from './initIm'
import { mediaContent } from './mediaContent'
import type { OutgoingContent } from './messenger'

/** What the user has written and the service has not taken yet. It outlives the app. */
interface UnsentMessage {
  /** The same with each try, so that nothing arrives twice. */
  key: string
  conversationID: string
  /** Its record, if that had come: the service keeps none before the first message. */
  talk?: Partial<Conversation>
  time: number
  /** When the last message came before it failed. */
  after?: number
  outgoing: OutgoingContent
  /** Of the picture or the like, on this phone. */
  url?: string
  /** Why the last try has failed; empty while one is under way. */
  failure: string
  percent?: number
}

const outbox = shallowReactive<UnsentMessage[]>([])
/** Whose it is. */
let login: number | undefined
let opening = Promise.resolve()
/** Texts and cards arrive in the order in which they were written; a long video holds up none of them. */
let sendQueues: Record<string, Promise<void>> = {}

const userId = () => getLoginAccessToken()?.user_id
const filesPath = (key: string) => `${draftFolder(userId(), UNSENT_MESSAGES)}/${key}`

const storedOutbox = () => (storedDraft(userId(), UNSENT_MESSAGES) as { kept?: UnsentMessage[] }).kept ?? []

/** What was written in another tab of the browser waits there. */
const mergeWithStored = createListMerger<UnsentMessage>()

function storeOutbox(): void {
  const own = outbox.map(({ key, conversationID, talk, time, after, outgoing }) => ({
    key,
    conversationID,
    talk,
    time,
    after,
    outgoing: { ...outgoing, file: undefined } as OutgoingContent,
    failure: '',
  }))
  const kept = mergeWithStored(storedOutbox(), own)
  storeDraft(userId(), UNSENT_MESSAGES, kept.length ? { kept } : undefined)
}

/** Brings back what could not be sent when the app last ran. Whoever has signed in since finds only his own. */
export function restoreFailedMessages(): Promise<void> {
  if (login === currentLoginNumber()) return opening
  login = currentLoginNumber()
  // What waits in them for an answer to the last login waits for ever.
  sendQueues = {}
  outbox.splice(0, Infinity, ...storedOutbox().map((one) => shallowReactive({ ...one, failure: '发送失败' })))
  storeOutbox()
  opening = Promise.all(outbox.map(restoreFile)).then(() => undefined)
  return opening
}

async function restoreFile(one: UnsentMessage): Promise<void> {
  if ('payload' in one.outgoing) return
  const [file] = await storedFiles(filesPath(one.key))
  // Where the phone had no room for it, the user still reads that it wasn't sent.
  one.outgoing = { ...one.outgoing, file: file ?? new File([], '') }
  one.url = file && localFile(file).url
}

/** Sends it, and shows it in its chat at once. */
export function sendMessage(
  conversationID: string,
  outgoing: OutgoingContent,
  conversation?: Partial<Conversation>,
): Promise<void> {
  void restoreFailedMessages()
  const key = randomLenNum(8, true)
  const one: UnsentMessage = shallowReactive({
    key,
    conversationID,
    talk: conversation,
    outgoing,
    time: Date.now() / 1000,
    after: lastMessageTime(conversationID),
    failure: '',
  })
  if ('file' in outgoing) {
    one.url = localFile(outgoing.file).url
    void storeFiles(filesPath(key), [outgoing.file])
  }
  outbox.push(one)
  storeOutbox()
  return startSending(one)
}

const lastMessageTime = (conversationID: string) => findConversation(conversationID)?.lastMessage?.time

function startSending(one: UnsentMessage): Promise<void> {
  const triedAt = one.failure ? one.time : undefined
  one.failure = ''
  const { conversationID, outgoing } = one
  if ('file' in outgoing) return trySending(one, triedAt)
  return (sendQueues[conversationID] = (sendQueues[conversationID] ?? Promise.resolve()).then(() =>
    trySending(one, triedAt),
  ))
}

/** Somebody else may have signed in while it waited. */
const isStillInOutbox = (one: UnsentMessage) => login === currentLoginNumber() && outbox.includes(one)

/** Never fails: the next one in its line would not be sent. */
async function trySending(one: UnsentMessage, triedAt?: number): Promise<void> {
  const { key, conversationID, outgoing } = one
  try {
    if ('file' in outgoing) await checkFileExists(outgoing.file)
    if (!isStillInOutbox(one)) return
    const service = await runWithoutErrorMessages(init)
    const content = await prepareContent(one)
    if (!isStillInOutbox(one)) return
    const onProgress = (percent: number) => (one.percent = percent)
    const message = await service.sendMessage({ conversationID, key, content, triedAt, onProgress })
    if (isStillInOutbox(one)) messagesReceived.emit([message])
  } catch (error) {
    if (!(error instanceof Failure)) console.error('A message could not be sent.', error)
    if (!isStillInOutbox(one)) return
    const after = lastMessageTime(conversationID) ?? one.after
    Object.assign(one, { failure: failureText(error, 'action'), percent: undefined, after })
    storeOutbox()
  }
}

/** Pictures tell others how much room they need. Each phone records in a format of its own, which others may not know. */
async function prepareContent({ outgoing, url = '' }: UnsentMessage): Promise<OutgoingContent> {
  if ('payload' in outgoing || outgoing.type === 'video') return outgoing
  if (outgoing.type === 'image') return { ...outgoing, ...(await loadPictureSize(url)) }
  try {
    return { ...outgoing, file: (await encodeMp3(outgoing.file)).sound.content }
  } catch (error) {
    log('messages', 'voice sent as recorded', (error as Error).message)
    return outgoing
  }
}

/** Tries once more what has failed. */
export async function resendMessage(key: string): Promise<void> {
  const one = outbox.find((other) => other.key === key)
  if (one?.failure) await startSending(one)
}

/** Gives up what has failed. */
export function discardMessage(key: string): void {
  const at = outbox.findIndex((one) => one.key === key)
  if (at < 0) return
  const [{ url = '' }] = outbox.splice(at, 1) as [UnsentMessage]
  void storeFiles(filesPath(key), [])
  storeOutbox()
  if (url) URL.revokeObjectURL(url)
}

/** Takes out what has arrived: the answer to it may have been lost. */
export const discardDelivered = (messages: readonly ChatMessage[]) =>
  messages.forEach(({ isMine, key }) => isMine && key && discardMessage(key))

messagesReceived.on(discardDelivered)

/** What still waits in a chat, as the chat draws it. */
export const unsentMessagesIn = (conversationID: string): ShownMessage[] =>
  outbox
    .filter((one) => one.conversationID === conversationID)
    .map(({ key, time, after, outgoing, url = '', failure, percent }) => ({
      ...('payload' in outgoing ? outgoing : mediaContent(url, outgoing)),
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
export function conversationsWithFailedFirstMessage(): Conversation[] {
  const begun = new Map<string, Conversation>()
  for (const { conversationID, talk, failure } of outbox) {
    const userID = peerIdOf(conversationID)
    if (!userID || !failure || findConversation(conversationID)) continue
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
