import { reactive } from 'vue'
import { deepCopy } from '@/common/json'
import type { MergeRules } from '@/common/merge'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { mergeLatest } from './mergeLatest'
import type { FindDoubts } from './mergeLatest'

interface Draft<Data> extends Loaded<Data> {
  /** The record before the user's changes, i.e. as it was loaded or last saved. */
  before?: Data
  /**
   * Returns the record to save: its latest version with the user's changes, so that newer changes by colleagues aren't lost.
   *
   * Asks the user if a colleague has changed the same or related fields, or if `findDoubts` finds suspicious values that `before`
   * doesn't have. `describeEffects` describes effects of saving, which are asked about each time. Throws an error if the user doesn't
   * agree.
   */
  latest(findDoubts?: FindDoubts<Data>, describeEffects?: FindDoubts<Data>): Promise<Data>
  /** Call this after saving if the form stays open. Otherwise, the saved values would count as unsaved changes. */
  markAsSaved(): void
}

/**
 * Loads a record that the user can edit in a form:
 *
 *     const shop = useDraft(async () => unwrap(getShop(id)))
 *     …
 *     await unwrap(saveShop(await shop.latest()))
 *
 * The form changes `shop.data`.
 */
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

  const latest: Draft<Data>['latest'] = (findDoubts, describeEffects) =>
    mergeLatest(load, draft.before!, record.data!, mergeRulesOnSave, findDoubts, describeEffects)
  const markAsSaved = () => void (draft.before = deepCopy(record.data))

  const draft: Draft<Data> = Object.assign(record, { latest, markAsSaved })
  return draft
}
