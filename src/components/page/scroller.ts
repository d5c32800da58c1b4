/** The element that scrolls what lies in it: the page, or a popup above it. */
export function findScroller(element: Element): HTMLElement {
  const { overflowY, position } = getComputedStyle(element)
  const found = /auto|scroll/.test(overflowY) || position === 'fixed' || !element.parentElement
  return found ? (element as HTMLElement) : findScroller(element.parentElement)
}

const readTop = (element: Element) => element.getBoundingClientRect().top

/** Where what one reads begins: a bar may lie over the page. */
const readVisibleTop = (scroller: Element) =>
  readTop(scroller) + (parseFloat(getComputedStyle(scroller).scrollPaddingTop) || 0)

/** Whether all of its content is on the screen. Empty room below that doesn't count. */
export const isFullyVisible = (element: Element, scroller: Element): boolean =>
  readTop(element) >= readVisibleTop(scroller) &&
  (element.lastElementChild ?? element).getBoundingClientRect().bottom <=
    scroller.getBoundingClientRect().bottom

/** Puts the start of something at the top of the screen, as far as the page is long enough. */
export function scrollElementToTop(element: Element, scroller: Element): void {
  scroller.scrollTop += readTop(element) - readVisibleTop(scroller)
}

/** Leads back to where a list begins, if that is out of sight. */
export function scrollToListStart(list: Element, scroller: Element): void {
  scroller.scrollTop += Math.min(readTop(list) - readVisibleTop(scroller), 0)
}

/** The row at the top of the screen, unless the list begins there. */
export function findTopRowOfScrolledList(list: Element, scroller: Element): Element | undefined {
  const edge = readVisibleTop(scroller)
  const inView = (element: Element) => element.getBoundingClientRect().bottom > edge
  const page = [...list.querySelectorAll('ul')].find(inView)
  return readTop(list) < edge ? [...(page?.children ?? [])].find(inView) : undefined
}

const findRow = (list: Element, key: string) => list.querySelector(`[data-key="${CSS.escape(key)}"]`)

/** The key of that row, for whoever draws the list anew: see `scrollRowToTop`. */
export const findTopRowKeyOfScrolledList = (scroller: Element): string | undefined =>
  findTopRowOfScrolledList(scroller.firstElementChild!, scroller)?.getAttribute('data-key') ?? undefined

/** Puts a row at the top of the screen, if the list still has it. */
export function scrollRowToTop(scroller: Element, key: string): void {
  const row = findRow(scroller, key)
  if (row) scrollElementToTop(row, scroller)
}

/**
 * Remembers which row of a list is being read. The function that it hands back puts this row where it was, after rows
 * above it have come or gone: no browser sees to that in all cases, and some in none.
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
