/**
 * Lets the mouse select texts in rows and cards that a click opens, e.g. an address. After a selection, the browser sends a click, which is
 * ignored here.
 */
export function ignoreClickAfterSelection(): void {
  /** Whether the user has selected a text since he last pressed a mouse button. */
  let isSelecting = false
  addEventListener('mousedown', () => (isSelecting = false), true)
  document.addEventListener('selectionchange', () => {
    const selection = getSelection()
    // Users often move the mouse a little when they click, which can select a single character.
    isSelecting = !selection?.isCollapsed && String(selection).length > 1
  })
  function ignore(event: MouseEvent) {
    // Clicks by the keyboard have no `detail`.
    if (!isSelecting || !event.detail) return
    event.preventDefault()
    event.stopPropagation()
  }
  addEventListener('click', ignore, true)
}
