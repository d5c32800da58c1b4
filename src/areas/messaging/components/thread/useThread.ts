import { computed, onScopeDispose, shallowReactive } from 'vue'
import { forPage, quietly } from '@/api/ask'
import { reasonOf } from '@/api/reply'
import type { ChatMessage, ShownMessage } from '../../records/chat'
import { arrived, init, resumed } from '../../service/initIm'
import { openOutbox, unsentIn } from '../../service/outbox'

/** The messages of one chat, the oldest first: what has been read of it, what arrives, and what is still to be sent. */
export function useThread(conversationID: string) {
  const thread = shallowReactive({
    known: undefined as readonly ChatMessage[] | undefined,
    /** Leads to what was written before; nothing at the beginning of the chat. */
    next: undefined as string | undefined,
    isLoading: false,
    failure: '',
  })

  async function read(next?: string) {
    const service = await init()
    return service.getMessageList({ conversationID, next })
  }

  /** The newest ones. What lies between them and the known ones, after a long gap, is read again on the way back. */
  async function load() {
    const { messages, next } = await read()
    const known = thread.known ?? []
    const isGap = !messages.some(({ ID }) => known.some((one) => one.ID === ID))
    Object.assign(thread, isGap ? { known: messages, next } : { known: joined(known, messages) })
  }

  async function older() {
    const { messages, next } = await read(thread.next)
    Object.assign(thread, { known: joined(messages, thread.known ?? []), next })
  }

  async function run(ask: () => Promise<void>) {
    if (thread.isLoading) return
    Object.assign(thread, { isLoading: true, failure: '' })
    await forPage(ask).catch((error) => (thread.failure = reasonOf(error, 'load')))
    thread.isLoading = false
  }

  arrived.on((messages) => {
    const mine = messages.filter((one) => one.conversationID === conversationID)
    if (mine.length && thread.known) thread.known = joined(thread.known, mine)
  })
  resumed.on(() => void (thread.known && quietly(load).catch(() => undefined)))
  void openOutbox()
  void run(load)
  onScopeDispose(() => (thread.isLoading = true))

  const shown = computed((): readonly ShownMessage[] => [
    ...(thread.known ?? []),
    ...unsentIn(conversationID),
  ])

  return {
    thread,
    shown,
    retry: () => run(thread.known ? older : load),
    more: () => void (thread.next && !thread.failure && run(older)),
  }
}

/** Each message once, as it was when it came first. */
const joined = (before: readonly ChatMessage[], after: readonly ChatMessage[]): readonly ChatMessage[] => {
  const IDs = new Set(before.map(({ ID }) => ID))
  return [...before, ...after.filter(({ ID }) => !IDs.has(ID))]
}
