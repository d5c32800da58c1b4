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
    // Behind the last page some services have nothing, and others that page once more, with new signatures.
    const ids = records.map(({ id }) => id).join()
    if (ids === last) return
    yield records
    last = ids
    seen += records.length
    if (seen >= Number(total ?? 0)) return
  }
}

/**
 * A record as it stands by now, for services that hand over lists alone. `loadPage` asks for a page of one that it is in, by
 * nothing that somebody may have changed, such as a name.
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

/** All of a list, for what is chosen from it or saved with it. */
export async function loadWholeList<Row extends { id?: Code }>(loadPage: LoadPage<Row>): Promise<Row[]> {
  const all: Row[] = []
  for await (const rows of iteratePages(loadPage)) all.push(...rows)
  return all
}
