import { ReplyError } from '@/api/reply'
import { deepCopy } from '@/common/json'
import { lastStateKnownToUser, mergeChanges } from '@/common/merge'
import type { EditConflict, MergeRules } from '@/common/merge'
import { withoutColon } from '@/common/texts'
import { loadBeforeAction } from '@/components/requests/loadBeforeAction'
import { allowRetryHint } from '@/components/requests/lostAnswers'
import { confirm } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'

/** Returns the label of a field, for a message to the user. Returns an empty text if the field has no label. */
function fieldLabel({ field, record }: EditConflict): string {
  if (field === 'value' && record.name) return String(record.name)
  const row = [...document.querySelectorAll(`[name="${CSS.escape(field)}"][aria-label]`)].at(-1)
  return withoutColon(row?.ariaLabel ?? (/price$/i.test(field) ? '价格' : ''))
}

/**
 * Describes the new value of a field that a colleague has changed. Leaves out codes, objects, pictures and HTML, because users
 * can't read them.
 */
function currentValueText(clash: EditConflict): string {
  const name = fieldLabel(clash)
  const written = [clash.now].flat().join('、')
  const isWords = !/[<{]|:\/\/|\[object /.test(written)
  const text = written.replaceAll(/["[\]]/g, '')
  if (!name) return isWords && /\W/.test(text) ? `现在是“${text}”` : ''
  if (!isWords) return `“${name}”已有变化`
  return text ? `“${name}”现在是“${text}”` : `“${name}”现在没有填写`
}

/** Whether the field is the stock of the goods. The stock changes with every sale, so overwriting it needs no confirmation. */
const isStockField = ({ field }: EditConflict) => /stock$/i.test(field)

/** Asks the user before overwriting a colleague's changes to the same fields. Throws if the user doesn't agree. */
export async function confirmOverwriteOrThrow(conflicts: readonly EditConflict[]): Promise<void> {
  const others = conflicts.filter((clash) => !isStockField(clash))
  if (!others.length) return
  // If several sizes of the goods have the same new price, the message mentions this price only once.
  const changes = new Set(others.map(currentValueText).filter(Boolean))
  const found = ['您填写期间，有人改过同样的内容', ...changes].join('，')
  if (!(await confirm(`${found}。确定要用您填写的替换吗？`, '替换'))) throw new Failure('save:fail cancel')
}

/**
 * The user's last saved changes to each record. If the response to a save was lost, a retry must not mistake them for a
 * colleague's changes. The key is the record object that the form has loaded.
 */
const lastSaves = new WeakMap<object, { known: object; made: object }>()

/**
 * Loads the latest version of a record and applies the user's changes to it, so that newer changes by colleagues aren't lost. Use
 * this for changes without a form page, e.g. with a switch in a list. Form pages use `latest` of `useDraft` instead.
 */
export async function mergeLatest<Data extends object>(
  load: () => Promise<Data | null | undefined>,
  before: Data,
  edited: Data,
  rules?: MergeRules,
): Promise<Data> {
  const now = await loadBeforeAction(load)
  if (!now) throw new ReplyError('数据已不存在')
  const clashes: EditConflict[] = []
  const last = lastSaves.get(before)
  const known = last ? lastStateKnownToUser(last.known as Data, last.made as Data, now, rules) : before
  const latest = mergeChanges(known, edited, now, rules, clashes)
  await confirmOverwriteOrThrow(clashes)
  lastSaves.set(before, { known, made: deepCopy(edited) })
  allowRetryHint()
  return latest
}
