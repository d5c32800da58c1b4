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

/** Returns a record from a list with its latest values. Fields that can't be loaded keep their old values. */
export async function withLatest<Data extends object>(
  listedRecord: Data,
  load: () => Promise<Partial<Data> | null | undefined>,
): Promise<Data> {
  const told = Object.entries((await tryLoadBeforeAction(load)) ?? {}).filter(([, value]) => value != null)
  return { ...listedRecord, ...Object.fromEntries(told) }
}
