import { expect, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { ReplyError } from '@/api/reply'
import { isErrorMessageSuppressed } from '@/api/requestContext'
import { Failure } from '@/platform/failure'
import { updateServerReachability } from '@/platform/network'
import { useChoices } from './useChoices'
import { useRecord } from './useRecord'

const unread = '加载失败，请检查手机网络或重新加载'
const start = <Data>(ask: () => Promise<unknown>) =>
  effectScope().run(() => useRecord<Data>(ask as () => Promise<{ data: Data }>))!
const settled = () => new Promise((done) => setTimeout(done))

test.each<[string, unknown, object]>([
  ['a record', { code: 0, data: { id: 1 } }, { data: { id: 1 }, isEmpty: false, failure: '' }],
  ['none', { code: 0, data: null }, { data: undefined, isEmpty: true, failure: '' }],
  ['an empty list', { code: '0', data: [] }, { data: [], isEmpty: true, failure: '' }],
  ['a refusal beside a record', { code: 1, msg: '无权限', data: {} }, { failure: '无权限', isFinal: true }],
  ['a refusal that passes', { code: 1, msg: '系统繁忙' }, { failure: '系统繁忙', isFinal: false }],
  ['a refusal without a word', { code: 1, data: [] }, { failure: unread, isFinal: false }],
  ['an empty body', '', { isEmpty: false, failure: unread }],
  ['a crash', new ReplyError('空指针', undefined, 500), { failure: '空指针', isFinal: false }],
  ['no answer', new Failure('request:fail timeout'), { failure: unread, isFinal: false }],
])('reads %s', async (_, answer, state) => {
  const record = start(async () => {
    if (answer instanceof Error) throw answer
    return answer
  })
  await settled()
  expect(record).toMatchObject(state)
})

test.each<[string, unknown, object]>([
  ['a bare list', [1], { data: [1], isEmpty: false, failure: '' }],
  ['a page of records', { code: 0, data: { records: [1] } }, { data: [1], isEmpty: false, failure: '' }],
  ['nothing', { code: 0, data: null }, { data: [], isEmpty: true, failure: '' }],
  ['a refusal beside a list', { code: 1, msg: '无权限', data: [] }, { isEmpty: false, failure: '无权限' }],
  ['an empty body', '', { isEmpty: false, failure: unread }],
])('%s leaves so much to choose from', async (_, answer, state) => {
  const choices = effectScope().run(() => useChoices(async () => answer as null))
  await settled()
  expect(choices).toMatchObject(state)
})

test('a fault of the page itself is written down and leaves a way on', async () => {
  const written = vi.spyOn(console, 'error').mockImplementation(() => undefined)
  const record = start(async () => (undefined as unknown as { data: object }).data)
  await settled()
  expect(record.failure).toBe(unread)
  expect(written).toHaveBeenCalledOnce()
})

test('of several loads the newest counts; after a failure what was there stays, unless another question was asked', async () => {
  const answers: ((answer: unknown) => void)[] = []
  const record = start<number>(() => new Promise((answer) => answers.push(answer)))
  void record.load()
  answers[1]!({ code: 0, data: 2 })
  answers[0]!({ code: 0, data: 1 })
  await settled()
  expect(record.data).toBe(2)
  void record.load()
  answers[2]!({ code: 1, msg: '繁忙' })
  await settled()
  expect(record).toMatchObject({ data: 2, failure: '繁忙' })
  void record.reload()
  answers[3]!({ code: 1, msg: '繁忙' })
  await settled()
  expect(record).toMatchObject({ data: undefined, failure: '繁忙' })
})

test('a change outlives the answer that was on its way before it', async () => {
  const answers: ((answer: unknown) => void)[] = []
  const record = start<{ likes: number }>(() => new Promise((answer) => answers.push(answer)))
  answers[0]!({ code: 0, data: { likes: 1 } })
  await settled()
  void record.load()
  record.change({ likes: 2 })
  answers[1]!({ code: 0, data: { likes: 1 } })
  await settled()
  expect(record.data).toEqual({ likes: 2 })
  answers[2]!({ code: 0, data: { likes: 2 } })
  await settled()
  record.change({ likes: 3 })
  expect(answers).toHaveLength(3)
})

test('what is asked with another record waits for that one, and the phone keeps what counts', async () => {
  const goods = ref<{ id: string }>()
  const answers: ((answer: unknown) => void)[] = []
  const ask = vi.fn(() => new Promise<{ data: number }>((answer) => answers.push(answer as () => void)))
  const keep = vi.fn()
  const stock = effectScope().run(() =>
    useRecord(() => goods.value && ask(), { reloadOn: () => goods.value?.id, onData: keep }),
  )!
  await settled()
  expect([ask.mock.calls.length, stock.failure, stock.isEmpty]).toEqual([0, '', false])
  goods.value = { id: '1' }
  await settled()
  goods.value = { id: '2' }
  await settled()
  answers[1]!({ data: 2 })
  answers[0]!({ data: 1 })
  await settled()
  expect([stock.data, keep.mock.calls]).toEqual([2, [[2]]])
})

test('what has failed is asked for again once the network is back, without a word until there is an answer', async () => {
  const isAskedQuietly: boolean[] = []
  const ask = vi.fn().mockRejectedValue(new Failure('request:fail'))
  const record = start(() => {
    isAskedQuietly.push(isErrorMessageSuppressed())
    return ask()
  })
  await settled()
  const reconnect = () => [false, true, false, true].forEach(updateServerReachability)
  reconnect()
  expect(record.failure).toBe(unread)
  await settled()
  // This request fails again, so the next attempt only starts after a second.
  vi.useFakeTimers()
  reconnect()
  await vi.advanceTimersByTimeAsync(500)
  expect(ask).toHaveBeenCalledTimes(2)
  ask.mockResolvedValue({ code: 0, data: 1 })
  await vi.advanceTimersByTimeAsync(500)
  vi.useRealTimers()
  expect(record).toMatchObject({ data: 1, failure: '' })
  expect(isAskedQuietly).toEqual([false, true, true])
})
