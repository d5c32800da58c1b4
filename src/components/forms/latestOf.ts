import { Refused } from '@/api/reply'
import { mergeChanges } from '@/common/merge'
import type { MergeRules } from '@/common/merge'
import { asItStands } from '@/components/asking/asItStands'
import { noteEdit } from '@/components/asking/lostAnswers'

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
  noteEdit()
  return mergeChanges(before, made, now, rules)
}
