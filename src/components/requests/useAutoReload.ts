import { watch } from 'vue'
import { shownShopIds } from '@/api/chosenShop'
import { changedLate, watchChanges } from '@/api/requestContext'
import { currentPlatformDay } from '@/platform/day'
import { channel } from '@/platform/events'
import { onReturn } from '@/platform/router'

/** Emitted when what the user has asked for was not done, or nobody knows: a colleague may have been faster. */
export const actionFailed = channel()

/** The day, and the shop that is worked in. */
const circumstances = () => `${currentPlatformDay()} ${shownShopIds()}`

/**
 * What a page shows may have become old without a word of the page: after anything was changed on a page above it, another
 * shop among that, after a refused step, and overnight. Then `reload` reads it again, and place and input stay. Call what this
 * returns whenever it is read. What is read on every return anyway (`refreshOnShow`) would be read twice then.
 */
export function useAutoReload(reload: () => void, refreshOnShow = false): () => void {
  let isChanged = watchChanges()
  let asked = circumstances()
  const isOld = () => asked !== circumstances()
  const { isVisible } = onReturn(() => !refreshOnShow && (isChanged() || isOld()) && reload())
  // The phone keeps the app open overnight.
  watch(currentPlatformDay, () => isVisible() && reload())
  for (const news of [actionFailed, changedLate]) news.on(() => isVisible() && reload())
  return () => {
    isChanged = watchChanges()
    asked = circumstances()
  }
}
