import { computed, shallowRef } from 'vue'

/**
 * Which rows of a list are ticked. A list that is loaded anew brings other rows: those have no ticks. With the field by
 * which rows are known again, those ticked before a search stay so, and come first.
 */
export function useTicks<Row extends object>(rows: () => readonly Row[], key?: keyof Row) {
  const keyOf = (row: Row) => (key ? row[key] : row)
  const keysOf = (some: readonly Row[]) => new Set(some.map(keyOf))

  const marked = shallowRef<readonly Row[]>([])
  const marks = computed(() => keysOf(marked.value))
  const isTicked = (row: Row) => marks.value.has(keyOf(row))
  const unseen = computed(() => {
    const seen = keysOf(rows())
    return key ? marked.value.filter((row) => !seen.has(keyOf(row))) : []
  })
  /** In the order of the list. */
  const ticked = computed(() => [...unseen.value, ...rows().filter(isTicked)])
  const areAll = computed(() => rows().length > 0 && rows().every(isTicked))
  const mark = (shown: readonly Row[]) => (marked.value = [...unseen.value, ...shown])

  return {
    ticked,
    isTicked,
    areAll,
    toggle: (row: Row) => mark(rows().filter((one) => isTicked(one) !== (one === row))),
    toggleAll: () => mark(areAll.value ? [] : rows()),
  }
}
