import { computed } from 'vue'
import { useRecord } from '@/components/requests/useRecord'

/**
 * Whom or what a form is about, for the line below its title: the page below hands over who it is, and after a reload the back
 * end is asked. Where it can't tell, there is no line.
 */
export function useAbout(handed: string | null | undefined, read: () => Promise<string | null | undefined>) {
  const found = useRecord(() => (handed ? undefined : read().then((data) => ({ data }))), { isDraft: true })
  return computed(() => handed || found.data)
}
