import { is } from '@/common/codes'
import { taken } from './reply'
import type { Page, PagedReply, ReplyEnvelope } from './reply'

type PageOf<Row> = Pick<PagedReply<Row>, 'records'> & Partial<PagedReply<Row>>

/**
 * A record as it stands by now, for services that hand over lists alone. `load` asks for a page of one that it is in, by
 * nothing that somebody may have changed, such as a name.
 */
export async function findListed<Row extends { id?: string }>(
  id: string | undefined,
  load: (page: Page) => Promise<ReplyEnvelope<PageOf<Row> | null>>,
): Promise<Row | null> {
  for (let current = 1, seen = 0; ; current++) {
    const { records, total } = (await taken(load({ current, size: 100 }))) ?? {}
    const found = records?.find((row) => is(row.id, id ?? ''))
    seen += records?.length ?? 0
    if (found || !records?.length || seen >= Number(total ?? 0)) return found ?? null
  }
}
