import { onMounted, onScopeDispose, shallowRef } from 'vue'
import type { ShallowRef } from 'vue'

/** Pixels from the end within which one is still there. */
const NEAR = 40

/**
 * For a list that begins at the bottom (`column-reverse`): its scroller counts from the end, so that whatever comes or grows
 * above stays out of the way. What comes below is made up for here: few phones do.
 */
export function useReversedListScroll(
  scroller: Readonly<ShallowRef<HTMLElement | null>>,
  list: Readonly<ShallowRef<HTMLElement | null>>,
  /** Called after scrolling and after a change of the list's height: there may be more or fewer messages above. */
  onScrollOrResize: () => void,
): { isAtEnd: Readonly<ShallowRef<boolean>>; onScroll: () => void; scrollToEnd: () => void } {
  const isAtEnd = shallowRef(true)
  let anchor: { row: Element; below: number } | undefined

  const distanceToEnd = (row: Element) =>
    list.value!.getBoundingClientRect().bottom - row.getBoundingClientRect().bottom

  /** The lowest one in sight. */
  function lowestVisible({ children }: Element): Element | undefined {
    const edge = scroller.value!.getBoundingClientRect().bottom
    let [first, last] = [0, children.length - 1]
    while (first < last) {
      const middle = Math.ceil((first + last) / 2)
      if (children[middle]!.getBoundingClientRect().top < edge) first = middle
      else last = middle - 1
    }
    return children[first]
  }

  /** The rows stand in stretches. */
  function lowestVisibleRow(): Element | undefined {
    const stretch = lowestVisible(list.value!)
    return stretch && lowestVisible(stretch)
  }

  function onScroll() {
    // Browsers tell of the last movement when the page may have gone.
    if (!scroller.value) return
    isAtEnd.value = scroller.value.scrollTop > -NEAR
    const row = isAtEnd.value ? undefined : lowestVisibleRow()
    anchor = row && { row, below: distanceToEnd(row) }
    onScrollOrResize()
  }

  function restoreAnchor() {
    if (!anchor?.row.isConnected) return
    const below = distanceToEnd(anchor.row)
    if (below !== anchor.below) scroller.value!.scrollTop -= below - anchor.below
    anchor.below = below
  }

  const watcher = new ResizeObserver(() => {
    restoreAnchor()
    onScrollOrResize()
  })
  onMounted(() => watcher.observe(list.value!))
  onScopeDispose(() => watcher.disconnect())

  function scrollToEnd() {
    anchor = undefined
    scroller.value!.scrollTop = 0
  }

  return { isAtEnd, onScroll, scrollToEnd }
}
