import { watch } from 'vue'
import { shownShopIds } from '@/api/chosenShop'
import { savedAfterPageLeft, createCheckForLaterSaves } from '@/api/requestContext'
import { createEventChannel } from '@/platform/events'
import { reactiveServerToday } from '@/platform/reactiveToday'
import { onReturn } from '@/platform/router'

/** Emitted when what the user has asked for was not done, or nobody knows: a colleague may have been faster. */
export const actionFailed = createEventChannel()

/** Call it each time the data is loaded: changes made before that are no reason to reload. */
type MarkAsLoaded = () => void

/** The day, and the shop that is worked in. */
const currentDayAndShops = () => `${reactiveServerToday()} ${shownShopIds()}`

/**
 * What a page shows may have become old without a word of the page: after anything was changed on a page above it, another
 * shop among that, after a refused step, and overnight. Then `reload` reads it again, and place and input stay. Call what this
 * returns whenever it is read. What is read on every return anyway (`callerReloadsOnShow`) would be read twice then.
 */
export function useAutoReload(reload: () => void, callerReloadsOnShow = false): MarkAsLoaded {
  let isChanged = createCheckForLaterSaves()
  let asked = currentDayAndShops()
  const isOld = () => asked !== currentDayAndShops()
  const { isVisible } = onReturn(() => !callerReloadsOnShow && (isChanged() || isOld()) && reload())
  // The phone keeps the app open overnight.
  watch(reactiveServerToday, () => isVisible() && reload())
  for (const news of [actionFailed, savedAfterPageLeft]) news.on(() => isVisible() && reload())
  return () => {
    isChanged = createCheckForLaterSaves()
    asked = currentDayAndShops()
  }
}
