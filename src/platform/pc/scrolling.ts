/** Returns the nearest element that can be scrolled vertically, beginning with the given one. */
function findOverflowing(element: Element | null): HTMLElement | undefined {
  if (!element) return undefined
  const isOverflowing = element.scrollHeight > element.clientHeight
  const canScroll = isOverflowing && /auto|scroll/.test(getComputedStyle(element).overflowY)
  return canScroll ? (element as HTMLElement) : findOverflowing(element.parentElement)
}

/** Returns the scrolling part of the visible page, or of the sheet that covers the page. */
const findVisibleScroller = () => findOverflowing(document.elementFromPoint(innerWidth / 2, innerHeight / 2))

/**
 * Scrolls the page with the mouse wheel while the mouse is beside the scrolling part, e.g. on the title bar. The app is much narrower
 * than the window, so the mouse is often outside the app.
 */
export const scrollPageWithWheel = (): void =>
  addEventListener(
    'wheel',
    ({ target, deltaY, ctrlKey }) => {
      // With the control key, the wheel changes the browser's zoom.
      if (!ctrlKey && !findOverflowing(target as Element)) findVisibleScroller()?.scrollBy(0, deltaY)
    },
    { passive: true },
  )

/** Keys that scroll a page, with the distance as a part of the page's visible height. */
const scrollKeys: Record<string, number> = {
  ...{ PageUp: -0.9, PageDown: 0.9, ' ': 0.9, ArrowUp: -0.06, ArrowDown: 0.06 },
  ...{ Home: -1000, End: 1000 },
}

/**
 * Scrolls the visible page with the keyboard while nothing has the focus, e.g. after the page has opened. Otherwise, the browser would
 * scroll the element that the user has clicked last, which can be on a covered page.
 */
export const scrollPageWithKeys = (): void =>
  addEventListener('keydown', (event) => {
    const distance = scrollKeys[event.key]
    // With a modifier, these keys do something else, e.g. extend the selected text.
    const hasModifier = event.shiftKey || event.ctrlKey || event.altKey || event.metaKey
    if (!distance || hasModifier || document.activeElement !== document.body) return
    event.preventDefault()
    const scroller = findVisibleScroller()
    scroller?.scrollBy(0, distance * scroller.clientHeight)
  })
