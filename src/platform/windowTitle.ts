import { watchEffect } from 'vue'
import { useIsPageVisible } from './router/page'

/** Sets the title of the browser window while the page is visible. The title also appears in the browser's history. */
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
