import { watch } from 'vue'
import { confirm, cover } from '@/platform/dialogs'
import { back, useShown } from '@/platform/router'

/** For a page that holds what is not kept yet: the phone's way back asks first. `question` is empty while nothing can be lost. */
export function useLeaving(question: () => string | false | undefined): void {
  async function leave() {
    const asked = question()
    if (!asked || (await confirm(asked, '离开'))) back()
  }
  const shown = useShown()
  watch(shown, (now, _, onCleanup) => now && onCleanup(cover(() => void leave())), { immediate: true })
}
