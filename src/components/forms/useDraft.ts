import { reactive } from 'vue'
import { deepCopy } from '@/common/json'
import type { MergeRules } from '@/common/merge'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import type { Doubts } from './confirmDoubts'
import { mergeLatest } from './mergeLatest'

interface Draft<Data> extends Loaded<Data> {
  /** The record before the user's changes, i.e. as it was loaded or last saved. */
  before?: Data
  /**
   * Loads the latest version of the record and applies the user's changes to it, so that newer changes by colleagues aren't lost.
   * The user has to confirm the suspicious values that `findDoubts` finds in the result, unless the record already had them before
   * his changes.
   */
  latest(findDoubts?: (record: Data) => Doubts): Promise<Data>
  /** Call this after saving if the form stays open. Otherwise, the saved values would count as unsaved changes. */
  markAsSaved(): void
}

/** Loads a record that the user can edit in a form. */
export function useDraft<Data extends object>(
  load: () => Promise<Data | null>,
  mergeRulesOnSave?: MergeRules,
): Readonly<Draft<Data>> {
  const record = useRecord<Data>(
    async () => {
      const draft = await load()
      return { data: draft && (reactive(draft) as Data) }
    },
    {
      isDraft: true,
      onData: (data) => void (draft.before = data && deepCopy(data)),
    },
  )

  const latest: Draft<Data>['latest'] = (findDoubts) =>
    mergeLatest(load, draft.before!, record.data!, mergeRulesOnSave, findDoubts)
  const markAsSaved = () => void (draft.before = deepCopy(record.data))

  const draft: Draft<Data> = Object.assign(record, { latest, markAsSaved })
  return draft
}
