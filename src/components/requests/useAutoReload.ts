import { watch } from 'vue'
import { shownShopIds } from '@/api/chosenShop'
import { savedAfterPageLeft, createCheckForLaterSaves } from '@/api/requestContext'
import { createEventChannel } from '@/platform/events'
import { reactiveServerToday } from '@/platform/reactiveToday'
import { onReturn } from '@/platform/router'

/**
 * Emitted when an action was refused or its result is unknown. Pages then reload their data, because a colleague may have changed
 * it. Covered pages do so when the user returns to them.
 */
export const actionFailed = createEventChannel()

/** Call this when a request for the data starts. Only later changes then cause a reload. */
type MarkAsLoaded = () => void

/** Returns a text that changes when the date or the selected shop changes. */
const currentDayAndShops = () => `${reactiveServerToday()} ${shownShopIds()}`

/**
 * Calls `reload` when the data of a page may be outdated: after a change on another page, after a refused action, after a switch
 * to another shop, and on the next day. Call the returned function each time the data is loaded. Set `callerReloadsOnShow` if the
 * caller already reloads the data when the user returns to the page.
 */
export function useAutoReload(reload: () => void, callerReloadsOnShow = false): MarkAsLoaded {
  let isChanged = createCheckForLaterSaves()
  let asked = currentDayAndShops()
  /** Whether the data may have changed while another page was open. */
  let isOutdated = false
  const isOld = () => isOutdated || asked !== currentDayAndShops()
  const { isVisible } = onReturn(() => !callerReloadsOnShow && (isChanged() || isOld()) && reload())
  // Phones keep the app open overnight, so the data is reloaded when the date changes.
  watch(reactiveServerToday, () => isVisible() && reload())
  for (const news of [actionFailed, savedAfterPageLeft])
    news.on(() => (isVisible() ? reload() : (isOutdated = true)))
  return () => {
    isChanged = createCheckForLaterSaves()
    isOutdated = false
    asked = currentDayAndShops()
  }
}
