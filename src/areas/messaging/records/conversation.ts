import { systemType } from './chat'
import type { Conversation } from './chat'

/** What stands above a chat. A group's name is followed by the number of its members. */
export function titleOf({ type, remark, userProfile, groupProfile }: Conversation): string {
  if (type === systemType) return '系统通知'
  if (type === 'C2C') return remark || userProfile?.nick || userProfile?.userID || ''
  return `${groupProfile?.name || groupProfile?.groupID || ''}(${groupProfile?.memberCount ?? 0})`
}
