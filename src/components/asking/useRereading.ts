import { changedLate, watchChanges } from '@/api/ask'
import { channel } from '@/platform/events'
import { onReturn } from '@/platform/router'

/** Emitted when what the user has asked for was not done, or nobody knows: a colleague may have been faster. */
export const missed = channel()

/**
 * What a page shows may have become old without a word of the page: after anything was changed on a page above it, and after
 * a refused step. Then it is read `again`, and place and input stay. Call what this returns whenever it is read. What is
 * read on every return anyway (`refreshOnShow`) would be read twice then.
 */
export function useRereading(again: () => void, refreshOnShow = false): () => void {
  let isOld = watchChanges()
  const isShown = onReturn(() => !refreshOnShow && isOld() && again())
  for (const news of [missed, changedLate]) news.on(() => isShown() && again())
  return () => void (isOld = watchChanges())
}
