import { unwrap } from '@/api/reply'
import { getRealTime } from '@/common/dates'
import { getUser } from '@/store/service'
import { getJiguangMessages } from '../api/messages'
import { messagesBetween } from '../records/earlierMessages'
import { init } from './initIm'

/**
 * What the user and somebody have written to each other on the earlier messaging service, before a moment in epoch seconds: it
 * ends where their chat on this one begins, so that no message stands twice.
 */
export async function earlierMessages(peer: string, before: number) {
  const userName = getUser()?.id ?? ''
  const period = { beginTime: '2000-01-01 00:00:00', endTime: getRealTime(before) }
  const service = await init()
  const [text, other] = await Promise.all([
    unwrap(getJiguangMessages({ userName, ...period })),
    service.getUserProfile(peer),
  ])
  return messagesBetween(userName, peer, text)
    .filter(({ time }) => time < before)
    .map((one) => ({ ...one, avatar: one.isMine ? getUser()?.avatar : other?.avatar }))
}
