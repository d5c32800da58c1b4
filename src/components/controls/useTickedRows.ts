import { computed, isRef, shallowRef } from 'vue'
import type { Ref } from 'vue'

/**
 * Manages the selected rows of a list. `key` is the field that identifies a row. Without `key`, rows lose their selection when
 * the list loads again.
 * `initial` contains the rows that are selected at first. If it is a ref, the selection survives when the list is removed from
 * the page.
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
  /** Selected rows that the current search results don't contain. */
  const unseen = computed(() => {
    const seen = keysOf(rows())
    return key ? marked.value.filter((row) => !seen.has(keyOf(row))) : []
  })
  /** All selected rows: first the ones that the list no longer shows, then the others in the order of the list. */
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
