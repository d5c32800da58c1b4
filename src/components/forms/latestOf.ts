import { Refused } from '@/api/reply'
import { copyOf } from '@/common/json'
import { asKnown, mergeChanges } from '@/common/merge'
import type { Clash, MergeRules } from '@/common/merge'
import { asItStands } from '@/components/asking/asItStands'
import { noteEdit } from '@/components/asking/lostAnswers'
import { confirm } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'

/** Answers of a file have their names beside them, what is typed into a form that of its row, and prices stand in tables. */
function nameOf({ field, record }: Clash): string {
  if (field === 'value' && record.name) return String(record.name)
  const row = [...document.querySelectorAll(`[name="${CSS.escape(field)}"][aria-label]`)].at(-1)
  return row?.ariaLabel ?? (/price$/i.test(field) ? '价格' : '')
}

/** What stands there by now, as far as words can say it: codes, pictures and markup tell a user nothing. */
function sayNow(clash: Clash): string {
  const name = nameOf(clash)
  const text = [clash.now]
    .flat()
    .join('、')
    .replaceAll(/["[\]]/g, '')
  const isSaid = !/[<{]|:\/\//.test(text) && (name || /\W/.test(text))
  if (!name) return isSaid ? `现在是“${text}”` : ''
  return `“${name}”${isSaid ? (text ? `现在是“${text}”` : '现在没有填写') : '已有变化'}`
}

/** What is sold or claimed changes by itself, and nobody needs to decide about that. */
const isMoving = ({ field }: Clash) => /stock$/i.test(field)

/** Neither of two who have changed the same loses his answer unseen: the later one reads what stands there, and decides. */
async function decide(clashes: readonly Clash[]) {
  const others = clashes.filter((clash) => !isMoving(clash))
  if (!others.length) return
  const found = ['您填写期间，有人改过同样的内容', ...others.map(sayNow).filter(Boolean)].join('，')
  if (!(await confirm(`${found}。确定要用您填写的替换吗？`, '替换'))) throw new Failure('save:fail cancel')
}

/** What was sent of a record, by how its form began: only its answer may have got lost, and nobody else has changed it then. */
const tries = new WeakMap<object, { known: object; made: object }>()

/**
 * A record as it stands by now, with what the user has made of the one that he was shown. Sent as it was read, it would undo
 * what a colleague has changed meanwhile. For switches and sheets on a list; pages with a form have `latest` of `useDraft`.
 */
export async function latestOf<Data extends object>(
  ask: () => Promise<Data | null | undefined>,
  before: Data,
  made: Data,
  rules?: MergeRules,
): Promise<Data> {
  const now = await asItStands(ask)
  if (!now) throw new Refused('数据已不存在')
  const clashes: Clash[] = []
  const last = tries.get(before)
  const known = last ? asKnown(last.known as Data, last.made as Data, now, rules) : before
  const latest = mergeChanges(known, made, now, rules, clashes)
  await decide(clashes)
  tries.set(before, { known, made: copyOf(made) })
  noteEdit()
  return latest
}
