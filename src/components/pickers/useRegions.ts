import { shallowRef } from 'vue'
import type { Ref } from 'vue'

type Regions = typeof import('@/common/regions')

const regions = shallowRef<Regions>()

/** The country's regions, and what puts them into words. They are loaded with the first page that asks. */
export function useRegions(): Readonly<Ref<Regions | undefined>> {
  if (!regions.value)
    import('@/common/regions').then(
      (all) => (regions.value = all),
      () => undefined,
    )
  return regions
}
