import { loadBeforeAction } from './loadBeforeAction'

/**
 * Changes a value to the opposite of what the page shows, with a request that toggles the value in the back end, e.g. a like. Reads
 * the stored value first, because it can differ from the shown one. In this case, the request isn't sent. Returns whether it was sent.
 */
export async function toggleShownValue(
  isShownOn: boolean,
  readValue: () => Promise<boolean>,
  toggle: () => Promise<unknown>,
): Promise<boolean> {
  const isSent = (await loadBeforeAction(readValue)) === isShownOn
  if (isSent) await toggle()
  return isSent
}
