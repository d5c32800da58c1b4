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

/** A message of the user that the chat service hasn't received yet. Stored on the phone, so that it survives a restart. */
interface UnsentMessage {
  /** Key that identifies the message. Each attempt uses the same key, so that the message arrives only once. */
  key: string
  conversationID: string
  /**
   * Data of the conversation, e.g. the other person's name. The chat service has no such data before the first message arrives.
   */
  talk?: Partial<Conversation>
  time: number
  /** Sending time of the message that is shown above this unsent message. */
  after?: number
  outgoing: OutgoingContent
  /** Local address of the picture, recording or video. */
  url?: string
  /** Error of the last attempt to send the message. Empty while sending. */
  failure: string
  percent?: number
  stop?: AbortController
}

const outbox = shallowReactive<UnsentMessage[]>([])
/** Value of `currentLoginNumber()` when the outbox was loaded. After another sign-in, the outbox has to be loaded again. */
let login: number | undefined
let opening = Promise.resolve()
/**
 * Queues by conversation id, in which texts and cards are sent in order. Files aren't queued, because a long video would delay
 * the other messages.
 */
let sendQueues: Record<string, Promise<void>> = {}

const userId = () => getLoginAccessToken()?.user_id
const filesPath = (key: string) => `${draftFolder(userId(), UNSENT_MESSAGES)}/${key}`

const storedOutbox = () => (storedDraft(userId(), UNSENT_MESSAGES) as { kept?: UnsentMessage[] }).kept ?? []

/** Merges this tab's unsent messages with the stored ones, because another browser tab may have stored messages, too. */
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

/** Loads the current user's unsent messages, which were stored when the app last ran. */
export function restoreFailedMessages(): Promise<void> {
  if (login === currentLoginNumber()) return opening
  login = currentLoginNumber()
  // Discards the queues of the previous login, because they may wait for a response that never comes.
  sendQueues = {}
  outbox.splice(0, Infinity, ...storedOutbox().map((one) => shallowReactive({ ...one, failure: '发送失败' })))
  storeOutbox()
  opening = Promise.all(outbox.map(restoreFile)).then(() => undefined)
  return opening
}

async function restoreFile(one: UnsentMessage): Promise<void> {
  if ('payload' in one.outgoing) return
  const [file] = await storedFiles(filesPath(one.key))
  // If the file couldn't be stored on the phone, an empty file is used, so that the user still sees the unsent message.
  one.outgoing = { ...one.outgoing, file: file ?? new File([], '') }
  one.url = file && localFile(file).url
}

/** Sends a message and shows it in the chat at once. */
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

/**
 * Whether the message should still be sent. Meanwhile, the user may have signed out, or an earlier attempt may turn out to have
 * succeeded.
 */
const isStillInOutbox = (one: UnsentMessage) => login === currentLoginNumber() && outbox.includes(one)

/** Tries to send a message. Never throws, because an error would stop the messages after this one. */
async function trySending(one: UnsentMessage, triedAt?: number): Promise<void> {
  const { key, conversationID, outgoing } = one
  try {
    if ('file' in outgoing) await checkFileExists(outgoing.file)
    if (!isStillInOutbox(one)) return
    const service = await runWithoutErrorMessages(init)
    const content = await prepareContent(one)
    if (!isStillInOutbox(one)) return
    const onProgress = (percent: number) => (one.percent = percent)
    if ('file' in content) onProgress(0)
    const { signal } = (one.stop = new AbortController())
    const message = await service.sendMessage({ conversationID, key, content, triedAt, onProgress, signal })
    // The cloud service sends a cancelled message nevertheless. The chat then shows that it was recalled.
    const isCancelled = signal.aborted && login === currentLoginNumber()
    if (isStillInOutbox(one) || isCancelled) messagesReceived.emit([message])
  } catch (error) {
    if (!(error instanceof Failure)) console.error('A message could not be sent.', error)
    if (!isStillInOutbox(one)) return
    const after = lastMessageTime(conversationID) ?? one.after
    Object.assign(one, { failure: failureText(error, 'action'), percent: undefined, after })
    storeOutbox()
  }
}

/**
 * Prepares a message for sending. Adds the size to pictures, so that other phones can reserve space, and converts recordings to
 * MP3, which all phones can play.
 */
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

/** Sends a failed message again. */
export async function resendMessage(key: string): Promise<void> {
  const one = outbox.find((other) => other.key === key)
  if (one?.failure) await startSending(one)
}

/** Deletes an unsent message and its file. */
export function discardMessage(key: string): void {
  const at = outbox.findIndex((one) => one.key === key)
  if (at < 0) return
  const [{ url = '' }] = outbox.splice(at, 1) as [UnsentMessage]
  void storeFiles(filesPath(key), [])
  storeOutbox()
  if (url) URL.revokeObjectURL(url)
}

/** Cancels the upload of a message's file and deletes the message. */
export function cancelMessage(key: string): void {
  outbox.find((one) => one.key === key)?.stop?.abort()
  discardMessage(key)
}

/** Removes messages from the outbox that have reached the chat service. */
export const discardDelivered = (messages: readonly ChatMessage[]) =>
  messages.forEach(({ isMine, key }) => isMine && key && discardMessage(key))

messagesReceived.on(discardDelivered)

/** Returns the unsent messages of a chat in the format in which the chat shows them. */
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

/** Returns new chats between two people whose first message couldn't be sent. The chat service doesn't know these chats yet. */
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
