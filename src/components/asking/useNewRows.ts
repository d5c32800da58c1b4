import { taken } from '@/api/reply'
import { answerTo } from './lostAnswers'

interface ListReply<Row> {
  code: number
  data: { records?: Row[] | null; list?: Row[] | null } | null
}

/**
 * What has come to a list since the page was opened. For forms that add to it: the back end names no id for what it has
 * stored, so where its answer gets lost, the list tells.
 */
export function useNewRows<Row extends object>(
  list: () => Promise<ListReply<Row>>,
  key: keyof Row = 'id' as keyof Row,
) {
  const rows = async () => {
    const page = await taken(list())
    return page?.records ?? page?.list ?? []
  }
  const before = answerTo(rows)

  return async (): Promise<Row[]> => {
    const known = await before
    // Without the list as it was nobody can tell.
    if (!known) return []
    return (await rows()).filter((row) => !known.some((one) => one[key] === row[key]))
  }
}
