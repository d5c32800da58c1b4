/** Returns the element that scrolls the given element: the page, or a popup above the page. */
export function findScroller(element: Element): HTMLElement {
  const { overflowY, position } = getComputedStyle(element)
  const found = /auto|scroll/.test(overflowY) || position === 'fixed' || !element.parentElement
  return found ? (element as HTMLElement) : findScroller(element.parentElement)
}

const readTop = (element: Element) => element.getBoundingClientRect().top

/**
 * Returns the top of the visible area in pixels. This isn't always the top of the scrolling element, because a bar can cover its
 * upper part.
 */
const readVisibleTop = (scroller: Element) =>
  readTop(scroller) + (parseFloat(getComputedStyle(scroller).scrollPaddingTop) || 0)

/** Whether the whole content of an element is on the screen. Ignores empty space below the content. */
export const isFullyVisible = (element: Element, scroller: Element): boolean =>
  readTop(element) >= readVisibleTop(scroller) &&
  (element.lastElementChild ?? element).getBoundingClientRect().bottom <=
    scroller.getBoundingClientRect().bottom

/** Scrolls until an element is at the top of the screen, or the page has reached its end. */
export function scrollElementToTop(element: Element, scroller: Element): void {
  scroller.scrollTop += readTop(element) - readVisibleTop(scroller)
}

/** Scrolls up to the start of a list, unless the start is already visible. */
export function scrollToListStart(list: Element, scroller: Element): void {
  scroller.scrollTop += Math.min(readTop(list) - readVisibleTop(scroller), 0)
}

/** Returns the list row at the top of the screen. Returns undefined if the user hasn't scrolled the list. */
export function findTopRowOfScrolledList(list: Element, scroller: Element): Element | undefined {
  const edge = readVisibleTop(scroller)
  const inView = (element: Element) => element.getBoundingClientRect().bottom > edge
  const page = [...list.querySelectorAll('ul')].find(inView)
  return readTop(list) < edge ? [...(page?.children ?? [])].find(inView) : undefined
}

const findRow = (list: Element, key: string) => list.querySelector(`[data-key="${CSS.escape(key)}"]`)

/**
 * Returns the key of the list row at the top of the screen. After the list has loaded again, pass the key to `scrollRowToTop` to
 * restore the scroll position.
 */
export const findTopRowKeyOfScrolledList = (scroller: Element): string | undefined =>
  findTopRowOfScrolledList(scroller.firstElementChild!, scroller)?.getAttribute('data-key') ?? undefined

/** Scrolls a row to the top of the screen, if the list still contains the row. */
export function scrollRowToTop(scroller: Element, key: string): void {
  const row = findRow(scroller, key)
  if (row) scrollElementToTop(row, scroller)
}

/**
 * Returns a function that restores the scroll position after rows were added or removed above the visible rows. Browsers don't
 * always do this themselves.
 */
export function keepScrollPosition(list: Element, scroller: Element): () => void {
  const row = findTopRowOfScrolledList(list, scroller)
  if (!row) return () => {}

  const top = readTop(row)
  return () => {
    const again = findRow(list, row.getAttribute('data-key')!)
    if (again) scroller.scrollTop += readTop(again) - top
  }
}
