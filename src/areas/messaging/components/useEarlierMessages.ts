import { taken } from '@/api/reply'
import { getRealTime } from '@/common/dates'
import { useRecord } from '@/components/asking/useRecord'
import { getUser } from '@/store/service'
import { getJiguangMessages } from '../api/messages'
import { messagesBetween } from '../records/earlierMessages'
import type { useThread } from './thread/useThread'

/**
 * What the user and somebody have written to each other on the earlier messaging service, once the beginning of their chat on
 * this one is in sight. It ends where that begins, so that no message stands twice.
 */
export function useEarlierMessages(
  peer: string,
  { thread, shown }: Pick<ReturnType<typeof useThread>, 'thread' | 'shown'>,
) {
  async function ask(user: string) {
    const end = shown.value[0]?.time ?? Date.now() / 1000
    const period = { beginTime: '2000-01-01 00:00:00', endTime: getRealTime(end) }
    const found = messagesBetween(user, peer, await taken(getJiguangMessages({ userName: user, ...period })))
    return { data: found.filter(({ time }) => time < end) }
  }
  const isAtStart = () => !thread.isLoading && !thread.failure && !thread.next
  return useRecord(
    () => {
      const user = getUser()?.id
      return user && isAtStart() ? ask(user) : undefined
    },
    { reloadOn: [isAtStart, () => getUser()?.id] },
  )
}
