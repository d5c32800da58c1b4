import { computed, shallowReactive } from 'vue'
import { loadErrorOf } from '@/api/reply'
import { asPageLoad, quietly } from '@/api/requestContext'
import { onForeground } from '@/platform/foreground'
import { reconnected } from '@/platform/network'
import type { ChatMessage } from '../../records/chat'
import { caughtUp, isJoined, joined, withUnsent } from '../../records/thread'
import { arrived, init, resumed } from '../../service/initIm'
import { openOutbox, settle, unsentIn } from '../../service/outbox'

/** How many pages are read after a gap. After a longer one the chat begins anew with them. */
const MOST = 10

/** What two have written to each other before their chat begins, in epoch seconds. */
export type Earlier = (before: number) => Promise<readonly ChatMessage[]>

/** Leads from the first message of a chat to what was written before it. */
const EARLIER = 'earlier'

/** The messages of one chat, the oldest first: what has been read of it, what arrives, and what is still to be sent. */
export function useThread(conversationID: string, loadEarlier?: Earlier) {
  const thread = shallowReactive({
    known: [] as readonly ChatMessage[],
    /** Whether the newest ones have come. */
    isRead: false,
    /** Leads to what was written before; nothing at the beginning of the chat. */
    next: undefined as string | undefined,
    isLoading: false,
    failure: '',
    isFinal: false,
  })

  async function read(next?: string): Promise<{ messages: readonly ChatMessage[]; next?: string }> {
    if (next === EARLIER) return { messages: await loadEarlier!(thread.known[0]?.time ?? Date.now() / 1000) }
    const service = await init()
    const page = await service.getMessageList({ conversationID, next })
    settle(page.messages)
    return { ...page, next: page.next ?? (loadEarlier && EARLIER) }
  }

  async function newest() {
    await openOutbox()
    const before = thread.isRead ? thread.known : []
    let { messages, next } = await read()
    const leadsOn = () => next && next !== EARLIER && before.length && !isJoined(before, messages)
    for (let pages = 1; leadsOn() && pages < MOST; pages++) {
      const page = await read(next)
      messages = [...page.messages, ...messages]
      next = page.next
    }
    if (!isJoined(before, messages) || !before.length) thread.next = next
    thread.known = caughtUp(before, messages, thread.known)
    thread.isRead = true
  }

  async function older() {
    const { messages, next } = await read(thread.next)
    Object.assign(thread, { known: joined(messages, thread.known), next })
  }

  /** One after the other: each goes on from where the last one has ended. */
  let turn = Promise.resolve()
  async function run(ask: () => Promise<void>) {
    thread.isLoading = true
    thread.failure = ''
    turn = turn.then(() => asPageLoad(ask)).catch((error) => void Object.assign(thread, loadErrorOf(error)))
    await turn
    thread.isLoading = false
  }

  /** Whether something may have been missed since. */
  let isBehind = false
  function catchUp() {
    if (!thread.isRead) return void (thread.failure && run(newest))
    isBehind = true
    thread.failure = ''
    turn = turn
      .then(() => quietly(newest))
      .then(
        () => void (isBehind = false),
        () => undefined,
      )
  }

  arrived.on((messages) => {
    const mine = messages.filter((one) => one.conversationID === conversationID)
    if (mine.length) thread.known = joined(thread.known, mine)
  })
  resumed.on(catchUp)
  onForeground(catchUp)
  reconnected.on(() => (isBehind || thread.failure) && catchUp())
  void run(newest)

  const shown = computed(() => withUnsent(thread.known, unsentIn(conversationID), !thread.next))

  return {
    thread,
    shown,
    retry: () => run(thread.isRead ? older : newest),
    loadMore: () => void (thread.next && !thread.isLoading && !thread.failure && run(older)),
  }
}
