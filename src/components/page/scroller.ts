/** The element that scrolls what lies in it: the page, or a popup above it. */
export function scrollerOf(element: Element): HTMLElement {
  const { overflowY, position } = getComputedStyle(element)
  const found = /auto|scroll/.test(overflowY) || position === 'fixed' || !element.parentElement
  return found ? (element as HTMLElement) : scrollerOf(element.parentElement)
}

const topOf = (element: Element) => element.getBoundingClientRect().top

/** Where what one reads begins: a bar may lie over the page. */
const edgeOf = (scroller: Element) =>
  topOf(scroller) + (parseFloat(getComputedStyle(scroller).scrollPaddingTop) || 0)

/** Whether all of its content is on the screen. Empty room below that doesn't count. */
export const isInSight = (element: Element, scroller: Element): boolean =>
  topOf(element) >= edgeOf(scroller) &&
  (element.lastElementChild ?? element).getBoundingClientRect().bottom <=
    scroller.getBoundingClientRect().bottom

/** Puts the start of something at the top of the screen, as far as the page is long enough. */
export function bringToTop(element: Element, scroller: Element): void {
  scroller.scrollTop += topOf(element) - edgeOf(scroller)
}

/** Leads back to where a list begins, if that is out of sight. */
export function showStart(list: Element, scroller: Element): void {
  scroller.scrollTop += Math.min(topOf(list) - edgeOf(scroller), 0)
}

/** The row at the top of the screen, unless the list begins there. */
export function rowBeingRead(list: Element, scroller: Element): Element | undefined {
  const edge = edgeOf(scroller)
  const inView = (element: Element) => element.getBoundingClientRect().bottom > edge
  const page = [...list.querySelectorAll('ul')].find(inView)
  return topOf(list) < edge ? [...(page?.children ?? [])].find(inView) : undefined
}

const rowOf = (list: Element, key: string) => list.querySelector(`[data-key="${CSS.escape(key)}"]`)

/** The key of that row, for whoever draws the list anew: see `showRow`. */
export const keyBeingRead = (scroller: Element): string | undefined =>
  rowBeingRead(scroller.firstElementChild!, scroller)?.getAttribute('data-key') ?? undefined

/** Puts a row at the top of the screen, if the list still has it. */
export function showRow(scroller: Element, key: string): void {
  const row = rowOf(scroller, key)
  if (row) bringToTop(row, scroller)
}

/**
 * Remembers which row of a list is being read. The function that it hands back puts this row where it was, after rows
 * above it have come or gone: no browser sees to that in all cases, and some in none.
 */
export function holdPlace(list: Element, scroller: Element): () => void {
  const row = rowBeingRead(list, scroller)
  if (!row) return () => {}

  const top = topOf(row)
  return () => {
    const again = rowOf(list, row.getAttribute('data-key')!)
    if (again) scroller.scrollTop += topOf(again) - top
  }
}
