import { useRegions } from '@/components/pickers/useRegions'
import type { Promotion } from './records/promotion'

/** Returns a function that lists the names of a promotion's regions. The text is empty until the regions have loaded. */
export function usePromotionRegionText(): (promotion: Promotion) => string {
  const regions = useRegions()
  return ({ area }: Promotion) => regions.value?.codeTotext(area).join() ?? ''
}
