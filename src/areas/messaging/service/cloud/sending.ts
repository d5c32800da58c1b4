import type { ChatSDK, Message } from '@tencentcloud/chat'
import type { ChatMessage } from '../../records/chat'
import type { Messenger, Outgoing } from '../messenger'
import { answerOf } from './answers'
import { dataWith, keyOf, messageOf } from './messages'

type Address = Pick<Parameters<ChatSDK['createTextMessage']>[0], 'to' | 'conversationType'>

/** Whom a message in a chat goes to: an id may begin like the chat's name. */
export function recipientOf(conversationID: string): Address {
  const [, kind = '', to = conversationID] = /^(C2C|GROUP)(.*)$/s.exec(conversationID) ?? []
  return { to, conversationType: kind as Address['conversationType'] }
}

type Envelope = Omit<Parameters<ChatSDK['createTextMessage']>[0], 'payload'>

function write(chat: ChatSDK, envelope: Envelope, content: Outgoing): Message {
  const { type } = content
  if ('file' in content) {
    const { file, duration } = content
    if (type === 'image') return chat.createImageMessage({ ...envelope, payload: { file } })
    if (type === 'video') return chat.createVideoMessage({ ...envelope, payload: { file } })
    return chat.createAudioMessage({ ...envelope, payload: { file: Object.assign(file, { duration }) } })
  }
  const options = { ...envelope, payload: content.payload }
  if (type === 'text') return chat.createTextMessage(options)
  if (type === 'location') return chat.createLocationMessage(options)
  if (type === 'custom') return chat.createCustomMessage(options)
  throw new Error(`Nobody sends messages of the kind ${type}.`)
}

interface Page {
  messageList: Message[]
  isCompleted: boolean
  nextMessageTime?: number
  nextMessageSeq?: number
}

/** A phone's clock may be wrong, and a service's a little late. */
const MARGIN = 60

/** The service forgets after a while what it has got already, so it is asked for the message. */
async function findArrived(chat: ChatSDK, conversationID: string, key: string, triedAt: number) {
  const since = triedAt + (Number(chat.getServerTime()) - Date.now()) / 1000 - MARGIN
  let from: { time?: number; sequence?: number } = {}
  for (;;) {
    const page = await answerOf<Page>(chat.getMessageListHopping({ conversationID, direction: 0, ...from }))
    const found = page.messageList.find((message) => keyOf(message) === key)
    const [oldest] = page.messageList
    if (found || page.isCompleted || !oldest || oldest.time < since) return found
    from = conversationID.startsWith('GROUP')
      ? { sequence: page.nextMessageSeq }
      : { time: page.nextMessageTime }
  }
}

/** Sends what the user writes, each message once, however often it is tried. */
export function createSender(chat: ChatSDK): Messenger['sendMessage'] {
  /** The SDK sends the same record again under the same id, which the service knows for some minutes. */
  const failed = new Map<string, Message>()

  async function send(message: Message, isAgain: boolean): Promise<ChatMessage> {
    const sent = isAgain ? chat.resendMessage(message) : chat.sendMessage(message)
    return messageOf((await answerOf<{ message: Message }>(sent)).message)
  }

  return async ({ conversationID, key, content, triedAt, onProgress }) => {
    const arrived = triedAt && (await findArrived(chat, conversationID, key, triedAt))
    const before = failed.get(key)
    if (arrived) {
      // The SDK still takes it for one that has failed.
      if (before) before.status = arrived.status
      failed.delete(key)
      return messageOf(arrived)
    }
    const message =
      before ??
      write(
        chat,
        {
          ...recipientOf(conversationID),
          cloudCustomData: dataWith(key),
          onProgress: (share: number) => onProgress?.(Math.round(100 * share)),
        },
        content,
      )
    failed.set(key, message)
    const sent = await send(message, Boolean(before))
    failed.delete(key)
    return sent
  }
}
