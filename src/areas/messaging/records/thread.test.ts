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

test.each([
  ['nothing has come', 'abc', 'abc', 'abc', 'abc'],
  ['some have', 'abc', 'bcde', 'abc', 'abcde'],
  ['one more has since', 'abc', 'bcde', 'abcf', 'abcdef'],
  ['the user has written in the gap', 'abX', 'abcX', 'abX', 'abcX'],
  ['they tell only of that', 'abX', 'deXf', 'abXg', 'deXfg'],
  ['too many have come', 'abc', 'xyz', 'abcf', 'xyzf'],
  ['it is the first time', '', 'abc', 'c', 'abc'],
])('after a gap, when %s, the chat is whole', (_, known, newest, now, expected) => {
  expect(told(mergeNewestMessages(chat(known), chat(newest), chat(now)))).toBe(expected)
})

const unsent = (ID: string, after?: number, failure = 'lost'): ShownMessage => ({
  ...chat(ID)[0]!,
  unsent: { after, failure },
})

test.each([
  ['stays where it has failed', [unsent('X', 2)], true, 'abXc'],
  ['waits for its part of the chat', [unsent('X', 0)], false, 'abc'],
  ['stands first in a chat that began with it', [unsent('X', 0)], true, 'Xabc'],
  ['stands last on its way', [unsent('X', 1, ''), unsent('Y', 1), unsent('Z', 1)], true, 'aYZbcX'],
])('what is unsent %s', (_, waiting, isWhole, expected) => {
  expect(told(withUnsentMessages(chat('abc'), waiting, isWhole))).toBe(expected)
})

test('only the days that change are drawn anew', () => {
  const days = chat('abcd').map((one, n) => ({ ...one, time: 86400 * (n >> 1) }))
  const before = groupByDay(days.slice(1))
  const now = groupByDay(days, before)
  expect(now.map(({ messages }) => told(messages))).toEqual(['ab', 'cd'])
  expect(now.map((one) => before.includes(one))).toEqual([false, true])
})
