import type { ChatSDK, Message as SdkMessage } from '@tencentcloud/chat'
import { systemConversation } from '../../records/chat'
import { awaitSdkReply } from './sdkReplies'

interface MessageListReply {
  messageList: SdkMessage[]
  isCompleted: boolean
  nextReqMessageID?: string
  nextMessageSeq?: number
  nextMessageTime?: number
}

/**
 * Loads the newest messages of a chat, or the messages before `next`. The oldest message comes first.
 * System notices are only stored in the SDK's cache. All other messages are loaded from the service, because the cache may be
 * incomplete after a lost connection.
 */
export async function loadMessagePage(
  chat: ChatSDK,
  conversationID: string,
  next?: string,
): Promise<{ messages: SdkMessage[]; next?: string }> {
  if (conversationID === systemConversation) {
    const pendingReply = chat.getMessageList({ conversationID, nextReqMessageID: next })
    const { messageList, nextReqMessageID } = await awaitSdkReply<MessageListReply>(pendingReply)
    return { messages: messageList, next: nextReqMessageID || undefined }
  }
  const place = next && { [conversationID.startsWith('GROUP') ? 'sequence' : 'time']: Number(next) }
  const pendingReply = chat.getMessageListHopping({ conversationID, direction: 0, ...(place || undefined) })
  const { messageList, isCompleted, nextMessageSeq, nextMessageTime } =
    await awaitSdkReply<MessageListReply>(pendingReply)
  const before = nextMessageSeq || nextMessageTime
  return { messages: messageList, next: isCompleted || !before ? undefined : String(before) }
}
