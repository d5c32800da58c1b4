import { reactive } from 'vue'
import { deepCopy } from '@/common/json'
import type { MergeRules } from '@/common/merge'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { mergeLatest } from './mergeLatest'

interface Draft<Data> extends Loaded<Data> {
  /** The record as the form began with it. */
  before?: Data
  /** The record as it stands by now, with what the user has changed: see `mergeLatest`. */
  latest(): Promise<Data>
  /** The record is stored as it stands, and its form stays open. */
  markAsSaved(): void
}

/** What a form changes: like `useRecord`, but what is typed into the record shows everywhere. */
export function useDraft<Data extends object>(
  load: () => Promise<Data | null>,
  mergeRulesOnSave?: MergeRules,
): Readonly<Draft<Data>> {
  const record = useRecord<Data>(
    async () => {
      const draft = await load()
      return { data: draft && (reactive(draft) as Data) }
    },
    { isDraft: true, onData: (data) => (draft.before = data && deepCopy(data)) },
  )

  const latest = () => mergeLatest(load, draft.before!, record.data!, mergeRulesOnSave)
  const markAsSaved = () => void (draft.before = deepCopy(record.data))

  const draft: Draft<Data> = Object.assign(record, { latest, markAsSaved })
  return draft
}
