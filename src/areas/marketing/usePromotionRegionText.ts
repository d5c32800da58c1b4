import { useRegions } from '@/components/pickers/useRegions'
import type { Promotion } from './records/promotion'

/** Where a promotion applies, as soon as the regions have loaded. */
export function usePromotionRegionText() {
  const regions = useRegions()
  return ({ area }: Promotion) => regions.value?.codeTotext(area).join() ?? ''
}
