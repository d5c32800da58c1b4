import { systemConversation } from './chat'
import type { Conversation, Group, ShownMessage } from './chat'
import { messagePreviewText } from './messagePreview'

/** Returns the id of a chat's group. Undefined for a chat between two people. */
export const groupIdOf = (conversationID: string): string | undefined =>
  /^GROUP(.+)/s.exec(conversationID)?.[1]

/** Returns the id of the other person in a chat between two people. */
export const peerIdOf = (conversationID: string): string | undefined => /^C2C(.+)/s.exec(conversationID)?.[1]

/** Returns the group's name and number of members, e.g. "福利群(150)". */
export const groupNameWithMemberCount = (group?: Group | null): string =>
  `${group?.name || group?.groupID || ''}(${group?.memberCount ?? 0})`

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

/** Returns the preview of a chat's newest message. This can also be a message of the user that couldn't be sent. */
export function latestMessagePreview(
  { lastMessage }: Conversation,
  unsent: readonly ShownMessage[],
): MessagePreview | undefined {
  const failed = unsent.filter((one) => one.unsent?.failure).at(-1)
  const isLast = failed && (lastMessage?.time ?? 0) <= (failed.unsent?.after ?? failed.time)
  return isLast ? { text: messagePreviewText(failed), time: failed.time, hasFailed: true } : lastMessage
}
