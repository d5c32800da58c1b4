import type { ChatMessage, ShownMessage } from './chat'

type ChatMessages = readonly ChatMessage[]

/** Each message once, where it comes first. */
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
 * Whether nothing is missing between what was known and the newest ones. What the user wrote during a gap tells nothing: others
 * may have written before it.
 */
export function hasNoGap(known: ChatMessages, newest: ChatMessages): boolean {
  const isKnown = isOneOf(known)
  return newest.every(isKnown) || newest.some((one) => !one.isMine && isKnown(one))
}

/** What has arrived since is in `current` as well. */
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
 * What is on its way stands last. What has failed stays where it was when it failed; as long as that part of the chat isn't
 * there, nor is it.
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

/** The messages of a day, or nearly: what matters is that each stays with its own. */
export interface MessageDay {
  day: number
  messages: readonly ShownMessage[]
}

const DAY = 24 * 60 * 60

/** Of thousands of messages only those are drawn anew that stand in a stretch that has changed since `lastDays`. */
export function groupByDay(
  messages: readonly ShownMessage[],
  lastDays: readonly MessageDay[] = [],
): MessageDay[] {
  const stretches: { day: number; messages: ShownMessage[] }[] = []
  for (const one of messages) {
    const day = Math.floor(one.time / DAY)
    const current = stretches.at(-1)
    // A phone's clock may be wrong.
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
