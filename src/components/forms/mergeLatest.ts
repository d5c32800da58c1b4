import { ReplyError } from '@/api/reply'
import { deepCopy } from '@/common/json'
import { lastStateKnownToUser, mergeChanges } from '@/common/merge'
import type { EditConflict, MergeRules } from '@/common/merge'
import { withoutColon } from '@/common/texts'
import { loadBeforeAction } from '@/components/requests/loadBeforeAction'
import { allowRetryHint } from '@/components/requests/lostAnswers'
import { confirm } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'

/** Answers of a file have their names beside them, what is typed into a form that of its row, and prices stand in tables. */
function fieldLabel({ field, record }: EditConflict): string {
  if (field === 'value' && record.name) return String(record.name)
  const row = [...document.querySelectorAll(`[name="${CSS.escape(field)}"][aria-label]`)].at(-1)
  return withoutColon(row?.ariaLabel ?? (/price$/i.test(field) ? '价格' : ''))
}

/** What stands there by now, as far as words can say it: codes, records, pictures and markup tell a user nothing. */
function currentValueText(clash: EditConflict): string {
  const name = fieldLabel(clash)
  const written = [clash.now].flat().join('、')
  const isWords = !/[<{]|:\/\/|\[object /.test(written)
  const text = written.replaceAll(/["[\]]/g, '')
  if (!name) return isWords && /\W/.test(text) ? `现在是“${text}”` : ''
  if (!isWords) return `“${name}”已有变化`
  return text ? `“${name}”现在是“${text}”` : `“${name}”现在没有填写`
}

/** What is sold or claimed changes by itself, and nobody needs to decide about that. */
const isStockField = ({ field }: EditConflict) => /stock$/i.test(field)

/** Neither of two who have changed the same loses his answer unseen: the later one reads what stands there, and decides. */
export async function confirmOverwriteOrThrow(conflicts: readonly EditConflict[]): Promise<void> {
  const others = conflicts.filter((clash) => !isStockField(clash))
  if (!others.length) return
  // A price that holds for several sizes is told once.
  const changes = new Set(others.map(currentValueText).filter(Boolean))
  const found = ['您填写期间，有人改过同样的内容', ...changes].join('，')
  if (!(await confirm(`${found}。确定要用您填写的替换吗？`, '替换'))) throw new Failure('save:fail cancel')
}

/** What was sent of a record, by how its form began: only its answer may have got lost, and nobody else has changed it then. */
const lastSaves = new WeakMap<object, { known: object; made: object }>()

/**
 * A record as it stands by now, with what the user has made of the one that he was shown. Sent as it was read, it would undo
 * what a colleague has changed meanwhile. For switches and sheets on a list; pages with a form have `latest` of `useDraft`.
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
