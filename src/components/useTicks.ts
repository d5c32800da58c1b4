import { computed, shallowRef } from 'vue'

/** Which rows of a list are ticked. A list that is loaded anew brings other rows: those have no ticks. */
export function useTicks<Row extends object>(rows: () => readonly Row[]) {
  const marked = shallowRef<readonly Row[]>([])
  const isTicked = (row: Row) => marked.value.includes(row)
  /** In the order of the list. */
  const ticked = computed(() => rows().filter(isTicked))
  const areAll = computed(() => rows().length > 0 && rows().every(isTicked))

  return {
    ticked,
    isTicked,
    areAll,
    toggle: (row: Row) => (marked.value = rows().filter((one) => isTicked(one) !== (one === row))),
    toggleAll: () => (marked.value = areAll.value ? [] : rows()),
  }
}
