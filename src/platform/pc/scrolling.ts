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
    ({ target, deltaY }) => findOverflowing(target as Element) ?? findVisibleScroller()?.scrollBy(0, deltaY),
    { passive: true },
  )

/**
 * Lets keys such as PageDown scroll a page that was just opened. For this, the page gets the focus, and the browser then scrolls it.
 * Otherwise, the browser would scroll the element that the user has clicked last, which can be on a covered page.
 */
export const scrollPageWithKeys = (): void =>
  addEventListener('keydown', (event) => {
    if (document.activeElement !== document.body || !/^(Page|Arrow|Home|End| )/.test(event.key)) return
    const scroller = findVisibleScroller()
    if (!scroller) return event.preventDefault()
    scroller.setAttribute('tabindex', '-1')
    scroller.focus({ preventScroll: true })
  })
