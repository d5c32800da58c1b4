import { changedLate, watchChanges } from '@/api/ask'
import { today } from '@/common/dates'
import { channel } from '@/platform/events'
import { onForeground } from '@/platform/foreground'
import { onReturn } from '@/platform/router'

/** Emitted when what the user has asked for was not done, or nobody knows: a colleague may have been faster. */
export const missed = channel()

/**
 * What a page shows may have become old without a word of the page: after anything was changed on a page above it, after a
 * refused step, and overnight. Then it is read `again`, and place and input stay. Call what this returns whenever it is
 * read. What is read on every return anyway (`refreshOnShow`) would be read twice then.
 */
export function useRereading(again: () => void, refreshOnShow = false): () => void {
  let isChanged = watchChanges()
  let day = today()
  const isOfYesterday = () => day !== today()
  const isShown = onReturn(() => !refreshOnShow && (isChanged() || isOfYesterday()) && again())
  // The phone keeps the app open overnight.
  onForeground(() => isShown() && isOfYesterday() && again())
  for (const news of [missed, changedLate]) news.on(() => isShown() && again())
  return () => {
    isChanged = watchChanges()
    day = today()
  }
}
