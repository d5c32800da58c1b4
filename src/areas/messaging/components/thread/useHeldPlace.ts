import { onMounted, onScopeDispose, shallowRef } from 'vue'
import type { ShallowRef } from 'vue'

/** Pixels from the end within which one is still there. */
const NEAR = 40

/**
 * For a list that begins at the bottom (`column-reverse`): its scroller counts from the end, so that whatever comes or grows
 * above stays out of the way. What comes below is made up for here: few phones do.
 */
export function useHeldPlace(
  scroller: Readonly<ShallowRef<HTMLElement | null>>,
  list: Readonly<ShallowRef<HTMLElement | null>>,
  /** Hears when there is more or less above what is in sight. */
  onChange: () => void,
) {
  const isAtEnd = shallowRef(true)
  let held: { row: Element; below: number } | undefined

  const belowOf = (row: Element) =>
    list.value!.getBoundingClientRect().bottom - row.getBoundingClientRect().bottom

  /** The lowest one in sight. */
  function lowest({ children }: Element): Element | undefined {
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
  function rowInSight(): Element | undefined {
    const stretch = lowest(list.value!)
    return stretch && lowest(stretch)
  }

  function onScroll() {
    // Browsers tell of the last movement when the page may have gone.
    if (!scroller.value) return
    isAtEnd.value = scroller.value.scrollTop > -NEAR
    const row = isAtEnd.value ? undefined : rowInSight()
    held = row && { row, below: belowOf(row) }
    onChange()
  }

  function hold() {
    if (!held?.row.isConnected) return
    const below = belowOf(held.row)
    if (below !== held.below) scroller.value!.scrollTop -= below - held.below
    held.below = below
  }

  const watcher = new ResizeObserver(() => {
    hold()
    onChange()
  })
  onMounted(() => watcher.observe(list.value!))
  onScopeDispose(() => watcher.disconnect())

  function scrollToEnd() {
    held = undefined
    scroller.value!.scrollTop = 0
  }

  return { isAtEnd, onScroll, scrollToEnd }
}
