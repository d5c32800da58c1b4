import { computed } from 'vue'
import type { Ref } from 'vue'
import { useRecord } from '@/components/requests/useRecord'

/**
 * Returns the name of the person or record that a form is about, for the line below the title. `knownText` is the name from the
 * previous page. After a reload of the page, this name is missing, so `loadText` loads it.
 */
export function useFormSubtitle(
  knownText: string | null | undefined,
  loadText: () => Promise<string | null | undefined>,
): Readonly<Ref<string | undefined>> {
  const found = useRecord(() => (knownText ? undefined : loadText().then((data) => ({ data }))), {
    isDraft: true,
  })
  return computed(() => knownText || found.data || undefined)
}
