import { computed, shallowReactive } from 'vue'
import type { ComputedRef } from 'vue'
import { loadErrorOf } from '@/api/reply'
import { asPageLoad, runWithoutErrorMessages } from '@/api/requestContext'
import { onForeground } from '@/platform/foreground'
import { reconnected } from '@/platform/network'
import type { ChatMessage, ShownMessage } from '../../records/chat'
import {
  mergeNewestMessages,
  hasNoGap,
  concatDistinctMessages,
  withUnsentMessages,
} from '../../records/thread'
import { messagesReceived, init, messagingResumed } from '../../service/initIm'
import { restoreFailedMessages, discardDelivered, unsentMessagesIn } from '../../service/outbox'

/** How many pages are read after a gap. After a longer one the chat begins anew with them. */
const MAX_PAGES = 10

/** What two have written to each other before their chat begins, in epoch seconds. */
export type LoadEarlierMessages = (before: number) => Promise<readonly ChatMessage[]>

/** Leads from the first message of a chat to what was written before it. */
const EARLIER_MESSAGES = 'earlier'

interface LoadedThread {
  known: readonly ChatMessage[]
  /** Whether the newest messages have been loaded. */
  isRead: boolean
  /** Leads to the messages before the known ones; undefined at the beginning of the chat. */
  next?: string
  isLoading: boolean
  failure: string
  isFinal: boolean
}

/** The messages of one chat, the oldest first: what has been read of it, what arrives, and what is still to be sent. */
export function useMessageThread(
  conversationID: string,
  loadEarlier?: LoadEarlierMessages,
): {
  thread: Readonly<LoadedThread>
  shown: ComputedRef<readonly ShownMessage[]>
  retry: () => Promise<void>
  loadMore: () => void
} {
  const thread = shallowReactive<LoadedThread>({
    known: [],
    isRead: false,
    isLoading: false,
    failure: '',
    isFinal: false,
  })

  async function read(next?: string): Promise<{ messages: readonly ChatMessage[]; next?: string }> {
    if (next === EARLIER_MESSAGES)
      return { messages: await loadEarlier!(thread.known[0]?.time ?? Date.now() / 1000) }
    const service = await init()
    const page = await service.getMessageList({ conversationID, next })
    discardDelivered(page.messages)
    return { ...page, next: page.next ?? (loadEarlier && EARLIER_MESSAGES) }
  }

  async function loadNewest() {
    await restoreFailedMessages()
    const before = thread.isRead ? thread.known : []
    let { messages, next } = await read()
    const leadsOn = () => next && next !== EARLIER_MESSAGES && before.length && !hasNoGap(before, messages)
    for (let pages = 1; leadsOn() && pages < MAX_PAGES; pages++) {
      const page = await read(next)
      messages = [...page.messages, ...messages]
      next = page.next
    }
    if (!hasNoGap(before, messages) || !before.length) thread.next = next
    thread.known = mergeNewestMessages(before, messages, thread.known)
    thread.isRead = true
  }

  async function loadOlder() {
    const { messages, next } = await read(thread.next)
    Object.assign(thread, { known: concatDistinctMessages(messages, thread.known), next })
  }

  /** One after the other: each goes on from where the last one has ended. */
  let turn = Promise.resolve()
  async function runInOrder(ask: () => Promise<void>) {
    thread.isLoading = true
    thread.failure = ''
    turn = turn.then(() => asPageLoad(ask)).catch((error) => void Object.assign(thread, loadErrorOf(error)))
    await turn
    thread.isLoading = false
  }

  /** Whether something may have been missed since. */
  let isBehind = false
  function catchUp() {
    if (!thread.isRead) return void (thread.failure && runInOrder(loadNewest))
    isBehind = true
    thread.failure = ''
    turn = turn
      .then(() => runWithoutErrorMessages(loadNewest))
      .then(
        () => void (isBehind = false),
        () => undefined,
      )
  }

  messagesReceived.on((messages) => {
    const mine = messages.filter((one) => one.conversationID === conversationID)
    if (mine.length) thread.known = concatDistinctMessages(thread.known, mine)
  })
  messagingResumed.on(catchUp)
  onForeground(catchUp)
  reconnected.on(() => (isBehind || thread.failure) && catchUp())
  void runInOrder(loadNewest)

  const shown = computed(() =>
    withUnsentMessages(thread.known, unsentMessagesIn(conversationID), !thread.next),
  )

  return {
    thread,
    shown,
    retry: () => runInOrder(thread.isRead ? loadOlder : loadNewest),
    loadMore: () => void (thread.next && !thread.isLoading && !thread.failure && runInOrder(loadOlder)),
  }
}
