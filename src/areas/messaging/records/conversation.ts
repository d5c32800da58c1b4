import { getRealTime } from '@/common/dates'
import { systemType } from './chat'
import type { Conversation } from './chat'

/** What stands above a chat. A group's name is followed by the number of its members. */
export function titleOf({ type, remark, userProfile, groupProfile }: Conversation): string {
  if (type === systemType) return '系统通知'
  if (type === 'C2C') return remark || userProfile?.nick || userProfile?.userID || ''
  return `${groupProfile?.name || groupProfile?.groupID || ''}(${groupProfile?.memberCount ?? 0})`
}

/** When something was written, as short as it can be told: the time of today, else the day, with its year if it is another one. */
export function shortTime(seconds: number, now = Date.now()): string {
  const [time, today] = [getRealTime(seconds), getRealTime(now, false)]
  if (time.slice(0, 10) === today.slice(0, 10)) return time.slice(11, 16)
  return time.slice(0, 4) === today.slice(0, 4) ? time.slice(5, 10) : time.slice(0, 10)
}
