import { tryQuietly } from './lostAnswers'
import { parsePage } from './usePagedList'
import type { PageReply } from './usePagedList'

/**
 * Response with the rows of a list, or an array of responses if a new record can be in one of several lists, e.g. goods on sale
 * and other goods.
 */
export type RowSources<Row> = Promise<PageReply<Row>> | Promise<PageReply<Row>>[]

/**
 * Loads the current rows of a list and returns a function that finds the rows added later. That function returns undefined if the
 * first request failed.
 */
export async function trackNewRows<Row extends object>(
  load: () => RowSources<Row>,
  key: keyof Row = 'id' as keyof Row,
  loadedRows?: readonly Row[],
): Promise<() => Promise<Row[] | undefined>> {
  const rows = async () => (await Promise.all([load()].flat())).flatMap((page) => parsePage(page).rows)
  const known = loadedRows ?? (await tryQuietly(rows))
  return async (): Promise<Row[] | undefined> =>
    known && (await rows()).filter((row) => !known.some((one) => one[key] === row[key]))
}

/**
 * Finds the rows that were added to a list since the page was opened. After a lost response, forms use this to find out whether a
 * new record was stored. `find` returns undefined if the list couldn't be loaded when the page opened.
 */
export function useRowsAddedSinceOpening<Row extends object>(
  ...list: Parameters<typeof trackNewRows<Row>>
): { find: () => Promise<Row[] | undefined>; ready: () => Promise<unknown> } {
  const noted = trackNewRows(...list)
  return {
    find: async () => (await noted)(),
    /**
     * Resolves when the existing rows of the list are loaded. Wait for this promise before adding a record, so that the new
     * record isn't mistaken for an existing one.
     */
    ready: () => noted,
  }
}
