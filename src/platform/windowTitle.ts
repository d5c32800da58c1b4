import { watchEffect } from 'vue'
import { useIsPageVisible } from './router/page'

/** Names the browser's window, and its entry in the history, after what the page shows. */
export function useWindowTitle(title: () => string | undefined): void {
  const shown = useIsPageVisible()
  watchEffect((onCleanup) => {
    const name = shown.value && title()
    if (!name) return
    const before = document.title
    document.title = name
    onCleanup(() => (document.title = before))
  })
}
