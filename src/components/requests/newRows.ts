import { tryQuietly } from './lostAnswers'
import { parsePage } from './usePagedList'
import type { PageReply } from './usePagedList'

/**
 * Response with the rows of a list, or an array of responses if a new record can be in one of several lists, e.g. goods on sale
 * and other goods.
 */
export type RowSources<Row> = Promise<PageReply<Row>> | Promise<PageReply<Row>>[]

/**
 * Loads the current rows of a list and returns a function that finds the rows added since then. After a lost response, forms use it
 * to find out whether a new record was stored. Wait for the first result before adding a record, so that the new record isn't
 * mistaken for an existing one. The returned function returns undefined if the first request failed.
 */
export async function trackNewRows<Row extends object>(
  load: () => RowSources<Row>,
  key: keyof Row = 'id' as keyof Row,
): Promise<() => Promise<Row[] | undefined>> {
  const rows = async () => (await Promise.all([load()].flat())).flatMap((page) => parsePage(page).rows)
  const known = await tryQuietly(rows)
  return async () => known && (await rows()).filter((row) => !known.some((one) => one[key] === row[key]))
}
