import { asPageLoad } from '@/api/requestContext'
import { tryQuietly } from './lostAnswers'

/** Loads the latest version of a record before an action changes or opens the record. */
export const loadBeforeAction = <Data>(load: () => Promise<Data>): Promise<Data> => asPageLoad(load)

/**
 * Like `loadBeforeAction`, but returns undefined if loading fails, so that the action can continue. Only use this if the back end
 * itself refuses invalid actions.
 */
export const tryLoadBeforeAction = <Data>(load: () => Promise<Data>): Promise<Data | undefined> =>
  loadBeforeAction(() => tryQuietly(load))

/** Returns a record from a list with its latest values. Fields without a latest value keep their old values. */
export function mergeLatestValues<Data extends object>(
  listedRecord: Data,
  latest: Partial<Data> | null | undefined,
): Data {
  const told = Object.entries(latest ?? {}).filter(([, value]) => value != null)
  return { ...listedRecord, ...Object.fromEntries(told) }
}

/** Loads the latest values of a record from a list. If they can't be loaded, returns the record with its old values. */
export const withLatest = async <Data extends object>(
  listedRecord: Data,
  load: () => Promise<Partial<Data> | null | undefined>,
): Promise<Data> => mergeLatestValues(listedRecord, await tryLoadBeforeAction(load))
