/*
 * Checks how chat lists are merged, completed with unsent messages and grouped by day. Messages
 * are written as letters: `chat` turns a string into messages whose times count up from 1, and
 * `told` turns the result back into a string. An expected value such as "abcX" therefore checks
 * order, duplicates and omissions at once.
 */
import { expect, test } from 'vitest'
import type { ChatMessage, ShownMessage } from './chat'
import { mergeNewestMessages, groupByDay, withUnsentMessages } from './thread'

/** Creates one message for each letter, e.g. "abX". Capital letters stand for the user's own messages. */
const chat = (IDs: string): ChatMessage[] =>
  [...IDs].map((ID, n) => ({
    ID,
    isMine: ID < 'a',
    time: n + 1,
    conversationID: '',
    from: '',
    type: 'text',
    payload: { text: '' },
  }))
const told = (messages: readonly ShownMessage[]) => messages.map(({ ID }) => ID).join('')

// In the fifth row only X is in both lists, and it is the user's own, so there is a gap: a and b
// are dropped, and g, which came during the request, follows the newest messages: "deXfg".
test.each([
  ['no new messages', 'abc', 'abc', 'abc', 'abc'],
  ['some new messages', 'abc', 'bcde', 'abc', 'abcde'],
  ['a new message during the request', 'abc', 'bcde', 'abcf', 'abcdef'],
  ["a message missed before the user's own message", 'abX', 'abcX', 'abX', 'abcX'],
  ["no overlap except the user's own message", 'abX', 'deXf', 'abXg', 'deXfg'],
  ['more new messages than one request returns', 'abc', 'xyz', 'abcf', 'xyzf'],
  ['no messages loaded before', '', 'abc', 'c', 'abc'],
])('merges chat messages after a lost connection: %s', (_, known, newest, now, expected) => {
  expect(told(mergeNewestMessages(chat(known), chat(newest), chat(now)))).toBe(expected)
})

/**
 * `after` is compared with the times from `chat`, so 2 means behind b. A message counts as failed
 * while `failure` is truthy, otherwise as being sent.
 */
const unsent = (ID: string, after?: number, failure = 'lost'): ShownMessage => ({
  ...chat(ID)[0]!,
  unsent: { after, failure },
})

// In the last row Y moves up past c (3) and b (2) and stops behind a (1). Z stops behind Y,
// because equal values don't move it further, so failed messages keep their order. X isn't marked
// as failed and goes to the end.
test.each([
  ['at the position where sending failed', [unsent('X', 2)], true, 'abXc'],
  ['only if the messages around it are loaded', [unsent('X', 0)], false, 'abc'],
  ['at the top if it was the first one', [unsent('X', 0)], true, 'Xabc'],
  ['at the end while it is being sent', [unsent('X', 1, ''), unsent('Y', 1), unsent('Z', 1)], true, 'aYZbcX'],
])('places an unsent chat message %s', (_, waiting, isWhole, expected) => {
  expect(told(withUnsentMessages(chat('abc'), waiting, isWhole))).toBe(expected)
})

test('groups chat messages by day and reuses the groups of days without new messages', () => {
  // `n >> 1` gives 0, 0, 1, 1, so a and b fall on day 0, c and d on day 1.
  const days = chat('abcd').map((one, n) => ({ ...one, time: 86400 * (n >> 1) }))
  const before = groupByDay(days.slice(1))
  const now = groupByDay(days, before)
  expect(now.map(({ messages }) => told(messages))).toEqual(['ab', 'cd'])
  // `includes` compares identity: the group "cd" must be the very same object as before, while day
  // 0 has grown from "b" to "ab" and needs a new one.
  expect(now.map((one) => before.includes(one))).toEqual([false, true])
})
