import { expect, test, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { ReplyError } from '@/api/reply'
import { Failure } from '@/platform/failure'
import { usePagedList } from './usePagedList'
import type { PageReply } from './usePagedList'

type Reply = PageReply<{ id: number }>

/** Opens a list with two rows per page. The test decides when and what the back end responds. */
function open() {
  const asked: { current: number; answer: (reply: Reply | Error) => Promise<void> }[] = []
  const shelf = ref(1)
  const scope = effectScope()
  const load = ({ current }: { current: number }) =>
    new Promise<Reply>((done, fail) => {
      const answer = (reply: Reply | Error) => {
        if (reply instanceof Error) fail(reply)
        else done(reply)
        return new Promise<void>((later) => setTimeout(later))
      }
      asked.push({ current, answer })
    })
  const keep = vi.fn()
  const list = scope.run(() => usePagedList({ load, onData: keep, size: 2, reloadOn: shelf }))!
  const answer = (reply: Reply | Error, at = asked.length - 1) => asked[at]!.answer(reply)
  const pages = () => asked.map(({ current }) => current)
  const ids = () => list.rows.map(({ id }) => id)
  return { list, keep, shelf, answer, leave: () => scope.stop(), pages, ids }
}

const page = (ids: number[], total = 9): Reply => ({
  code: 0,
  data: { records: ids.map((id) => ({ id })), total },
})
const offline = new Failure('request:fail')

vi.spyOn(console, 'info').mockImplementation(() => undefined)

test('only the newest load writes, and none once the page is left', async () => {
  const { list, keep, shelf, answer, leave, ids } = open()
  shelf.value = 0
  await nextTick()
  await answer(page([3, 4]), 1)
  await answer(page([1, 2]), 0)
  expect(ids()).toEqual([3, 4])
  list.loadMore()
  list.reload()
  await answer(page([5, 6]), 2)
  expect([ids(), list.loading]).toEqual([[3, 4], 'anew'])
  leave()
  await answer(page([7, 8]), 3)
  expect(ids()).toEqual([3, 4])
  expect(keep.mock.calls).toEqual([[page([3, 4]).data]])
})

test('what is typed between two pages narrows the next question, not the next page', async () => {
  const name = ref('苹果')
  const load = vi.fn(async ({ current }: { current: number; name: string }) => page([current]))
  const filter = () => ({ name: name.value })
  const scope = effectScope()
  const list = scope.run(() => usePagedList({ load, filter, size: 1 }))!
  await vi.waitUntil(() => !list.loading)
  name.value = '橙'
  list.loadMore()
  list.reload()
  expect(load.mock.calls.map(([{ current, name }]) => [current, name])).toEqual([
    [1, '苹果'],
    [2, '苹果'],
    [1, '橙'],
  ])
  scope.stop()
})

test('a question that lacks a shop says so in place of the rows', async () => {
  const filter = () => {
    throw new ReplyError('请先选择门店')
  }
  const scope = effectScope()
  const list = scope.run(() => usePagedList({ load: async () => page([1]), filter }))!
  await vi.waitUntil(() => !list.loading)
  expect(list.failure).toBe('请先选择门店')
  scope.stop()
})

test('a refresh fetches all pages that stand there; old rows outlive its failure, but not that of a new question', async () => {
  const { list, answer, pages, ids } = open()
  await answer(page([1, 2]))
  list.loadMore()
  await answer(page([3, 4]))
  list.refresh()
  await answer(page([6, 7]), 2)
  await answer(page([8, 9]), 3)
  expect([ids(), pages()]).toEqual([
    [6, 7, 8, 9],
    [1, 2, 1, 2],
  ])
  list.refreshTop()
  await answer(offline)
  expect(ids()).toEqual([6, 7, 8, 9])
  list.reload()
  await answer(offline)
  expect(ids()).toEqual([])
})

test.each<[string, Reply, { rows: number; ended: boolean; failure?: string }]>([
  ['more to come', page([1, 2], 3), { rows: 2, ended: false }],
  ['all there by the total', page([1, 2], 2), { rows: 2, ended: true }],
  ['a short page', page([1]), { rows: 1, ended: true }],
  [
    'a script service',
    { code: 0, data: { list: [{ id: 1 }, { id: 2 }], count: '2' } },
    { rows: 2, ended: true },
  ],
  [
    'an end mark',
    { code: 0, data: { records: [{ id: 1 }, { id: 2 }], end: true } },
    { rows: 2, ended: true },
  ],
  [
    'a short page that the mark says is not the last',
    { code: 0, data: { records: [{ id: 1 }], end: false } },
    { rows: 1, ended: false },
  ],
  ['nothing at all, whatever the mark', { code: 0, data: { end: false } }, { rows: 0, ended: true }],
  ['nothing there', { code: 0, data: [] }, { rows: 0, ended: true }],
  ['nothing beside it', { code: 0, data: null }, { rows: 0, ended: true }],
  [
    'a refusal, whatever comes with it',
    { code: 1, msg: '无权限', data: { records: [{ id: 1 }] } },
    { rows: 0, ended: false, failure: '无权限' },
  ],
  ['an empty body', '' as Reply, { rows: 0, ended: false, failure: '加载失败，请检查手机网络或重新加载' }],
])('reads %s', async (_, reply, { rows, ended, failure = '' }) => {
  const { list, answer } = open()
  await answer(reply)
  expect([list.rows.length, list.ended, list.failure]).toEqual([rows, ended, failure])
})

test('a list with gaps goes on after a short page, to its total or to nothing', async () => {
  const read = async (pages: number[][], total: number) => {
    const load = async ({ current }: { current: number }) => page(pages[current - 1] ?? [], total)
    const list = effectScope().run(() => usePagedList({ load, size: 2, hasGaps: true }))!
    const settled = () => vi.waitUntil(() => !list.loading, { interval: 1 })
    for (await settled(); !list.ended; await settled()) list.loadMore()
    return list.rows.map(({ id }) => id)
  }
  expect(await read([[1], [3, 4], [5]], 5)).toEqual([1, 3, 4, 5])
  expect(await read([[1], [3]], 90)).toEqual([1, 3])
})

test('a list that nobody counts ends where its last page comes once more', async () => {
  const { list, answer, ids } = open()
  await answer(page([1, 2], 0))
  list.loadMore()
  await answer(page([2, 3], 0))
  expect(list.ended).toBe(false)
  list.loadMore()
  await answer(page([2, 3], 0))
  expect([ids(), list.ended]).toEqual([[1, 2, 3], true])
})

test('the next page is tried again when it has failed, and brings each row once, whatever has moved', async () => {
  const { list, answer, pages, ids } = open()
  await answer(page([1, 2]))
  list.loadMore()
  await answer(offline)
  list.loadMore()
  list.retry()
  expect([ids(), pages()]).toEqual([
    [1, 2],
    [1, 2, 2],
  ])
  // A new row at the top has moved row 2 to the second page.
  await answer(page([2, 3]))
  expect(ids()).toEqual([1, 2, 3])
})

test.each([1, 4])('a list in pages of %i is drawn in parts and refreshed to its end', async (size) => {
  const stored = Array.from({ length: 50 }, (_, id) => id)
  const load = async ({ current }: { current: number }) =>
    page(stored.slice((current - 1) * size, current * size), stored.length)
  const scope = effectScope()
  const list = scope.run(() => usePagedList({ load, size }))!
  const settled = () => vi.waitUntil(() => !list.loading, { interval: 1 })
  const lengths = () => list.parts.map((rows) => rows.length)
  for (await settled(); !list.ended; await settled()) list.loadMore()
  expect(lengths()).toEqual([10, 10, 10, 10, 10])
  list.refresh()
  await settled()
  expect(lengths()).toEqual([10, 10, 10, 10, 10])
  scope.stop()
})

test.each([1, 8])(
  'a long list that shows one row in %i is refreshed around the one being read, and goes on without a gap',
  async (step) => {
    const shows = ({ id }: { id: number }) => id % step === 0
    const back = Array.from({ length: 400 }, (_, id) => ({ id, isRead: false }))
    const load = vi.fn(async ({ current, size }: { current: number; size: number }) => ({
      code: 0,
      data: { records: back.slice((current - 1) * size, current * size), total: back.length },
    }))
    const scope = effectScope()
    const list = scope.run(() => usePagedList({ load, isShown: shows }))!
    const idle = () => vi.waitUntil(() => !list.loading, { interval: 1 })
    for (await idle(); load.mock.calls.length < 30; await idle()) list.loadMore()

    list.readFrom(() => '200')
    const before = [...back]
    back[204] = { id: 204, isRead: true }
    back.splice(195, 1)
    // Three rows at the top are removed, so all other rows move up.
    back.splice(0, 3)
    load.mockClear()
    list.refresh()
    await idle()
    expect(load.mock.calls.map(([{ current }]) => current)).toEqual([16, 17, 18, 19, 20, 21, 22, 23, 24, 25])
    expect(list.rows).toEqual([...before.slice(0, 3), ...back.slice(0, 250)].filter(shows))
    list.loadMore()
    await idle()
    expect(list.rows).toEqual([...before.slice(0, 3), ...back.slice(0, 260)].filter(shows))
    scope.stop()
  },
)

test('a list that leaves out rows ends where the answers end', async () => {
  const load = async ({ current }: { current: number }) => page([2 * current - 1, 2 * current], 6)
  const scope = effectScope()
  const list = scope.run(() => usePagedList({ load, size: 2, isShown: ({ id }) => id > 3 }))!
  const seen = async () => {
    await vi.waitUntil(() => !list.loading, { interval: 1 })
    return [list.rows.map(({ id }) => id), list.ended]
  }
  expect(await seen()).toEqual([[], false])
  list.loadMore()
  expect(await seen()).toEqual([[4], false])
  list.loadMore()
  expect(await seen()).toEqual([[4, 5, 6], true])
  scope.stop()
})

test.each<[string, (left: number, rows: number) => number]>([
  ['a list', (left) => left],
  ['one that has no total beyond its end', (left, rows) => rows && left],
])('%s that grows shorter between two pages leaves no row out', async (_, totalOf) => {
  let stored = [1, 2, 3, 4, 5, 6]
  const load = vi.fn(async ({ current, size }: { current: number; size: number }) => {
    const ids = stored.slice((current - 1) * size, current * size)
    return page(ids, totalOf(stored.length, ids.length))
  })
  const list = effectScope().run(() => usePagedList({ load, size: 4 }))!
  await vi.waitUntil(() => !list.loading, { interval: 1 })
  stored = stored.slice(3)
  list.loadMore()
  await vi.waitUntil(() => !list.loading, { interval: 1 })
  expect([list.rows.map(({ id }) => id), list.ended]).toEqual([[4, 5, 6], true])
})

test('a total that never stands still has the shown pages read once more for each further one', async () => {
  let total = 99
  const load = vi.fn(async ({ current }: { current: number }) =>
    page([2 * current, 2 * current + 1], total--),
  )
  const list = effectScope().run(() => usePagedList({ load, size: 2 }))!
  await vi.waitUntil(() => !list.loading, { interval: 1 })
  list.loadMore()
  await vi.waitUntil(() => !list.loading, { interval: 1 })
  expect(load.mock.calls.map(([{ current }]) => current)).toEqual([1, 2, 1, 2])
})

test.each<[string, object[], string[] | undefined]>([
  [
    'of one order',
    [
      { orderId: '7', content: '开卡' },
      { orderId: '7', content: '充值' },
    ],
    ['orderId', 'content'],
  ],
  ['without an id', [{ amount: 5 }, { amount: 8 }], undefined],
  ['that nothing tells apart', [{ amount: 5 }, { amount: 5 }], undefined],
])('two records %s are two rows, and stay two when they come again', async (_, records, key) => {
  const load = async () => ({ code: 0, data: { records, total: 9 } })
  const list = effectScope().run(() => usePagedList({ load, size: 2, key: key as [] }))!
  await vi.waitUntil(() => !list.loading, { interval: 1 })
  list.loadMore()
  await vi.waitUntil(() => !list.loading, { interval: 1 })
  expect(list.rows).toEqual(records)
  expect(new Set(list.rows.map(list.keyOf)).size).toBe(2)
})
