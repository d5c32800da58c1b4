/*
 * Checks that parseJiguangMessages picks one chat out of a mixed history and copes with responses
 * that hold no messages.
 */
import { expect, test } from 'vitest'
import { parseJiguangMessages } from './jiguangMessages'

/**
 * The ids differ in their last digit alone. Read as ordinary JavaScript numbers they would all be
 * equal, and messages of the other chat would slip in.
 */
const [me, peer, other] = ['1722222222222222221', '1722222222222222223', '1722222222222222225']

test("shows only the old messages of the open chat, not of the user's other chats", () => {
  // Here from_id is a bare number and target_id a text, so the comparison has to work for both
  // forms.
  const wrote = (from: string, to: string, text: string) =>
    `{"from_id":${from},"target_id":"${to}","msg_type":"text","msg_body":{"text":"${text}"},"msg_ctime":1772845500000}`
  const all = [
    wrote(me, peer, '在吗'),
    wrote(other, me, '发票'),
    wrote(peer, me, '在的'),
    wrote(me, other, '好'),
  ]
  const shown = parseJiguangMessages(me, peer, `{"messages":[${all.join()}]}`)
  expect(shown.map(({ payload, isMine, time }) => [payload, isMine, time])).toEqual([
    [{ text: '在吗' }, true, 1772845500],
    [{ text: '在的' }, false, 1772845500],
  ])
})

test.each([null, '', '{}', '{"messages":null}'])(
  'returns no messages of the former chat service for the response %j',
  (text) => expect(parseJiguangMessages(me, peer, text)).toEqual([]),
)
