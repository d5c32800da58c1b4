import { restoreDashboardAsCurrentShop } from '@/api/chosenShop'
import { onReturn } from '@/platform/router'

/**
 * Switches back to the dashboard of all shops after the user has opened a single shop from there. Call this on the pages from
 * which a single shop can be opened. Also call it on tab pages, because the single shop is still selected after a restart of the
 * app.
 */
export function useUndoTemporaryShopSwitch(): void {
  restoreDashboardAsCurrentShop()
  onReturn(restoreDashboardAsCurrentShop)
}
