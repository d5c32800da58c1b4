import { watchEffect } from 'vue'
import { useShown } from './router/page'

/** Names the browser's window, and its entry in the history, after what the page shows. */
export function useWindowTitle(title: () => string | undefined): void {
  const shown = useShown()
  watchEffect((onCleanup) => {
    const name = shown.value && title()
    if (!name) return
    const before = document.title
    document.title = name
    onCleanup(() => (document.title = before))
  })
}
