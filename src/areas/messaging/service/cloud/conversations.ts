import type {
  Conversation as SdkConversation,
  Group as SdkGroup,
  Profile as SdkProfile,
} from '@tencentcloud/chat'
import type { Conversation, Group, Person } from '../../records/chat'
import { cardNames } from '../../records/messagePreview'
import { toMessageContent } from './messages'

/**
 * Returns the preview of a chat's last message. Cards and notices get their own texts, because the SDK uses the same preview for
 * all cards and for all notices.
 */
function lastMessageText(message: SdkConversation['lastMessage']): string {
  const { payload } = toMessageContent(message)
  if ('text' in payload) return payload.text
  return ('data' in payload && cardNames[String(payload.data)]) || message.messageForShow
}

export const toPerson = ({ userID, nick, avatar, gender }: SdkProfile): Person => ({
  userID,
  nick,
  avatar,
  gender: String(gender) === 'Gender_Type_Unknown' ? '' : String(gender || ''),
})

export const toGroup = ({ groupID, name, memberCount, notification }: SdkGroup): Group => ({
  groupID,
  name,
  memberCount,
  notification,
})

/** Converts a conversation of the SDK. Copies the data, because the SDK changes its own objects later. */
export function toConversation(talk: SdkConversation): Conversation {
  const { conversationID, type, unreadCount, lastMessage, remark, isPinned, messageRemindType } = talk
  return {
    conversationID,
    type: String(type) as Conversation['type'],
    unreadCount,
    // A chat without messages has no `lastTime`, so `lastMessage` stays undefined.
    lastMessage: lastMessage?.lastTime
      ? { text: lastMessageText(lastMessage), time: lastMessage.lastTime }
      : undefined,
    remark,
    userProfile: talk.userProfile && toPerson(talk.userProfile),
    groupProfile: talk.groupProfile && toGroup(talk.groupProfile),
    isPinned,
    messageRemindType:
      !messageRemindType || String(messageRemindType) === 'AcceptAndNotify'
        ? 'AcceptAndNotify'
        : 'AcceptNotNotify',
  }
}
