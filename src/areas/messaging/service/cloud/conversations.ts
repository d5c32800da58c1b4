import type {
  Conversation as SdkConversation,
  Group as SdkGroup,
  Profile as SdkProfile,
} from '@tencentcloud/chat'
import type { Conversation, Group, Person } from '../../records/chat'
import { cardNames } from '../../records/messagePreview'
import { toMessageContent } from './messages'

/** The SDK has a word for each kind of message, but for notices only "notice", and one for all cards. */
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

/** A copy: the SDK changes its own records as time goes by. */
export function toConversation(talk: SdkConversation): Conversation {
  const { conversationID, type, unreadCount, lastMessage, remark, isPinned, messageRemindType } = talk
  return {
    conversationID,
    type: String(type) as Conversation['type'],
    unreadCount,
    // Nobody has written yet in a chat that has only been opened.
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
