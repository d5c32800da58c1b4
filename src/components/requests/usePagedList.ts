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

/** Response with one page of rows. The back ends use different field names for the rows and their total. */
export interface PageReply<Row, More = object> {
  code?: number | string
  msg?: string | null
  message?: string | null
  data?: Row[] | (PageData<Row> & More) | null
}

interface Options<Row, Filter, More> {
  /** Requests one page of the list. `current` is the page number, beginning with 1. */
  load: (page: { current: number; size: number } & Filter) => Promise<PageReply<Row, More>>
  /** Called with the data of each response, e.g. to show a total amount above the list. Outdated responses are ignored. */
  onData?: (data: More) => void
  /**
   * Returns the filter of the list, e.g. a search text. It is read for the first page and stays the same for the following pages.
   */
  filter?: () => Filter
  size?: number
  /** Whether the back end can leave out rows of a page. If so, a page with too few rows isn't necessarily the last one. */
  hasGaps?: boolean
  /** Whether to show a row. For rows that the back end can't filter out. */
  isShown?: (row: Row) => boolean
  /** Field that identifies a row, or several fields if a single one isn't unique. Default: `id`. */
  key?: keyof Row | readonly (keyof Row)[]
  /** Values that reload the list when they change, e.g. the selected tab. */
  reloadOn?: WatchSource | WatchSource[]
  refreshOnShow?: boolean
}

interface ListState<Row> extends LoadError {
  rows: readonly Row[]
  /** The rows in small groups, so that only changed groups are rendered again. */
  parts: RowParts<Row>
  /** Number of rows at the back end, including those not loaded yet. 0 if the back end doesn't send it. */
  total: number
  /** Current request. 'anew': first page with a new filter, 'again': refresh of the loaded rows, 'next': next page. */
  loading?: 'anew' | 'again' | 'next'
  /** Whether the last page is loaded. */
  ended: boolean
}

export interface PagedList<Row> extends Readonly<ListState<Row>> {
  /** Loads the list from the first page, e.g. for a new search text. */
  reload(): void
  /** Loads the shown rows again, e.g. after an action. The scroll position is kept. */
  refresh(): void
  /** Loads only the first page again, e.g. after the user has pulled the list down. */
  refreshTop(): void
  /** Removes a row that no longer belongs to the list after an action. Then refreshes the list. */
  removeRow(row: Row): void
  /** Loads the next page, unless the list is complete, is loading or has failed to load. */
  loadMore(): void
  /** Repeats the failed request. */
  retry(): void
  /**
   * Sets the function that returns the key of the topmost visible row. In a long list, only the pages around this row are
   * refreshed.
   */
  readFrom(find: () => string | undefined): void
  keyOf(row: Row): string | undefined
}

/** Rows in parts of 10. Parts that haven't changed don't need to be rendered again. */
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

/** Maximum number of pages that a refresh loads: 10, or more if 10 pages have fewer than 50 rows. */
const maxPagesToRefresh = (size: number) => Math.max(10, Math.ceil(50 / size))

/** Loads a list page by page. If several requests are pending, only the response to the newest one is used. */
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
  /** Number of loaded pages. */
  let pages = 0
  /** All loaded rows, including the hidden ones. */
  let all: readonly Row[] = []
  let retry = reload
  let reading = (): string | undefined => undefined

  /**
   * Loads the pages from `first` to `last`. If `isAsked` is true, keeps the filter of the previous request. Otherwise, reads the
   * current filter.
   */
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
      // Whether the response repeats the last page. At the end of a list, some back ends send the last page again instead of an
      // empty page.
      const isRepeated =
        loading === 'next' && !total && isDeepEqual(fresh.map(keyOf), all.slice(-size).map(keyOf))
      show(eachOnce([...above, ...fresh]))
      if (!isRepeated) pages = last
      list.total = total
      const isShort = hasGaps && total > 0 ? !rows.length : rows.length < size
      const isLast = isShort || (total > 0 && last * size >= total)
      // `end` tells whether the list is complete. It is more reliable than the number of rows, because back ends that send `end`
      // choose their own page size.
      list.ended = !rows.length || isRepeated || (end ?? isLast)
      // If the list got shorter, some rows have moved to earlier pages. These pages were loaded before the rows moved, so they
      // are loaded again.
      if (isShorter) return void run('again', ...aroundReader(), true)
    } catch (error) {
      if (mine !== newest) return
      if (!(error instanceof Failure)) logError(`A list of ${currentRoute()} could not be read.`, error)
      Object.assign(list, loadErrorOf(error))
      // The loaded rows don't match the new filter, so they are removed.
      if (loading === 'anew') {
        show([])
        pages = 0
      }
    }
    list.loading = undefined
  }

  /**
   * Returns the loaded rows that come before the refreshed page. Returns undefined if the list has changed too much to find them.
   */
  function rowsAbove(page: number, fresh: readonly Row[]) {
    if (page === 1) return []
    const keys = new Set(fresh.map(keyOf))
    const start = all.findIndex((row, at) => at >= (page - 1) * size && keys.has(keyOf(row)))
    return start < 0 ? undefined : all.slice(0, start)
  }

  /**
   * Removes duplicates, which occur if rows move between two requests. Each row keeps its first position and gets its latest
   * data.
   */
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

  /** Returns the first and the last page to refresh. In a long list, only the pages around the visible row are refreshed. */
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

/**
 * Returns the rows for buttons that apply to the whole list, e.g. "全选". Returns no rows while the page still shows the rows of
 * the previous tab or filter.
 */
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
