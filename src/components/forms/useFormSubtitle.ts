import { computed } from 'vue'
import type { Ref } from 'vue'
import { useRecord } from '@/components/requests/useRecord'

/**
 * Whom or what a form is about, for the line below its title: the page below hands over who it is, and after a reload the back
 * end is asked. Where it can't tell, there is no line.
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
