import { taken } from '@/api/reply'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import { answerTo } from '@/components/asking/lostAnswers'

/**
 * What has come to a list since the page was opened. For forms that add to it: the back end names no id for what it has
 * stored, so where its answer gets lost, the list tells.
 */
export function useNewRows<Row extends { id: string }>(
  list: () => Promise<ReplyEnvelope<PagedReply<Row> | null>>,
) {
  const rows = async () => (await taken(list()))?.records ?? []
  const before = answerTo(rows)

  return async (): Promise<Row[]> => {
    const [known, now] = await Promise.all([before, rows()])
    // Without the list as it was nobody can tell.
    return known ? now.filter(({ id }) => !known.some((one) => one.id === id)) : []
  }
}
