import { computed, isRef, shallowRef } from 'vue'
import type { Ref } from 'vue'

/**
 * Which rows of a list are ticked. A list that is loaded anew brings other rows: those have no ticks. With a `key`, the
 * field that tells one row from another, rows ticked before a search stay ticked, and so do the `initial` rows.
 * Ticks that are to outlive the list stand in a ref of the page's: hand that over.
 */
export function useTickedRows<Row extends object>(
  rows: () => readonly Row[],
  key?: keyof Row,
  initial: readonly Row[] | Ref<readonly Row[]> = [],
) {
  const keyOf = (row: Row) => (key ? row[key] : row)
  const keysOf = (some: readonly Row[]) => new Set(some.map(keyOf))

  const marked = isRef(initial) ? initial : shallowRef(initial)
  const marks = computed(() => keysOf(marked.value))
  const isTicked = (row: Row) => marks.value.has(keyOf(row))
  /** Ticked before a search, and not among what it has found. */
  const unseen = computed(() => {
    const seen = keysOf(rows())
    return key ? marked.value.filter((row) => !seen.has(keyOf(row))) : []
  })
  /** In the order of the list, after those that it no longer shows. */
  const ticked = computed(() => [...unseen.value, ...rows().filter(isTicked)])
  const areAll = computed(() => rows().length > 0 && rows().every(isTicked))
  const mark = (shown: readonly Row[]) => (marked.value = [...unseen.value, ...shown])

  return {
    ticked,
    isTicked,
    areAll,
    toggle: (row: Row) => mark(rows().filter((one) => isTicked(one) !== (one === row))),
    toggleAll: () => mark(areAll.value ? [] : rows()),
    clear: () => void (marked.value = []),
  }
}
