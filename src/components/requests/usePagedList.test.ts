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

test('ignores outdated responses for a list', async () => {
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

test('uses the old search text for the next page of a list until the list is reloaded', async () => {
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

test('shows an error in a list that needs a shop if no shop is selected', async () => {
  const filter = () => {
    throw new ReplyError('请先选择门店')
  }
  const scope = effectScope()
  const list = scope.run(() => usePagedList({ load: async () => page([1]), filter }))!
  await vi.waitUntil(() => !list.loading)
  expect(list.failure).toBe('请先选择门店')
  scope.stop()
})

test('refreshes all loaded pages of a list, and keeps the rows if a refresh fails', async () => {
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
  ['a total above the number of rows', page([1, 2], 3), { rows: 2, ended: false }],
  ['a total equal to the number of rows', page([1, 2], 2), { rows: 2, ended: true }],
  ['fewer rows than requested', page([1]), { rows: 1, ended: true }],
  [
    'other field names for the rows and their total',
    { code: 0, data: { list: [{ id: 1 }, { id: 2 }], count: '2' } },
    { rows: 2, ended: true },
  ],
  [
    'a mark that this is the last page',
    { code: 0, data: { records: [{ id: 1 }, { id: 2 }], end: true } },
    { rows: 2, ended: true },
  ],
  [
    'few rows and a mark that more follow',
    { code: 0, data: { records: [{ id: 1 }], end: false } },
    { rows: 1, ended: false },
  ],
  ['no rows and a mark that more follow', { code: 0, data: { end: false } }, { rows: 0, ended: true }],
  ['an empty array', { code: 0, data: [] }, { rows: 0, ended: true }],
  ['null instead of rows', { code: 0, data: null }, { rows: 0, ended: true }],
  [
    'rows and an error message',
    { code: 1, msg: '无权限', data: { records: [{ id: 1 }] } },
    { rows: 0, ended: false, failure: '无权限' },
  ],
  ['an empty body', '' as Reply, { rows: 0, ended: false, failure: '加载失败，请检查手机网络或重新加载' }],
])('reads a page of a list with %s', async (_, reply, { rows, ended, failure = '' }) => {
  const { list, answer } = open()
  await answer(reply)
  expect([list.rows.length, list.ended, list.failure]).toEqual([rows, ended, failure])
})

test('loads all pages of a list although the back end leaves out some rows', async () => {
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

test('ends a list if the back end sends the last page again', async () => {
  const { list, answer, ids } = open()
  await answer(page([1, 2], 0))
  list.loadMore()
  await answer(page([2, 3], 0))
  expect(list.ended).toBe(false)
  list.loadMore()
  await answer(page([2, 3], 0))
  expect([ids(), list.ended]).toEqual([[1, 2, 3], true])
})

test('retries a failed page of a list without showing a row twice', async () => {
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

test.each([1, 4])('renders the rows of a list in groups of 10 if each page has %i rows', async (size) => {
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
  'refreshes only the pages around the visible row of a long list that shows 1 in %i of its rows',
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

test('loads the next page of a list even if all rows of the first page are hidden', async () => {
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
  ['the total is on every page', (left) => left],
  ['empty pages have no total', (left, rows) => rows && left],
])('shows all rows if a list gets shorter before its next page is loaded (%s)', async (_, totalOf) => {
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

test("doesn't refresh a list endlessly if its total keeps changing", async () => {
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
    'of the same order',
    [
      { orderId: '7', content: '开卡' },
      { orderId: '7', content: '充值' },
    ],
    ['orderId', 'content'],
  ],
  ['without an id', [{ amount: 5 }, { amount: 8 }], undefined],
  ['with identical fields', [{ amount: 5 }, { amount: 5 }], undefined],
])('shows two records %s as two rows of a list', async (_, records, key) => {
  const load = async () => ({ code: 0, data: { records, total: 9 } })
  const list = effectScope().run(() => usePagedList({ load, size: 2, key: key as [] }))!
  await vi.waitUntil(() => !list.loading, { interval: 1 })
  list.loadMore()
  await vi.waitUntil(() => !list.loading, { interval: 1 })
  expect(list.rows).toEqual(records)
  expect(new Set(list.rows.map(list.keyOf)).size).toBe(2)
})
