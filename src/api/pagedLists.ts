import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { unwrap } from './reply'
import type { Page, PagedReply, ReplyEnvelope } from './reply'

type PageOf<Row> = Pick<PagedReply<Row>, 'records'> & Partial<PagedReply<Row>>

type LoadPage<Row> = (page: Page) => Promise<ReplyEnvelope<PageOf<Row> | null>>

async function* iteratePages<Row extends { id?: Code }>(load: LoadPage<Row>) {
  let last: string | undefined
  for (let current = 1, seen = 0; ; current++) {
    const { records, total } = (await unwrap(load({ current, size: 100 }))) ?? {}
    if (!records?.length) return
    // At the end of a list, some services send the last page again. The URLs of its pictures then have new signatures, so only
    // the ids can show that two pages are the same.
    const ids = records.map(({ id }) => id).join()
    if (ids === last) return
    yield records
    last = ids
    seen += records.length
    if (seen >= Number(total ?? 0)) return
  }
}

/**
 * Finds a record by its id in a list, for services that can't load a single record. `loadPage` must not filter by values that can
 * change, e.g. a name. Otherwise, a renamed record wouldn't be found.
 */
export async function findInPagedList<Row extends { id?: string }>(
  id: string | undefined,
  loadPage: LoadPage<Row>,
): Promise<Row | null> {
  for await (const rows of iteratePages(loadPage)) {
    const found = rows.find((row) => is(row.id, id ?? ''))
    if (found) return found
  }
  return null
}

export async function loadWholeList<Row extends { id?: Code }>(loadPage: LoadPage<Row>): Promise<Row[]> {
  const all: Row[] = []
  for await (const rows of iteratePages(loadPage)) all.push(...rows)
  return all
}
