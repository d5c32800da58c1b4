/** What the browser keeps with each entry of its history: the page there, and how far it lies from the first one. */
export interface HistoryMark {
  key: number
  at: number
}

const readMark = (state: unknown): HistoryMark | null =>
  typeof (state as HistoryMark | null)?.at === 'number' ? (state as HistoryMark) : null

/** A web page shown in a frame adds entries of its own, which a browser that can is told to step over. */
function stepBack(count: number): void {
  const { navigation } = window as Partial<Window>
  const here = navigation?.currentEntry?.index ?? 0
  const entry = navigation?.entries()[here - count]
  if (navigation && entry) navigation.traverseTo(entry.key).committed?.catch(() => undefined)
  else history.go(-count)
}

/**
 * Keeps the browser's history in line with the page stack. Going back takes the browser a moment,
 * so what follows waits for it. `hasMoved` where somebody has swiped, and saw the pages move.
 */
export function syncBrowserHistory(
  onNavigate: (mark: HistoryMark | null, before: number, hasMoved: boolean) => void,
  getShownPage: () => { key: number; address: string },
) {
  let at = readMark(history.state)?.at ?? 0
  let steps = Promise.resolve()
  let arrived: (() => void) | undefined

  window.addEventListener('popstate', ({ state, hasUAVisualTransition }) => {
    const before = at
    const mark = readMark(state)
    const { key, address } = getShownPage()
    // A bookmark of the page that is shown leads nowhere, but takes the mark off its entry.
    if (!mark && location.hash === address) return history.replaceState({ key, at }, '')
    at = mark?.at ?? before + 1
    if (arrived) arrived()
    else onNavigate(mark, before, hasUAVisualTransition)
  })

  const goBack = (count: number) =>
    new Promise<void>((done) => {
      // A browser that has lost the entry stays silent.
      const late = setTimeout(() => arrived?.(), 1000)
      arrived = () => {
        clearTimeout(late)
        arrived = undefined
        done()
      }
      stepBack(count)
    })

  const then = (step: () => void | Promise<void>) => void (steps = steps.then(step))

  return {
    push: (key: number, address: string) =>
      then(() => {
        at += 1
        history.pushState({ key, at }, '', address)
      }),
    replace: (key: number, address: string) => then(() => history.replaceState({ key, at }, '', address)),
    back: (count: number) => then(() => goBack(Math.min(count, at))),
    /** Back to the first entry, which the next `replace` then takes over. */
    rewind: () => then(() => (at > 0 ? goBack(at) : undefined)),
    then,
  }
}
