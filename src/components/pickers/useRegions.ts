import { shallowRef } from 'vue'
import type { Ref } from 'vue'

type RegionsModule = typeof import('@/common/regions')

const regions = shallowRef<RegionsModule>()

/** Loads the regions of China and the functions to format them. The returned value is undefined until the regions are loaded. */
export function useRegions(): Readonly<Ref<RegionsModule | undefined>> {
  if (!regions.value)
    import('@/common/regions').then(
      (all) => (regions.value = all),
      () => undefined,
    )
  return regions
}
