import { isRefusal, ReplyError } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { deepCopy, isDeepEqual } from '@/common/json'
import { createSendOnce } from './lostAnswers'
import { trackNewRows } from './newRows'
import type { RowSources } from './newRows'

/** Asks for the rows that have come last. */
const newestPage = { current: 1, size: 50, descs: 'create_time' } as const

const readName = (one: unknown) => String((Object(one) as { name?: string | null }).name ?? '').trim()

/**
 * Adds records that must not be there twice, such as a customer's card, and hands over the answer. Where that gets lost,
 * `loadNewest` tells: by a row that had not stood there before and `isSameRecord`, which has the same name if not said otherwise.
 *
 *     const add = createAddOnce(getGoodsspecList)
 *     …
 *     await add(spec, () => unwrap(putGoodsspec(spec)))
 *
 * What is sent after a lost answer with other contents is another version of the same record, unless it is `of` something else:
 * a sheet on a list, which goes on to the next record, says so by its name.
 */
export function createAddOnce<Sent, Row extends object>(
  loadNewest: (page: typeof newestPage, sent: Sent) => RowSources<Row>,
  isSameRecord = (row: Row, sent: Sent) => readName(row) === readName(sent),
  key?: keyof Row,
  /** Saves a question where the page shows what stands there. */
  loadedRows?: (sent: Sent) => readonly Row[] | undefined,
): <Answer>(sent: Sent, send: () => Promise<Answer>, of?: string) => Promise<Answer | undefined> {
  const sendOnce = createSendOnce()
  /** The last tries, as long as nobody knows what has become of them. */
  const tried = new Map<string, Awaited<ReturnType<typeof note>>>()

  const note = async (sent: Sent) => ({
    sent: deepCopy(sent),
    newRows: await trackNewRows(() => loadNewest(newestPage, sent), key, loadedRows?.(sent)),
  })

  return async function add<Answer>(
    sent: Sent,
    send: () => Promise<Answer>,
    of = '',
  ): Promise<Answer | undefined> {
    const last = tried.get(of) ?? (await note(sent))
    tried.set(of, last)
    try {
      const answer = await sendOnce(
        of,
        async () => {
          // It may stand in another list.
          if (!isDeepEqual(last.sent, sent)) Object.assign(last, await note(sent))
          return runWithoutErrorMessages(send)
        },
        async () => (await last.newRows())?.some((row) => isSameRecord(row, last.sent)),
      )
      tried.delete(of)
      if (!isDeepEqual(last.sent, sent)) throw new ReplyError('修改前的内容已提交成功，请返回查看')
      return answer
    } catch (failure) {
      if (isRefusal(failure)) tried.delete(of)
      throw failure
    }
  }
}
