import { ReplyError } from '@/api/reply'
import { deepCopy } from '@/common/json'
import { lastStateKnownToUser, mergeChanges } from '@/common/merge'
import type { EditConflict, MergeRules } from '@/common/merge'
import { withoutColon } from '@/common/texts'
import { loadBeforeAction } from '@/components/requests/loadBeforeAction'
import { allowRetryHint } from '@/components/requests/lostAnswers'
import { confirm } from '@/platform/dialogs'
import { Cancellation } from '@/platform/failure'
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
function currentValueText({ field, record, latest }: EditConflict): string {
  const name = CSS.escape(field)
  const rowName = /^(value|count)$/.test(field) && record.name
  const input = rowName || lastText(`[name="${name}"][aria-label]`, ({ ariaLabel }) => ariaLabel)
  const row = lastText(`[data-name="${name}"] > .lab`, ({ textContent }) => textContent)
  const number = numberLabels.find(([fields]) => fields.test(field))?.[1]
  const label = withoutColon(String(input || row || number || ''))

  const written = [latest].flat().join('、')
  const isWords = !/[<{]|\/\/|^\/|\[object /.test(written)
  const text = written.replaceAll(/["[\]]/g, '')
  const isReadable = isWords && (input || number || /\W/.test(text))
  if (!isReadable) return label && `“${label}”已有变化`
  if (!label) return `现在是“${text}”`
  return text ? `“${label}”现在是“${text}”` : `“${label}”现在没有填写`
}

/** Describes the changes by a colleague that are kept or replaced. Returns an empty text if there are none. */
function describeChanges(introduction: string, conflicts: readonly EditConflict[], isKept: boolean): string {
  // The stock of goods changes with every sale, so overwriting it needs no confirmation.
  const others = conflicts.filter((one) => one.isKept === isKept && !/stock$/i.test(one.field))
  // If several sizes of the goods have the same new price, the message mentions this price only once.
  const changes = new Set(others.map(currentValueText).filter(Boolean))
  return others.length ? [introduction, ...changes].join('，') : ''
}

interface Save {
  /** The record without the user's unsaved changes. */
  before: object
  /** The record with all his changes. */
  sent: object
  /** Suspicious values that the user has confirmed. */
  doubts: Doubts[]
}

/**
 * The user's last saved changes to each record. If the response to a save was lost, a retry must not mistake them for a
 * colleague's changes. The key is the record object that the form has loaded.
 */
const lastSaves = new WeakMap<object, Save>()

/** Returns texts about a record that the user has to confirm. */
export type FindDoubts<Data> = (record: Data) => Doubts

/**
 * Loads the latest version of a record and returns it with the user's changes, so that newer changes by colleagues aren't lost. The
 * caller then saves it. Use this for changes without a form page, e.g. with a switch in a list. Form pages use `latest` of `useDraft`
 * instead.
 *
 * `before` is the record without the user's changes, `edited` a copy with them. If the user tries again, pass the same object as
 * `before`, so that his own changes aren't mistaken for a colleague's.
 *
 * Asks the user if a colleague has changed the same or related fields, or if `findDoubts` finds suspicious values that `before`
 * doesn't have. `describeEffects` describes effects of saving, which are asked about each time. Throws an error if the user doesn't
 * agree.
 */
export async function mergeLatest<Data extends object>(
  load: () => Promise<Data | null | undefined>,
  before: Data,
  edited: Data,
  rules?: MergeRules,
  findDoubts: FindDoubts<Data> = () => undefined,
  describeEffects: FindDoubts<Data> = () => undefined,
): Promise<Data> {
  const last = lastSaves.get(before)
  const introduction = last
    ? '相关内容已有变化，可能是您上次提交的，也可能是别人改的'
    : '您填写期间，有人改过相关内容'
  const oldDoubts = last?.doubts ?? [findDoubts(before)].flat()
  const confirmed = new Set<string>()

  // Colleagues can change the record while a question is open, so it is loaded again after each question.
  for (;;) {
    const latest = await loadBeforeAction(load)
    if (!latest) throw new ReplyError('数据已不存在')
    const known = last ? lastStateKnownToUser(last.before as Data, last.sent as Data, latest, rules) : before
    const conflicts: EditConflict[] = []
    const merged = mergeChanges(known, edited, latest, rules, conflicts)

    const replaced = describeChanges(introduction, conflicts, false)
    const kept = describeChanges(introduction, conflicts, true)
    const found = [findDoubts(merged)].flat()
    const newDoubts = found.filter((doubt) => !oldDoubts.includes(doubt))
    const doubts = joinDoubts([kept, newDoubts, describeEffects(merged)].flat())
    const question = [replaced, doubts].find((text) => text && !confirmed.has(text))
    if (!question) {
      lastSaves.set(before, { before: known, sent: deepCopy(edited), doubts: found })
      allowRetryHint()
      return merged
    }
    const isSure =
      question === replaced
        ? await confirm(`${question}。确定要用您填写的替换吗？`, '替换')
        : await confirmDoubts(question)
    if (!isSure) throw new Cancellation()
    confirmed.add(question)
  }
}
