import { watch } from 'vue'
import { confirm, cover } from '@/platform/dialogs'
import { back, useShown } from '@/platform/router'

/**
 * For pages on which the customer holds the phone: a slip must not lead him on to the worker's. `question` is what he is asked
 * before; nothing while there is nothing to lose. It is there for the phone's back button, and returned for the page's own.
 */
export function useLeaving(question: () => string | false | undefined) {
  async function leave() {
    const asked = question()
    if (!asked || (await confirm(asked, '离开'))) back()
  }
  const shown = useShown()
  watch(shown, (now, _, onCleanup) => now && onCleanup(cover(() => void leave())), { immediate: true })
  return leave
}
