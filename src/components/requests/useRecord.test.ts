/*
 * Checks how `useRecord` and `useChoices` turn replies, errors and overlapping requests into the
 * state that a page shows. Two tables pair a reply with the expected fields. The later tests keep
 * the `resolve` functions of their requests in an `answers` array, so that they can respond in any
 * order, or use a mock that fails until told otherwise. After each response, a test has to wait
 * for `settled` before it reads the state.
 */
import { expect, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { ReplyError } from '@/api/reply'
import { isErrorMessageSuppressed } from '@/api/requestContext'
import { Failure } from '@/platform/failure'
import { updateServerReachability } from '@/platform/network'
import { useChoices } from './useChoices'
import { useRecord } from './useRecord'

/**
 * Expected when the error brings no text for the user, as with a timeout, an empty body or a code
 * without a message.
 */
const unread = '加载失败，请检查手机网络或重新加载'
/**
 * The scope gives `useRecord` a place to register its watchers and its `onScopeDispose` callback
 * outside a component.
 */
const start = <Data>(ask: () => Promise<unknown>) =>
  effectScope().run(() => useRecord<Data>(ask as () => Promise<{ data: Data }>))!
/**
 * A timer callback runs only after the queued promise callbacks, so replies that have already
 * arrived are fully processed by then.
 */
const settled = () => new Promise((done) => setTimeout(done))

test.each<[string, unknown, object]>([
  [
    'a response with a record',
    { code: 0, data: { id: 1 } },
    { data: { id: 1 }, isEmpty: false, failure: '' },
  ],
  ['a response without a record', { code: 0, data: null }, { data: undefined, isEmpty: true, failure: '' }],
  ['a response with an empty list', { code: '0', data: [] }, { data: [], isEmpty: true, failure: '' }],
  [
    'a response with a record and an error message',
    { code: 1, msg: '无权限', data: {} },
    { failure: '无权限', isFinal: true },
  ],
  ['a temporary error', { code: 1, msg: '系统繁忙' }, { failure: '系统繁忙', isFinal: false }],
  ['an error without a message', { code: 1, data: [] }, { failure: unread, isFinal: false }],
  ['an empty response body', '', { isEmpty: false, failure: unread }],
  ['a server error', new ReplyError('空指针', undefined, 500), { failure: '空指针', isFinal: false }],
  ['a timeout', new Failure('request:fail timeout'), { failure: unread, isFinal: false }],
])('returns the data or the error message of a record after %s', async (_, answer, state) => {
  const record = start(async () => {
    // Rows with an `Error` stand for a request that is rejected. The other rows reach the reply
    // check, which can still turn them into a failure.
    if (answer instanceof Error) throw answer
    return answer
  })
  await settled()
  expect(record).toMatchObject(state)
})

// Unlike a record, missing data becomes an empty array here instead of undefined. A failed reply
// doesn't count as empty, even if it contains an empty list.
test.each<[string, unknown, object]>([
  ['an array', [1], { data: [1], isEmpty: false, failure: '' }],
  ['a page of records', { code: 0, data: { records: [1] } }, { data: [1], isEmpty: false, failure: '' }],
  ['a response without data', { code: 0, data: null }, { data: [], isEmpty: true, failure: '' }],
  [
    'a response with a list and an error message',
    { code: 1, msg: '无权限', data: [] },
    { isEmpty: false, failure: '无权限' },
  ],
  ['an empty response body', '', { isEmpty: false, failure: unread }],
])('reads the options of a picker from %s', async (_, answer, state) => {
  const choices = effectScope().run(() => useChoices(async () => answer as null))
  await settled()
  expect(choices).toMatchObject(state)
})

test('logs a programming error while loading a record and offers a retry', async () => {
  const written = vi.spyOn(console, 'error').mockImplementation(() => undefined)
  // Reading `data` of undefined throws a `TypeError`. It isn't a `Failure`, so it is logged, while
  // the user sees the general message.
  const record = start(async () => (undefined as unknown as { data: object }).data)
  await settled()
  expect(record.failure).toBe(unread)
  expect(written).toHaveBeenCalledOnce()
})

test('uses only the newest response for a record, and keeps the old data if a refresh fails', async () => {
  const answers: ((answer: unknown) => void)[] = []
  const record = start<number>(() => new Promise((answer) => answers.push(answer)))
  void record.load()
  // `load` calls the request before its first wait, so the second entry already exists. It is
  // answered first, which makes the reply with 1 outdated.
  answers[1]!({ code: 0, data: 2 })
  answers[0]!({ code: 0, data: 1 })
  await settled()
  expect(record.data).toBe(2)
  void record.load()
  answers[2]!({ code: 1, msg: '繁忙' })
  await settled()
  expect(record).toMatchObject({ data: 2, failure: '繁忙' })
  // Unlike `load`, `reload` removes the old data before asking, so nothing is left when this
  // request fails.
  void record.reload()
  answers[3]!({ code: 1, msg: '繁忙' })
  await settled()
  expect(record).toMatchObject({ data: undefined, failure: '繁忙' })
})

test("doesn't overwrite a changed record with the response to an earlier request", async () => {
  const answers: ((answer: unknown) => void)[] = []
  const record = start<{ likes: number }>(() => new Promise((answer) => answers.push(answer)))
  answers[0]!({ code: 0, data: { likes: 1 } })
  await settled()
  void record.load()
  // A request is pending, so `change` starts a third one. This makes `answers[1]` outdated, and
  // its old value 1 can't replace 2.
  record.change({ likes: 2 })
  answers[1]!({ code: 0, data: { likes: 1 } })
  await settled()
  expect(record.data).toEqual({ likes: 2 })
  answers[2]!({ code: 0, data: { likes: 2 } })
  await settled()
  // No request is pending now, so this change sends none and the count stays at 3.
  record.change({ likes: 3 })
  expect(answers).toHaveLength(3)
})

test('loads the stock of goods only after the goods themselves', async () => {
  const goods = ref<{ id: string }>()
  const answers: ((answer: unknown) => void)[] = []
  const ask = vi.fn(() => new Promise<{ data: number }>((answer) => answers.push(answer as () => void)))
  const keep = vi.fn()
  const stock = effectScope().run(() =>
    useRecord(() => goods.value && ask(), { reloadOn: () => goods.value?.id, onData: keep }),
  )!
  await settled()
  // While the request function returns undefined, the record is neither failed nor empty.
  expect([ask.mock.calls.length, stock.failure, stock.isEmpty]).toEqual([0, '', false])
  goods.value = { id: '1' }
  // Lets the watcher run for the first id. Without this pause, Vue would combine both changes into
  // one reload, and there would be no second request.
  await settled()
  goods.value = { id: '2' }
  await settled()
  answers[1]!({ data: 2 })
  answers[0]!({ data: 1 })
  await settled()
  expect([stock.data, keep.mock.calls]).toEqual([2, [[2]]])
})

test('loads a failed record again when the network is back', async () => {
  const isAskedQuietly: boolean[] = []
  const ask = vi.fn().mockRejectedValue(new Failure('request:fail'))
  const record = start(() => {
    isAskedQuietly.push(isErrorMessageSuppressed())
    return ask()
  })
  await settled()
  // The connection returns twice in a row. The second signal arrives while the first retry is
  // still running and is ignored, so `ask` has two calls in total, including the initial load.
  const reconnect = () => [false, true, false, true].forEach(updateServerReachability)
  reconnect()
  // A background retry keeps the old message until its response arrives.
  expect(record.failure).toBe(unread)
  await settled()
  // This request fails again, so the next attempt only starts after a second.
  vi.useFakeTimers()
  reconnect()
  // Half of the pause of 1000 ms has passed, so there is still no third call. The next 500 ms
  // complete it.
  await vi.advanceTimersByTimeAsync(500)
  expect(ask).toHaveBeenCalledTimes(2)
  ask.mockResolvedValue({ code: 0, data: 1 })
  await vi.advanceTimersByTimeAsync(500)
  vi.useRealTimers()
  expect(record).toMatchObject({ data: 1, failure: '' })
  // Only the initial load may show error messages. Both automatic retries suppress them.
  expect(isAskedQuietly).toEqual([false, true, true])
})
