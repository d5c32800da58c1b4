import { onScopeDispose, shallowReactive, watch } from 'vue'
import type { WatchSource } from 'vue'
import { checkReply, reasonOf } from '@/api/reply'
import { Failure } from '@/platform/failure'
import { onShow } from '@/platform/router'

interface PageData<Row> {
  records?: Row[] | null
  total?: number | string | null
  list?: Row[] | null
  count?: number | string | null
  end?: boolean | null
}

/** A reply with one page of rows, in the shapes that the back ends have for it. */
export interface PageReply<Row, More = object> {
  code?: number | string
  msg?: string | null
  message?: string | null
  data?: Row[] | (PageData<Row> & More) | null
}

interface Options<Row, Filter, More> {
  /** Asks for one page, counted from 1. */
  load: (page: { current: number; size: number } & Filter) => Promise<PageReply<Row, More>>
  /** Hears each answer that counts, for what it brings beside the rows. */
  keep?: (data: More) => void
  /** What narrows the list, such as a search text. It is read with the first page, and holds for those that follow. */
  filter?: () => Filter
  size?: number
  /** The field that tells one row from another, if it is not `id`. */
  key?: keyof Row
  /** Tabs and such: a change asks anew. */
  reloadOn?: WatchSource | WatchSource[]
  /** Refreshes on every return to the page. */
  refreshOnShow?: boolean
}

type Parts<Row> = readonly (readonly Row[])[]

interface ListState<Row> {
  rows: readonly Row[]
  /** The same rows in small parts: one that stays as it is need not be drawn again. */
  parts: Parts<Row>
  /** How many rows there are in all; 0 where the back end does not say. */
  total: number
  /** What is under way: the answer to a new question, the same rows once more, or the next page. */
  loading?: 'anew' | 'again' | 'next'
  /** Why the newest load has brought nothing; empty while all is well. */
  failure: string
  /** No page follows. */
  ended: boolean
}

export interface PagedList<Row> extends Readonly<ListState<Row>> {
  /** For a new question, such as a search: starts at the top, with the first page. */
  reload(): void
  /** For the same question, after an action: fetches the rows once more, and the user stays where they are. */
  refresh(): void
  /** The same when the user is at the top: the first page is enough. */
  refreshTop(): void
  /** Fetches the next page, unless there is none, something is under way or has failed. */
  more(): void
  /** Tries again what has failed. */
  retry(): void
  /** Puts a changed record in the place of the old one. */
  replace(row: Row): void
  remove(row: Row): void
  /** Whatever draws the list says how to find the row that is being read, by its key as text. */
  readFrom(find: () => string | undefined): void
  keyOf(row: Row): PropertyKey | undefined
}

const partSize = 10
/** Of a longer list those around the reader are refreshed. Where a page is a single row, ten would be no list. */
const mostPagesAtOnce = (size: number) => Math.max(10, Math.ceil(50 / size))

/** A list that comes page by page. Of several loads under way only the newest may write. */
export function usePagedList<
  Row extends object,
  Filter extends object = object,
  More extends object = object,
