import type { ChatSDK, Message } from '@tencentcloud/chat'
import { keepScreenOn } from '@/platform/foreground'
import type { ChatMessage } from '../../records/chat'
import type { Messenger, OutgoingContent } from '../messenger'
import { loadMessagePage } from './loadMessagePage'
import { toCustomDataWithKey, readMessageKey, toChatMessage } from './messages'
import { awaitSdkReply } from './sdkReplies'

type Recipient = Pick<Parameters<ChatSDK['createTextMessage']>[0], 'to' | 'conversationType'>

/**
 * Returns the recipient of messages in a conversation. Removes only the first "C2C" or "GROUP", because the recipient's id may
 * begin with the same letters.
 */
export function recipientOf(conversationID: string): Recipient {
  const [, kind = '', to = conversationID] = /^(C2C|GROUP)(.*)$/s.exec(conversationID) ?? []
  return { to, conversationType: kind as Recipient['conversationType'] }
}

type MessageOptions = Omit<Parameters<ChatSDK['createTextMessage']>[0], 'payload'>

function createSdkMessage(chat: ChatSDK, envelope: MessageOptions, content: OutgoingContent): Message {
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

/** Tolerance in seconds for differences between the clocks of the phone and the service. */
const MARGIN = 60

/** Searches the chat for a message that may have arrived although the response was lost. */
async function findDeliveredMessage(chat: ChatSDK, conversationID: string, key: string, triedAt: number) {
  const since = triedAt + (Number(chat.getServerTime()) - Date.now()) / 1000 - MARGIN
  let next: string | undefined
  do {
    const page = await loadMessagePage(chat, conversationID, next)
    const found = page.messages.find((message) => readMessageKey(message) === key)
    if (found) return found
    next = page.messages[0] && page.messages[0].time < since ? undefined : page.next
  } while (next)
}

/** Sends a message. A retry first checks whether the message has already arrived. */
export async function sendMessage(
  chat: ChatSDK,
  { conversationID, key, content, triedAt, onProgress, signal }: Parameters<Messenger['sendMessage']>[0],
): Promise<ChatMessage> {
  const arrived = triedAt && (await findDeliveredMessage(chat, conversationID, key, triedAt))
  const envelope = {
    ...recipientOf(conversationID),
    cloudCustomData: toCustomDataWithKey(key),
    onProgress: (share: number) => onProgress?.(Math.round(100 * share)),
  }
  const send = async () => {
    const allowScreenOff = 'file' in content ? keepScreenOn() : undefined
    const sent = chat.sendMessage(createSdkMessage(chat, envelope, content))
    return (await awaitSdkReply<{ message: Message }>(sent).finally(allowScreenOff)).message
  }
  const message = arrived || (await send())
  // The SDK can't cancel an upload. So a message that the user has cancelled is recalled after it was sent. If this fails, the
  // chat shows the message.
  if (signal?.aborted) await awaitSdkReply(chat.revokeMessage(message)).catch(() => undefined)
  return toChatMessage(message)
}
