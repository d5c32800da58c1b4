import { runWithoutErrorMessages } from '@/api/requestContext'
import { isEquivalent } from '@/common/compare'
import { deepCopy } from '@/common/json'
import { createSendOnce } from './lostAnswers'
import { trackNewRows } from './newRows'
import type { RowSources } from './newRows'

/** Query for the 50 newest records. */
const newestPage = { current: 1, size: 50, descs: 'create_time' } as const

/**
 * Compares a new row with the sent record by name. If other texts or numbers differ, the row may come from a colleague, so the result
 * is undefined. Ids are ignored, because the back end sets some of them.
 */
function compareByName(row: object, sent: unknown): boolean | undefined {
  const fields = Object(sent) as Record<string, unknown>
  if (!isEquivalent((row as { name?: unknown }).name, fields.name)) return false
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
 * Returns a function that adds a record, e.g. a customer's card, without creating duplicates:
 *
 *     const add = createAddOnce(getGoodsspecList)
 *     …
 *     await add(spec, () => unwrap(putGoodsspec(spec)))
 *
 * If the response gets lost, the function loads the newest records with `loadNewest` and looks for the new record. If it finds the
 * record, it returns undefined instead of the response.
 *
 * `match` is the field by which the app recognizes the record, e.g. `username`, or a function that compares a new row with the sent
 * record. By default, their names are compared. A function returns undefined if only some fields are the same, because the row may
 * then come from a colleague. In this case, the user is asked before a retry. Compare texts and file URLs with `isEquivalent`, because
 * back ends can change them. `key` is the field with the id of a row, by default `id`.
 *
 * If a form adds records for several customers, pass the customer's id as the third argument of `add`.
 */
export function createAddOnce<Sent, Row extends object>(
  loadNewest: (page: typeof newestPage, sent: Sent) => RowSources<Row>,
  match: keyof Row | ((row: Row, sent: Sent, newRows: readonly Row[]) => boolean | undefined) = compareByName,
  key?: keyof Row,
): <Answer>(sent: Sent, send: () => Promise<Answer>, of?: string) => Promise<Answer | undefined> {
  const sendOnce = createSendOnce()
  const isSameRecord =
    typeof match === 'function'
      ? match
      : (row: Row, sent: Sent) => isEquivalent(row[match], (Object(sent) as Row)[match])

  return function add<Answer>(sent: Sent, send: () => Promise<Answer>, of = ''): Promise<Answer | undefined> {
    const content = deepCopy(sent)
    let findNewRows: () => Promise<Row[] | undefined> = async () => undefined
    return sendOnce(
      of,
      async () => {
        findNewRows = await trackNewRows(() => loadNewest(newestPage, content), key)
        return runWithoutErrorMessages(send)
      },
      async () => {
        const results = (await findNewRows())?.map((row, _, all) => isSameRecord(row, content, all))
        return results && (results.includes(true) || (results.includes(undefined) ? undefined : false))
      },
      { content, allowsAnother: true },
    )
  }
}
