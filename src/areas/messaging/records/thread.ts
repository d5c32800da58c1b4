import type { ChatMessage, ShownMessage } from './chat'

type ChatMessages = readonly ChatMessage[]

/** Joins lists of messages and removes duplicates. */
export function concatDistinctMessages(...parts: ChatMessages[]): ChatMessages {
  const byID = new Map<string, ChatMessage>()
  for (const one of parts.flat()) if (!byID.has(one.ID)) byID.set(one.ID, one)
  return [...byID.values()]
}

const isOneOf = (messages: ChatMessages) => {
  const IDs = new Set(messages.map(({ ID }) => ID))
  return ({ ID }: ChatMessage) => IDs.has(ID)
}

/**
 * Whether the loaded messages (`known`) overlap with the newest ones, so that no messages are missing between them. The user's
 * own messages don't count as an overlap, because earlier messages from other people may still be missing.
 */
export function hasNoGap(known: ChatMessages, newest: ChatMessages): boolean {
  const isKnown = isOneOf(known)
  return newest.every(isKnown) || newest.some((one) => !one.isMine && isKnown(one))
}

/**
 * Merges the loaded messages (`known`) with the newest ones from the chat service. `current` also contains messages that arrived
 * during the request.
 */
export function mergeNewestMessages(
  known: ChatMessages,
  newest: ChatMessages,
  current: ChatMessages,
): ChatMessages {
  if (!hasNoGap(known, newest)) return concatDistinctMessages(newest, without(current, known))
  return concatDistinctMessages(known.slice(0, known.findIndex(isOneOf(newest))), newest, current)
}

const without = (messages: ChatMessages, others: ChatMessages) => {
  const isOther = isOneOf(others)
  return messages.filter((one) => !isOther(one))
}

const sortTimeOf = ({ time, unsent }: ShownMessage) => (unsent ? (unsent.after ?? Infinity) : time)

/**
 * Adds the user's unsent messages to a chat. Messages that are being sent are shown at the end. Failed messages stay where they
 * were when sending failed. They are left out if that part of the chat hasn't been loaded yet.
 */
export function withUnsentMessages(
  known: ChatMessages,
  unsent: readonly ShownMessage[],
  hasFirstMessage: boolean,
): readonly ShownMessage[] {
  const shown: ShownMessage[] = [...known]
  for (const one of unsent.filter((other) => other.unsent?.failure)) {
    let place = shown.length
    while (place && sortTimeOf(shown[place - 1]!) > sortTimeOf(one)) place--
    if (place || hasFirstMessage) shown.splice(place, 0, one)
  }
  return [...shown, ...unsent.filter((one) => !one.unsent?.failure)]
}

/** Messages of about one day. The groups only make rendering faster, so it doesn't matter at which time a day begins. */
export interface MessageDay {
  day: number
  messages: readonly ShownMessage[]
}

const DAY = 24 * 60 * 60

/** Groups messages by day. Unchanged groups are taken from `lastDays`, so that Vue doesn't render them again. */
export function groupByDay(
  messages: readonly ShownMessage[],
  lastDays: readonly MessageDay[] = [],
): MessageDay[] {
  const stretches: { day: number; messages: ShownMessage[] }[] = []
  for (const one of messages) {
    const day = Math.floor(one.time / DAY)
    const current = stretches.at(-1)
    // If a phone's clock is wrong, a message can seem older than the previous one. Such a message stays in the current group.
    if (current && day <= current.day) current.messages.push(one)
    else stretches.push({ day, messages: [one] })
  }
  const before = new Map(lastDays.map((one) => [one.day, one]))
  return stretches.map((one) => {
    const same = before.get(one.day)
    const isSame =
      same?.messages.length === one.messages.length &&
      same.messages.every((other, at) => other === one.messages[at])
    return isSame ? same : one
  })
}
