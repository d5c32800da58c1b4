import type { Conversation as Talk, Group as KnownGroup, Profile } from '@tencentcloud/chat'
import { cardNames } from '../../records/cardNames'
import type { Conversation, Group, Person } from '../../records/chat'
import { contentOf } from './messages'

/** The SDK has a word for each kind of message, but for notices only "notice", and one for all cards. */
function textOf(message: Talk['lastMessage']): string {
  const { payload } = contentOf(message)
  if ('text' in payload) return payload.text
  return ('data' in payload && cardNames[String(payload.data)]) || message.messageForShow
}

export const personOf = ({ userID, nick, avatar, gender }: Profile): Person => ({
  userID,
  nick,
  avatar,
  gender: String(gender) === 'Gender_Type_Unknown' ? '' : String(gender || ''),
})

export const groupOf = ({ groupID, name, memberCount, notification }: KnownGroup): Group => ({
  groupID,
  name,
  memberCount,
  notification,
})

/** A copy: the SDK changes its own records as time goes by. */
export function conversationOf(talk: Talk): Conversation {
  const { conversationID, type, unreadCount, lastMessage, remark, isPinned, messageRemindType } = talk
  return {
    conversationID,
    type: String(type) as Conversation['type'],
    unreadCount,
    // Nobody has written yet in a chat that has only been opened.
    lastMessage: lastMessage?.lastTime
      ? { text: textOf(lastMessage), time: lastMessage.lastTime }
      : undefined,
    remark,
    userProfile: talk.userProfile && personOf(talk.userProfile),
    groupProfile: talk.groupProfile && groupOf(talk.groupProfile),
    isPinned,
    messageRemindType:
      !messageRemindType || String(messageRemindType) === 'AcceptAndNotify'
        ? 'AcceptAndNotify'
        : 'AcceptNotNotify',
  }
}
