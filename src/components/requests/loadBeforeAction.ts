import { asPageLoad } from '@/api/requestContext'
import { tryQuietly } from './lostAnswers'

/** Reads what a tap is about to change or to open. */
export const loadBeforeAction = <Data>(load: () => Promise<Data>): Promise<Data> => asPageLoad(load)

/**
 * The same before a step that the back end decides about. Nothing comes of a look that fails: it holds up nobody, for nothing has
 * changed then as far as one knows.
 */
export const tryLoadBeforeAction = <Data>(load: () => Promise<Data>): Promise<Data | undefined> =>
  loadBeforeAction(() => tryQuietly(load))

/** A record of a list with what such a look tells of it. What that says nothing about stays as the list knows it. */
export async function withLatest<Data extends object>(
  listedRecord: Data,
  load: () => Promise<Partial<Data> | null | undefined>,
): Promise<Data> {
  const told = Object.entries((await tryLoadBeforeAction(load)) ?? {}).filter(([, value]) => value != null)
  return { ...listedRecord, ...Object.fromEntries(told) }
}
