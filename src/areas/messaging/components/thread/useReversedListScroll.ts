import { onMounted, onScopeDispose, shallowRef } from 'vue'
import type { ShallowRef } from 'vue'

/** Distance from the end, in pixels, that still counts as "at the end". */
const NEAR = 40

/**
 * Keeps the scroll position of a list that starts at the bottom (`column-reverse`). Most browsers keep the position only when
 * messages are added at the top. When messages are added at the bottom, this function corrects the position.
 */
export function useReversedListScroll(
  scroller: Readonly<ShallowRef<HTMLElement | null>>,
  list: Readonly<ShallowRef<HTMLElement | null>>,
  /** Called after scrolling and after a change of the list's height, e.g. to load older messages. */
  onScrollOrResize: () => void,
): { isAtEnd: Readonly<ShallowRef<boolean>>; onScroll: () => void; scrollToEnd: () => void } {
  const isAtEnd = shallowRef(true)
  let anchor: { row: Element; below: number } | undefined

  const distanceToEnd = (row: Element) =>
    list.value!.getBoundingClientRect().bottom - row.getBoundingClientRect().bottom

  /** Returns the lowest visible child of an element. */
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

  /** Returns the lowest visible message. The messages are grouped by day, so the group is searched first. */
  function lowestVisibleRow(): Element | undefined {
    const stretch = lowestVisible(list.value!)
    return stretch && lowestVisible(stretch)
  }

  function onScroll() {
    // The browser may fire a last scroll event after the page has closed, when the list no longer exists.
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
