import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { parseJsonWithLongIds } from '@/common/json'
import type { ChatMessage, MessageContent, CustomMessagePayload } from './chat'

/** A message of the app's former chat service. */
interface LegacyMessage {
  from_id: Code
  target_id: Code
  msg_type: string
  msg_body?: { text?: string } & Partial<CustomMessagePayload>
  /** Sending time in epoch milliseconds. */
  msg_ctime: number
}

function legacyMessageContent({ msg_type, msg_body }: LegacyMessage): MessageContent {
  if (msg_type !== 'custom') return { type: 'text', payload: { text: msg_body?.text ?? '' } }
  return { type: 'custom', payload: { data: '', description: '', extension: '', ...msg_body } }
}

/** Parses the user's messages from the app's former chat service. Returns only the messages with one person (`peerId`). */
export function parseJiguangMessages(
  userId: string,
  peerId: string,
  json: string | null,
): readonly ChatMessage[] {
  const { messages } = Object(json && parseJsonWithLongIds(json)) as { messages?: LegacyMessage[] | null }
  return (messages ?? [])
    .filter(
      ({ from_id, target_id }) =>
        (is(from_id, userId) && is(target_id, peerId)) || (is(from_id, peerId) && is(target_id, userId)),
    )
    .map((message, at) => ({
      ...legacyMessageContent(message),
      ID: `earlier ${at}`,
      conversationID: `C2C${peerId}`,
      from: String(message.from_id),
      time: message.msg_ctime / 1000,
      isMine: is(message.from_id, userId),
    }))
}
