import { reactive } from 'vue'
import { useRecord } from './useRecord'

/** What a form changes: like `useRecord`, but what is typed into the record shows everywhere. */
export const useDraft = <Draft extends object>(ask: () => Promise<Draft | null>) =>
  useRecord<Draft>(
    async () => {
      const draft = await ask()
      return { data: draft && (reactive(draft) as Draft) }
    },
    { isDraft: true },
  )
