import { useRegions } from '@/components/pickers/useRegions'
import type { MarketActivity } from './records/marketActivity'

/** Where a promotion applies, as soon as the regions have loaded. */
export function useRegionText() {
  const regions = useRegions()
  return ({ area }: MarketActivity) => regions.value?.codeTotext(area).join() ?? ''
}
