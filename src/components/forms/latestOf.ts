import { forPage } from '@/api/ask'
import { Refused } from '@/api/reply'
import { mergeChanges } from '@/common/merge'
import type { MergeRules } from '@/common/merge'
import { loading } from '@/platform/dialogs'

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
  // Whoever could leave now would lose the page below once it is saved.
  const done = loading()
  try {
    const now = await forPage(ask)
    if (!now) throw new Refused('数据已不存在')
    return mergeChanges(before, made, now, rules)
  } finally {
    done()
  }
}
