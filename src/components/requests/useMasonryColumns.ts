import { shallowRef, watch } from 'vue'
import type { Ref } from 'vue'
import { splitIntoParts } from './usePagedList'
import type { PagedList, RowParts } from './usePagedList'

interface Cards<Row> {
  keyOf: (row: Row) => unknown
  heightOf: (row: Row) => number
}

/**
 * Distributes rows to two columns. Rows that are already in a column of `before` stay there. Each new row goes to the shorter
 * column.
 */
export function distributeToTwoColumns<Row>(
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

/**
 * Distributes the cards of a list to the two columns of `PagedList`. The cards can have different heights. `heightOf` can return
 * an estimate.
 */
export function useMasonryColumns<Row extends object>(
  list: PagedList<Row>,
  heightOf: (row: Row) => number,
): Readonly<Ref<readonly RowParts<Row>[]>> {
  const columns = shallowRef<readonly RowParts<Row>[]>([[], []])
  watch(
    () => list.parts,
    () => {
      // After a change of the filter, all rows are new and are distributed anew.
      const before = list.loading === 'anew' ? [[], []] : columns.value
      const rows = before.map((parts) => parts.flat())
      const dealt = distributeToTwoColumns(list.rows, rows, { keyOf: list.keyOf, heightOf })
      columns.value = dealt.map((rows, at) => splitIntoParts(rows, before[at]!))
    },
    { flush: 'sync', immediate: true },
  )
  return columns
}
