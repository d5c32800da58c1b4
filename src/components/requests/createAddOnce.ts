import { isRefusal } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { deepCopy, isDeepEqual } from '@/common/json'
import { isEquivalent } from '@/common/merge'
import { createSendOnce, EarlierContentSavedError } from './lostAnswers'
import { trackNewRows } from './newRows'
import type { RowSources } from './newRows'

/** Query for the 50 newest records. */
const newestPage = { current: 1, size: 50, descs: 'create_time' } as const

const readName = (one: unknown) => String((Object(one) as { name?: string | null }).name ?? '').trim()

/**
 * Compares a new row with the sent record by name. If other texts or numbers differ, the row may come from a colleague, so the result
 * is undefined. Ids are ignored, because the back end sets some of them.
 */
function compareByName(row: object, sent: unknown): boolean | undefined {
  if (readName(row) !== readName(sent)) return false
  const fields = Object(sent) as Record<string, unknown>
  const isComparable = (value: unknown) => /string|number/.test(typeof value) && value !== ''
  const isOther = Object.entries(row).some(
    ([field, value]) =>
      !/id$/i.test(field) &&
      [value, fields[field]].every(isComparable) &&
      !isEquivalent(fields[field], value),
  )
  return isOther ? undefined : true
}

/**
 * Returns a function that adds a record, e.g. a customer's card, without creating duplicates. If the response gets lost, the
 * function loads the newest records with `loadNewest` and looks for the new record. By default, it looks for the same name.
 * `isSameRecord` returns undefined if the new row may come from a colleague. The user is then asked before a retry.
 * Example: `const add = createAddOnce(getGoodsspecList)`, then `await add(spec, () => unwrap(putGoodsspec(spec)))`.
 * If a form adds records for several customers, pass the customer's id as the third argument of `add`.
 */
export function createAddOnce<Sent, Row extends object>(
  loadNewest: (page: typeof newestPage, sent: Sent) => RowSources<Row>,
  isSameRecord: (row: Row, sent: Sent, newRows: readonly Row[]) => boolean | undefined = compareByName,
  key?: keyof Row,
  /** Returns the rows that the page has already loaded. This saves a request. */
  loadedRows?: (sent: Sent) => readonly Row[] | undefined,
): <Answer>(sent: Sent, send: () => Promise<Answer>, of?: string) => Promise<Answer | undefined> {
  const sendOnce = createSendOnce()
  /** Attempts to add a record whose result isn't known yet. The key is the third argument of `add`, e.g. a customer's id. */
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
    const answer = await sendOnce(
      of,
      async () => {
        // If the user has changed the record since the last attempt, e.g. its shop, the new row can appear in a different list.
        // The existing rows of this list are loaded before sending, so that the new row can be recognised afterwards.
        if (!isDeepEqual(last.sent, sent)) Object.assign(last, await note(sent))
        return runWithoutErrorMessages(send).catch((failure) => {
          // Other refusals, e.g. of the request for the list, don't show that the record is missing.
          if (isRefusal(failure)) tried.delete(of)
          throw failure
        })
      },
      async () => {
        const results = (await last.newRows())?.map((row, _, all) => isSameRecord(row, last.sent, all))
        return results && (results.includes(true) || (results.includes(undefined) ? undefined : false))
      },
    )
    tried.delete(of)
    if (!isDeepEqual(last.sent, sent)) throw new EarlierContentSavedError()
    return answer
  }
}
