import { computed, shallowRef } from 'vue'
import type { WritableComputedRef } from 'vue'

/**
 * Returns the id of the selected category, for `<CategoryColumn>`. By default, and if the selected category has been deleted, this
 * is the first category. The id is empty until the categories have loaded.
 */
export function useCategoryId(categories: () => readonly { id: string }[]): WritableComputedRef<string> {
  const pickedId = shallowRef('')
  return computed({
    get: () => (categories().find(({ id }) => id === pickedId.value) ?? categories()[0])?.id ?? '',
    set: (id) => void (pickedId.value = id),
  })
}
