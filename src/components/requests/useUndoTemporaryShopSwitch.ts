import { restoreDashboardAsCurrentShop } from '@/api/chosenShop'
import { onReturn } from '@/platform/router'

/**
 * For pages on which nobody visits a shop any more: those whose figures lead there, and the tabs. The app may have been started
 * anew meanwhile, so that the way back opens them afresh.
 */
export function useUndoTemporaryShopSwitch(): void {
  restoreDashboardAsCurrentShop()
  onReturn(restoreDashboardAsCurrentShop)
}