>({
  load,
  keep,
  filter,
  size = 10,
  key = 'id' as keyof Row,
  reloadOn,
  refreshOnShow,
}: Options<Row, Filter, More>): PagedList<Row> {
  const list = shallowReactive<ListState<Row>>({ rows: [], parts: [], total: 0, failure: '', ended: false })
  const keyOf = (row: Row) => row[key] as PropertyKey | undefined

  let asked: Filter | undefined
  let newest = 0
  /** How many of the back end's rows lie behind us. */
  let passed = 0
  let retry = reload
  let reading = (): string | undefined => undefined

  async function run(loading: ListState<Row>['loading'], first: number, last = first) {
    const mine = ++newest
    const before = passed
    if (first === 1) asked = filter?.()
    retry = () => void run(loading, first, last)
    Object.assign(list, { loading, failure: '' })
    try {
      const pages = Array.from({ length: last - first + 1 }, (_, at) => ({ current: first + at, size }))
      const replies = await Promise.all(pages.map((page) => load({ ...page, ...asked! })))
      if (mine !== newest) return
      const answers = replies.map(readPage)
      const { data } = replies.at(-1)!
      if (data && !Array.isArray(data)) keep?.(data)
      const { rows, total, end } = answers.at(-1)!
      const parts = answers.reduce(join, loading === 'next' ? list.parts : [])
      const ended = end || rows.length < size || (total > 0 && last * size >= total)
      const isPart = loading === 'again' && first > 1
      const all = isPart ? amongOthers(parts.flat(), ended) : parts
      if (!all) return reload()
      show(all)
      // Rows that have gone, or were removed meanwhile, have made the next ones move up.
      passed += isPart && !ended ? Math.min(total - list.total, 0) : last * size - before
      Object.assign(list, { total, ended })
    } catch (error) {
      if (mine !== newest) return
      if (!(error instanceof Failure)) console.error('A list could not be read.', error)
      list.failure = reasonOf(error, 'load')
      // Answers to another question would mislead.
      if (loading === 'anew') {
        show([])
        passed = 0
      }
    }
    list.loading = undefined
  }

  /** A list that moves between two loads brings some rows twice. */
  function join(parts: Parts<Row>, { rows }: { rows: Row[] }): Parts<Row> {
    const known = new Set(parts.flat().map(keyOf))
    const others = rows.filter((row) => keyOf(row) === undefined || !known.has(keyOf(row)))
    if (!others.length) return parts
    // Small pages fill one part together.
    const full = parts.filter((part, at) => at < parts.length - 1 || part.length >= partSize)
    return [...full, ...inParts([...parts.slice(full.length).flat(), ...others])]
  }

  /** Puts rows that were fetched once more in their place between the others; nothing if none of them stood there. */
  function amongOthers(fresh: readonly Row[], isEnd: boolean): Parts<Row> | undefined {
    const keys = new Set(fresh.map(keyOf))
    const isFresh = (row: Row) => keys.has(keyOf(row))
    const touched = list.parts.map((rows) => rows.some(isFresh))
    const [first, last] = [touched.indexOf(true), touched.lastIndexOf(true)]
    if (first < 0) return undefined
    const old = list.parts.slice(first, last + 1).flat()
    const renewed = old.map(isFresh)
    const before = old.slice(0, renewed.indexOf(true))
    const after = isEnd ? [] : old.slice(renewed.lastIndexOf(true) + 1)
    const others = isEnd ? [] : list.parts.slice(last + 1)
    return [...list.parts.slice(0, first), ...inParts([...before, ...fresh, ...after]), ...others]
  }

  function show(parts: Parts<Row>) {
    list.parts = parts.filter((rows) => rows.length)
    list.rows = parts.flat()
  }

  function reload() {
    list.ended = false
    void run('anew', 1)
  }

  function again(pages: number) {
    if (!passed || list.loading === 'anew') reload()
    else void run('again', 1, pages)
  }

  function refresh() {
    const pages = Math.ceil(passed / size)
    const most = mostPagesAtOnce(size)
    const place = reading()
    const read = Math.floor(list.rows.findIndex((row) => String(keyOf(row)) === place) / size) + 1
    const first = Math.min(read - Math.floor(most / 2), pages - most) + 1
    if (first > 1 && list.loading !== 'anew') void run('again', first, first + most - 1)
    else again(Math.min(pages, most))
  }
  const refreshTop = () => again(1)

  function more() {
    if (!list.loading && !list.failure && !list.ended) void run('next', Math.floor(passed / size) + 1)
  }

  /** Puts others in the place of one row. */
  function exchange(row: Row, others: Row[]) {
    const isRow = (old: Row) => keyOf(old) === keyOf(row)
    show(
      list.parts.map((rows) =>
        rows.some(isRow) ? rows.flatMap((old) => (isRow(old) ? others : old)) : rows,
      ),
    )
  }

  const replace = (row: Row) => exchange(row, [row])

  function remove(row: Row) {
    const before = list.rows.length
    exchange(row, [])
    const removed = before - list.rows.length
    list.total = Math.max(list.total - removed, 0)
    passed -= removed
  }

  if (reloadOn) watch(reloadOn, reload)
  if (refreshOnShow) onShow(refresh)
  else reload()
  onScopeDispose(() => newest++)

  return Object.assign(list, {
    reload,
    refresh,
    refreshTop,
    more,
    retry: () => retry(),
    replace,
    remove,
    readFrom: (find: typeof reading) => void (reading = find),
    keyOf,
  })
}

function inParts<Row>(rows: readonly Row[]): Parts<Row> {
  const starts = Array.from({ length: Math.ceil(rows.length / partSize) }, (_, at) => at * partSize)
  return starts.map((start) => rows.slice(start, start + partSize))
}

function readPage<Row>(reply: PageReply<Row>) {
  const { data } = checkReply(reply)
  const page: PageData<Row> = Array.isArray(data) ? { list: data } : (data ?? {})
  const rows = page.records ?? page.list ?? []
  return { rows, total: Number(page.total ?? page.count ?? 0), end: Boolean(page.end) }
}
