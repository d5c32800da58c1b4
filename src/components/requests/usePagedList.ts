import { onScopeDispose, shallowReactive, watch } from 'vue'
import type { WatchSource } from 'vue'
import { checkReply, loadErrorOf } from '@/api/reply'
import type { LoadError } from '@/api/reply'
import { asPageLoad, runWithoutErrorMessages } from '@/api/requestContext'
import { isDeepEqual } from '@/common/json'
import { Failure } from '@/platform/failure'
import { logError } from '@/platform/log'
import { currentRoute, onShow } from '@/platform/router'
import { createRowKeys } from './createRowKeys'
import { useAutoReload } from './useAutoReload'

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
  onData?: (data: More) => void
  /** What narrows the list, such as a search text. It is read with the first page, and holds for those that follow. */
  filter?: () => Filter
  size?: number
  /** The back end leaves rows out of its pages that it has counted: a short one is not the last as long as the total says more. */
  hasGaps?: boolean
  /** Leaves out rows that the back end cannot leave out itself. */
  isShown?: (row: Row) => boolean
  /** What tells one row from another, if it is not `id`: a field, or several that only together stand on no other row. */
  key?: keyof Row | readonly (keyof Row)[]
  /** Tabs and such: a change asks anew. */
  reloadOn?: WatchSource | WatchSource[]
  /** Refreshes on every return to the page. */
  refreshOnShow?: boolean
}

interface ListState<Row> extends LoadError {
  rows: readonly Row[]
  /** The same rows. */
  parts: RowParts<Row>
  /** How many rows there are in all; 0 where the back end does not say. */
  total: number
  /** What is under way: the answer to a new question, the same rows once more, or the next page. */
  loading?: 'anew' | 'again' | 'next'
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
  /** For a row that an action has taken out of the list: it goes at once, whatever becomes of the refresh. */
  removeRow(row: Row): void
  /** Fetches the next page, unless there is none, something is under way or has failed. */
  loadMore(): void
  /** Tries again what has failed. */
  retry(): void
  /** Whatever draws the list says how to find the row that is being read, by its key as text. */
  readFrom(find: () => string | undefined): void
  keyOf(row: Row): string | undefined
}

/** Rows in small parts, which come one below the other: one that stays as it is need not be drawn again. */
export type RowParts<Row> = readonly (readonly Row[])[]

const partSize = 10
export function splitIntoParts<Row>(rows: readonly Row[], before: RowParts<Row>): RowParts<Row> {
  const starts = Array.from({ length: Math.ceil(rows.length / partSize) }, (_, at) => at * partSize)
  return starts.map((start, at) => {
    const part = rows.slice(start, start + partSize)
    const old = before[at]
    return old?.length === part.length && old.every((row, place) => row === part[place]) ? old : part
  })
}

/** Of a longer list those around the reader are refreshed. Where a page is a single row, ten would be no list. */
const maxPagesToRefresh = (size: number) => Math.max(10, Math.ceil(50 / size))

/** A list that comes page by page. Of several loads under way only the newest may write. */
export function usePagedList<
  Row extends object,
  Filter extends object = object,
  More extends object = object,
