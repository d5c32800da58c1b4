import { watch } from 'vue'
import { confirm, cover } from '@/platform/dialogs'
import { back, useShown } from '@/platform/router'

/** What the phone's way back does on a page that must not simply close. */
export function useWayBack(leave: () => void): void {
  const shown = useShown()
  watch(shown, (now, _, onCleanup) => now && onCleanup(cover(leave)), { immediate: true })
}

/** For a page that holds what is not kept yet: the phone's way back asks first. `question` is empty while nothing can be lost. */
export const useLeaving = (question: () => string | false | undefined) =>
  useWayBack(async () => {
    const asked = question()
    if (!asked || (await confirm(asked, '离开'))) back()
  })
