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

/**
 * Maximum number of message pages that are loaded after a lost connection. If more messages were missed, the chat keeps only
 * these pages and loads older messages when the user scrolls up.
 */
const MAX_PAGES = 10

/** Function that loads older messages between two people from the app's former chat service. `before` is in epoch seconds. */
export type LoadEarlierMessages = (before: number) => Promise<readonly ChatMessage[]>

/** Position in a chat from which all older messages come from the app's former chat service. */
const EARLIER_MESSAGES = 'earlier'

interface LoadedThread {
  known: readonly ChatMessage[]
  /** Whether the newest messages have been loaded. */
  isRead: boolean
  /** Position in the chat from which older messages are loaded. Undefined if there are no older messages. */
  next?: string
  isLoading: boolean
  failure: string
  isFinal: boolean
}

/** Loads the messages of a chat, oldest first. Also adds new messages when they arrive, and the user's unsent messages. */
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

  /**
   * Resolves when all running requests are finished. Requests run one after another, because each one starts where the previous
   * one has ended.
   */
  let turn = Promise.resolve()
  async function runInOrder(ask: () => Promise<void>) {
    thread.isLoading = true
    thread.failure = ''
    turn = turn.then(() => asPageLoad(ask)).catch((error) => void Object.assign(thread, loadErrorOf(error)))
    await turn
    thread.isLoading = false
  }

  /** Whether the chat may have missed messages since the last successful request. */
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
