import { unwrap } from '@/api/reply'
import { getRealTime } from '@/common/dates'
import { getUser } from '@/store/service'
import { getJiguangMessages } from '../api/messages'
import { parseJiguangMessages } from '../records/jiguangMessages'
import { init } from './initIm'

/**
 * Loads the messages between the user and another person from the app's former chat service.
 * `beforeTime` (epoch seconds) is the time of the first message in the current chat service, so that no message appears twice.
 */
export async function loadJiguangMessages(peerId: string, beforeTime: number) {
  const userName = getUser()?.id ?? ''
  const period = { beginTime: '2000-01-01 00:00:00', endTime: getRealTime(beforeTime) }
  const service = await init()
  const [text, other] = await Promise.all([
    unwrap(getJiguangMessages({ userName, ...period })),
    service.getUserProfile(peerId),
  ])
  return parseJiguangMessages(userName, peerId, text)
    .filter(({ time }) => time < beforeTime)
    .map((one) => ({ ...one, avatar: one.isMine ? getUser()?.avatar : other?.avatar }))
}
