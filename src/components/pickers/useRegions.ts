import { shallowRef } from 'vue'
import type { Ref } from 'vue'

type RegionsModule = typeof import('@/common/regions')

const regions = shallowRef<RegionsModule>()

/** The country's regions, and what puts them into words. They are loaded with the first page that asks. */
export function useRegions(): Readonly<Ref<RegionsModule | undefined>> {
  if (!regions.value)
    import('@/common/regions').then(
      (all) => (regions.value = all),
      () => undefined,
    )
  return regions
}
