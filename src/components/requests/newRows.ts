import { tryQuietly } from './lostAnswers'
import { parsePage } from './usePagedList'
import type { PageReply } from './usePagedList'

/** Where records stand: a list, or several of which one has them. */
export type RowSources<Row> = Promise<PageReply<Row>> | Promise<PageReply<Row>>[]

/** Notes what stands there. What it hands over tells what has come since, and nothing where it wasn't to be had. */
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
 * What has come to a list since the page was opened. For forms that add to it: the back end names no id for what it has
 * stored, so where its answer gets lost, the list tells. Nothing where it wasn't to be had: then only the user can.
 */
export function useRowsAddedSinceOpening<Row extends object>(
  ...list: Parameters<typeof trackNewRows<Row>>
): { find: () => Promise<Row[] | undefined>; ready: () => Promise<unknown> } {
  const noted = trackNewRows(...list)
  return {
    find: async () => (await noted)(),
    /** To be waited for before anything is sent: a list that is read only afterwards has it among what stood there before. */
    ready: () => noted,
  }
}
