import { systemConversation } from './chat'
import type { Conversation, Group, ShownMessage } from './chat'
import { messagePreviewText } from './messagePreview'

/** The group that a chat belongs to; none for a talk of two. */
export const groupIdOf = (conversationID: string): string | undefined =>
  /^GROUP(.+)/s.exec(conversationID)?.[1]

/** Whom a talk of two is with. */
export const peerIdOf = (conversationID: string): string | undefined => /^C2C(.+)/s.exec(conversationID)?.[1]

/** A group's name is followed by the number of its members. */
export const groupNameWithMemberCount = (group?: Group | null): string =>
  `${group?.name || group?.groupID || ''}(${group?.memberCount ?? 0})`

/** What stands above a chat. */
export function conversationTitle({ type, remark, userProfile, groupProfile }: Conversation): string {
  if (type === systemConversation) return '系统通知'
  if (type === 'C2C') return remark || userProfile?.nick || userProfile?.userID || ''
  return groupNameWithMemberCount(groupProfile)
}

interface MessagePreview {
  text: string
  time: number
  hasFailed?: boolean
}

/** What was said last. What could not be sent is that as long as nothing else has come since. */
export function latestMessagePreview(
  { lastMessage }: Conversation,
  unsent: readonly ShownMessage[],
): MessagePreview | undefined {
  const failed = unsent.filter((one) => one.unsent?.failure).at(-1)
  const isLast = failed && (lastMessage?.time ?? 0) <= (failed.unsent?.after ?? failed.time)
  return isLast ? { text: messagePreviewText(failed), time: failed.time, hasFailed: true } : lastMessage
}
