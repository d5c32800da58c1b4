import { useRegions } from '@/components/pickers/useRegions'
import type { Promotion } from './records/promotion'

/** Returns a function for the names of the regions in which a promotion applies. Its text is empty until the regions have loaded. */
export function usePromotionRegionText(): (promotion: Promotion) => string {
  const regions = useRegions()
  return ({ area }: Promotion) => regions.value?.codeTotext(area).join() ?? ''
}