>({
  load,
  onData,
  filter,
  size = 10,
  hasGaps,
  isShown = () => true,
  key = 'id' as keyof Row,
  reloadOn,
  refreshOnShow,
}: Options<Row, Filter, More>): PagedList<Row> {
  const list = shallowReactive<ListState<Row>>({
    rows: [],
    parts: [],
    total: 0,
    failure: '',
    isFinal: false,
    ended: false,
  })
  const { keyOf, assignKeys } = createRowKeys([key].flat() as (keyof Row)[])
  const noteReading = useAutoReload(refresh, refreshOnShow)
  let params: Filter | undefined
  let newest = 0
  /** How many have come. */
  let pages = 0
  /** Their rows, with those that are left out. */
  let all: readonly Row[] = []
  let retry = reload
  let reading = (): string | undefined => undefined

  /** Unless the question `isAsked` already, it is a new one: what narrows the list may have changed. */
  async function run(
    loading: ListState<Row>['loading'],
    first: number,
    last = first,
    isAsked = loading === 'next',
  ) {
    const mine = ++newest
    if (!isAsked) noteReading()
    retry = () => void run(loading, first, last, isAsked)
    Object.assign(list, { loading, failure: '' })
    try {
      if (!isAsked) params = filter?.()
      const wanted = Array.from({ length: last - first + 1 }, (_, at) => first + at)
      const replies = await Promise.all(
        wanted.map((current) => asPageLoad(() => load({ current, size, ...params! }))),
      )
      if (mine !== newest) return
      const answers = replies.map(parsePage)
      const { data } = replies.at(-1)!
      if (data && !Array.isArray(data)) onData?.(data)
      for (const { rows } of answers) assignKeys(rows)
      const { rows, total, end } = answers.at(-1)!
      const isShorter = loading === 'next' && (total ? total < list.total : list.total > 0 && !rows.length)
      const fresh = answers.flatMap((answer) => answer.rows)
      const above = loading === 'next' ? all : rowsAbove(first, fresh)
      if (!above) return reload()
      // Some services that don't count have their last page once more for each one behind it.
      const isRepeated =
        loading === 'next' && !total && isDeepEqual(fresh.map(keyOf), all.slice(-size).map(keyOf))
      show(eachOnce([...above, ...fresh]))
      if (!isRepeated) pages = last
      list.total = total
      const isShort = hasGaps && total > 0 ? !rows.length : rows.length < size
      const isLast = isShort || (total > 0 && last * size >= total)
      // Services that mark the end have pages of their own size.
      list.ended = !rows.length || isRepeated || (end ?? isLast)
      // What has moved up from this page stands on those that were read before it.
      if (isShorter) return void run('again', ...aroundReader(), true)
    } catch (error) {
      if (mine !== newest) return
      if (!(error instanceof Failure)) logError(`A list of ${currentRoute()} could not be read.`, error)
      Object.assign(list, loadErrorOf(error))
      // Answers to another question would mislead.
      if (loading === 'anew') {
        show([])
        pages = 0
      }
    }
    list.loading = undefined
  }

  /** What stands above a page that has come once more; nothing if the list has become another one. */
  function rowsAbove(page: number, fresh: readonly Row[]) {
    if (page === 1) return []
    const keys = new Set(fresh.map(keyOf))
    const start = all.findIndex((row, at) => at >= (page - 1) * size && keys.has(keyOf(row)))
    return start < 0 ? undefined : all.slice(0, start)
  }

  /** A list that moves between two loads brings some rows twice: they stay where they are, as they are now. */
  const eachOnce = (rows: readonly Row[]) => [...new Map(rows.map((row) => [keyOf(row), row])).values()]

  function show(known: readonly Row[]) {
    all = known
    const rows = known.filter(isShown)
    list.rows = rows
    list.parts = splitIntoParts(rows, list.parts)
  }

  function reload() {
    list.ended = false
    void run('anew', 1)
  }

  function again(first: number, last: number) {
    if (!pages || list.loading === 'anew') reload()
    else void run('again', first, last)
  }

  /** Of a long list the pages around the reader; those below follow when he gets there. */
  function aroundReader(): [first: number, last: number] {
    const most = maxPagesToRefresh(size)
    const place = reading()
    const read = Math.floor(all.findIndex((row) => keyOf(row) === place) / size)
    const above = Math.max(Math.min(read - Math.floor(most / 2), pages - most), 0)
    return [above + 1, Math.min(above + most, pages)]
  }

  function refresh() {
    again(...aroundReader())
  }
  const refreshTop = () => again(1, 1)

  function removeRow(row: Row) {
    show(all.filter((one) => keyOf(one) !== keyOf(row)))
    runWithoutErrorMessages(refresh)
  }

  function loadMore() {
    if (!list.loading && !list.failure && !list.ended) void run('next', pages + 1)
  }

  if (reloadOn) watch(reloadOn, reload)
  if (refreshOnShow) onShow(refresh)
  else reload()
  onScopeDispose(() => newest++)

  return Object.assign(list, {
    reload,
    refresh,
    refreshTop,
    removeRow,
    loadMore,
    retry: () => retry(),
    readFrom: (find: typeof reading) => void (reading = find),
    keyOf,
  })
}

/** For buttons beside a list that mean all of it: none while the rows are still those of the tab before. */
export const rowsUnlessReloading = <Row extends object>({ rows, loading }: PagedList<Row>): readonly Row[] =>
  loading === 'anew' ? [] : rows

export function parsePage<Row>(reply: PageReply<Row>): {
  rows: readonly Row[]
  total: number
  end?: boolean | null
} {
  const { data } = checkReply(reply)
  const page: PageData<Row> = Array.isArray(data) ? { list: data } : (data ?? {})
  const rows = page.records ?? page.list ?? []
  return { rows, total: Number(page.total ?? page.count ?? 0), end: page.end }
}
