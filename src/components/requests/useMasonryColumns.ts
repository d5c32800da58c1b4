import { shallowRef, watch } from 'vue'
import type { Ref } from 'vue'
import { splitIntoParts } from './usePagedList'
import type { PagedList, RowParts } from './usePagedList'

interface Cards<Row> {
  keyOf: (row: Row) => unknown
  heightOf: (row: Row) => number
}

/** The rows in two columns. Whoever stood in one `before` stays there; each new one goes to the lower column. */
export function distributeToColumns<Row>(
  rows: readonly Row[],
  before: readonly (readonly Row[])[],
  { keyOf, heightOf }: Cards<Row>,
): Row[][] {
  const [left, right] = [0, 1].map(() => ({ height: 0, count: 0 })) as [Column, Column]
  const places = new Map(
    before.flatMap((column, at) => column.map((row) => [keyOf(row), at ? right : left] as const)),
  )
  function put(row: Row, column: Column) {
    places.set(keyOf(row), column)
    column.height += heightOf(row)
    column.count++
  }
  const placeOf = (row: Row) => places.get(keyOf(row))
  const fresh = rows.filter((row) => !placeOf(row))
  for (const row of rows) {
    const place = placeOf(row)
    if (place) put(row, place)
  }
  for (const row of fresh)
    put(row, (left.height - right.height || left.count - right.count) > 0 ? right : left)
  return [left, right].map((column) => rows.filter((row) => placeOf(row) === column))
}

interface Column {
  height: number
  count: number
}

/** Lets `<PagedList :columns>` draw a list as cards of different heights. `heightOf` need not be exact, only fair. */
export function useMasonryColumns<Row extends object>(
  list: PagedList<Row>,
  heightOf: (row: Row) => number,
): Readonly<Ref<readonly RowParts<Row>[]>> {
  const columns = shallowRef<readonly RowParts<Row>[]>([[], []])
  watch(
    () => list.parts,
    () => {
      // The answer to another question is laid out from scratch.
      const before = list.loading === 'anew' ? [[], []] : columns.value
      const rows = before.map((parts) => parts.flat())
      const dealt = distributeToColumns(list.rows, rows, { keyOf: list.keyOf, heightOf })
      columns.value = dealt.map((rows, at) => splitIntoParts(rows, before[at]!))
    },
    { flush: 'sync', immediate: true },
  )
  return columns
}
