import type { Conversation as Talk, Group as KnownGroup, Profile } from '@tencentcloud/chat'
import type { Content, Conversation, Group, Person } from '../../records/chat'
import { contentOf } from './messages'

const inWords: Partial<Record<Content['type'], string>> = {
  image: '[图片]',
  audio: '[语音]',
  video: '[视频]',
  location: '[位置]',
  custom: '[自定义消息]',
}

const textOf = ({ type, payload }: Content) => inWords[type] ?? ('text' in payload ? payload.text : '')

export const personOf = ({ userID, nick, avatar, gender }: Profile): Person => ({
  userID,
  nick,
  avatar,
  gender: String(gender || ''),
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
      ? { text: textOf(contentOf(lastMessage)), time: lastMessage.lastTime }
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
