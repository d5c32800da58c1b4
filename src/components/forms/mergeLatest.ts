import { ReplyError } from '@/api/reply'
import { deepCopy } from '@/common/json'
import { lastStateKnownToUser, mergeChanges } from '@/common/merge'
import type { EditConflict, MergeRules } from '@/common/merge'
import { withoutColon } from '@/common/texts'
import { loadBeforeAction } from '@/components/requests/loadBeforeAction'
import { allowRetryHint } from '@/components/requests/lostAnswers'
import { confirm } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { confirmDoubts, joinDoubts } from './confirmDoubts'
import type { Doubts } from './confirmDoubts'

/** Returns the text of the last element that matches the selector. Covered pages come first in the document. */
const lastText = (selector: string, textOf: (element: Element) => string | null) =>
  [...document.querySelectorAll(selector)].map(textOf).at(-1)

/** Labels of numbers whose input fields have no label, because they are in a table. */
const numberLabels = [
  [/(price|fee)$/i, '价格'],
  [/amount$/i, '金额'],
  [/^count$/, '数量'],
] as const

/**
 * Describes the new value of a field that a colleague has changed. For codes, objects, pictures and HTML, the text only says that
 * the field has changed, because users can't read them. It is empty if such a field has no label.
 */
function currentValueText({ field, record, now }: EditConflict): string {
  const name = CSS.escape(field)
  const rowName = /^(value|count)$/.test(field) && record.name
  const input = rowName || lastText(`[name="${name}"][aria-label]`, ({ ariaLabel }) => ariaLabel)
  const row = lastText(`[data-name="${name}"] > .lab`, ({ textContent }) => textContent)
  const number = numberLabels.find(([fields]) => fields.test(field))?.[1]
  const label = withoutColon(String(input || row || number || ''))

  const written = [now].flat().join('、')
  const isWords = !/[<{]|:\/\/|\[object /.test(written)
  const text = written.replaceAll(/["[\]]/g, '')
  const isReadable = isWords && (input || number || /\W/.test(text))
  if (!isReadable) return label && `“${label}”已有变化`
  if (!label) return `现在是“${text}”`
  return text ? `“${label}”现在是“${text}”` : `“${label}”现在没有填写`
}

/** Whether the field is the stock of the goods. The stock changes with every sale, so overwriting it needs no confirmation. */
const isStockField = ({ field }: EditConflict) => /stock$/i.test(field)

const conflictKey = ({ field, record, now }: EditConflict) => JSON.stringify([field, record.id, now])

/**
 * Merges the user's changes into the latest data. `merge` loads the data and adds a colleague's changes to the same or related
 * fields to `conflicts`. Asks the user before overwriting or keeping them, and throws if he doesn't agree. Then merges again,
 * because colleagues can change the data while the question is open. `confirmed` contains the conflicts that the user has already
 * confirmed.
 */
export async function mergeAndConfirm<Merged>(
  merge: (conflicts: EditConflict[]) => Promise<Merged>,
  confirmed = new Set<string>(),
): Promise<Merged> {
  for (;;) {
    const conflicts: EditConflict[] = []
    const merged = await merge(conflicts)
    const others = conflicts.filter((clash) => !isStockField(clash) && !confirmed.has(conflictKey(clash)))
    if (!others.length) return merged
    const replaced = others.filter(({ isKept }) => !isKept)
    const asked = replaced.length ? replaced : others
    // If several sizes of the goods have the same new price, the message mentions this price only once.
    const changes = new Set(asked.map(currentValueText).filter(Boolean))
    const found = ['您填写期间，有人改过相关内容', ...changes].join('，')
    const isSure = await (replaced.length
      ? confirm(`${found}。确定要用您填写的替换吗？`, '替换')
      : confirmDoubts(found))
    if (!isSure) throw new Failure('save:fail cancel')
    for (const clash of asked) confirmed.add(conflictKey(clash))
  }
}

/**
 * The user's last saved changes to each record. If the response to a save was lost, a retry must not mistake them for a
 * colleague's changes. The key is the record object that the form has loaded.
 */
const lastSaves = new WeakMap<object, { known: object; made: object }>()

/**
 * Loads the latest version of a record and applies the user's changes to it, so that newer changes by colleagues aren't lost. Use
 * this for changes without a form page, e.g. with a switch in a list. Form pages use `latest` of `useDraft` instead.
 * `findDoubts` finds suspicious values, which the user has to confirm. It checks the merged record, because a colleague's change can
 * contradict the user's. Colleagues can also change the record while a question is open, so it is loaded again afterwards.
 */
export async function mergeLatest<Data extends object>(
  load: () => Promise<Data | null | undefined>,
  before: Data,
  edited: Data,
  rules?: MergeRules,
  findDoubts?: (merged: Data) => Doubts,
): Promise<Data> {
  const last = lastSaves.get(before)
  let known = before
  async function merge(conflicts: EditConflict[]) {
    const now = await loadBeforeAction(load)
    if (!now) throw new ReplyError('数据已不存在')
    if (last) known = lastStateKnownToUser(last.known as Data, last.made as Data, now, rules)
    return mergeChanges(known, edited, now, rules, conflicts)
  }

  const confirmed = new Set<string>()
  let confirmedDoubt = ''
  for (;;) {
    const merged = await mergeAndConfirm(merge, confirmed)
    const doubt = joinDoubts(findDoubts?.(merged))
    if (!doubt || doubt === confirmedDoubt) {
      lastSaves.set(before, { known, made: deepCopy(edited) })
      allowRetryHint()
      return merged
    }
    if (!(await confirmDoubts(doubt))) throw new Failure('save:fail cancel')
    confirmedDoubt = doubt
  }
}
