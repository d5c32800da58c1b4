import type { Page } from './page'

type PageMark = Pick<Page, 'key' | 'isFromLink'>

/**
 * Data that is stored with each entry of the browser history. `key` identifies the page, and `at` is the number of entries since
 * the first page. Only the app can store it, so entries without this data were created by a link.
 */
export interface HistoryMark extends PageMark {
  at: number
}

const readMark = (state: unknown): HistoryMark | null =>
  typeof (state as HistoryMark | null)?.at === 'number' ? (state as HistoryMark) : null

/** Returns the data of the current history entry. */
export const currentHistoryMark = (): HistoryMark | null => readMark(history.state)

/** Goes back in the browser history. Skips the entries that embedded web pages have added, if the browser supports this. */
function stepBack(count: number): void {
  const { navigation } = window as Partial<Window>
  const here = navigation?.currentEntry?.index ?? 0
  const entry = navigation?.entries()[here - count]
  if (navigation && entry) navigation.traverseTo(entry.key).committed?.catch(() => undefined)
  else history.go(-count)
}

/**
 * Updates the browser history when the app opens or closes pages. The browser goes back asynchronously, so each change waits for
 * the previous one.
 * `onNavigate` is called when the user goes back or forward in the browser. `hasMoved` is true if the browser has already
 * animated the change, e.g. during a swipe.
 */
export function syncBrowserHistory(
  onNavigate: (mark: HistoryMark | null, before: number, hasMoved: boolean) => void,
  getShownPage: () => { page: PageMark; address: string },
) {
  let at = currentHistoryMark()?.at ?? 0
  let steps = Promise.resolve()
  let arrived: (() => void) | undefined

  window.addEventListener('popstate', ({ state, hasUAVisualTransition }) => {
    const before = at
    const mark = readMark(state)
    const { page, address } = getShownPage()
    // Opening a bookmark of the current page doesn't change the page, but deletes the data of the history entry. So the data is
    // stored again.
    if (!mark && location.hash === address) return history.replaceState(markOf(page), '')
    at = mark?.at ?? before + 1
    if (arrived) arrived()
    else onNavigate(mark, before, hasUAVisualTransition)
  })

  const goBack = (count: number) =>
    new Promise<void>((done) => {
      // The browser sends no event if it has lost the history entry, so the app waits for the event only for a second.
      const late = setTimeout(() => arrived?.(), 1000)
      arrived = () => {
        clearTimeout(late)
        arrived = undefined
        done()
      }
      stepBack(count)
    })

  const markOf = ({ key, isFromLink }: PageMark): HistoryMark => ({ key, at, isFromLink })

  const enqueue = (step: () => void | Promise<void>) => void (steps = steps.then(step))

  return {
    push: (page: PageMark, address: string) =>
      enqueue(() => {
        at += 1
        history.pushState(markOf(page), '', address)
      }),
    replace: (page: PageMark, address: string) =>
      enqueue(() => history.replaceState(markOf(page), '', address)),
    back: (count: number) => enqueue(() => goBack(Math.min(count, at))),
    /** Goes back to the first history entry. The next call of `replace` then overwrites this entry. */
    rewind: () => enqueue(() => (at > 0 ? goBack(at) : undefined)),
    enqueue,
  }
}
