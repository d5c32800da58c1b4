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
 * than the window.
 */
export const scrollPageWithWheel = (): void =>
  addEventListener(
    'wheel',
    ({ target, deltaY }) => findOverflowing(target as Element) ?? findVisibleScroller()?.scrollBy(0, deltaY),
    { passive: true },
  )

/** Lets keys such as PageDown scroll a page that was just opened. Browsers scroll the element that the user has clicked last. */
export const scrollPageWithKeys = (): void =>
  addEventListener('keydown', ({ key }) => {
    if (document.activeElement !== document.body || !/^(Page|Arrow|Home|End| )/.test(key)) return
    const scroller = findVisibleScroller()
    scroller?.setAttribute('tabindex', '-1')
    scroller?.focus({ preventScroll: true })
  })
