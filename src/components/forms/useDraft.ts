import { reactive } from 'vue'
import { Refused } from '@/api/reply'
import { copyOf } from '@/common/json'
import { mergeChanges } from '@/common/merge'
import type { MergeRules } from '@/common/merge'
import { asItStands } from '@/components/asking/asItStands'
import { useRecord } from '@/components/asking/useRecord'
import type { Loaded } from '@/components/asking/useRecord'

interface Draft<Data> extends Loaded<Data> {
  /** The record as the form began with it. */
  before?: Data
  /**
   * The record as it stands by now, with what the user has changed. For those that change by themselves: what was read
   * minutes ago would bring back goods that have been sold meanwhile.
   */
  latest(): Promise<Data>
  /** The record is stored as it stands, and its form stays open. */
  settle(): void
}

/** What a form changes: like `useRecord`, but what is typed into the record shows everywhere. */
export function useDraft<Data extends object>(
  ask: () => Promise<Data | null>,
  rules?: MergeRules,
): Readonly<Draft<Data>> {
  const record = useRecord<Data>(
    async () => {
      const draft = await ask()
      return { data: draft && (reactive(draft) as Data) }
    },
    { isDraft: true, keep: (data) => (draft.before = data && copyOf(data)) },
  )

  async function latest(): Promise<Data> {
    const now = await asItStands(ask)
    if (!now) throw new Refused('数据已不存在')
    return mergeChanges(draft.before!, record.data!, now, rules)
  }

  const settle = () => void (draft.before = copyOf(record.data))

  const draft: Draft<Data> = Object.assign(record, { latest, settle })
  return draft
}
