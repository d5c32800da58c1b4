import { isActionRunning } from '@/platform/dialogs'
import { createEventChannel } from '@/platform/events'
import { topPage } from '@/platform/router'
import { currentLoginNumber } from '@/store/service'

/** The login has ended and its pages with it: neither their success nor their failure may run. */
export const neverResolve = (): Promise<never> => new Promise<never>(() => undefined)

/** Tells later whether the user is still on the page of now: on another he would not know what a dialog is about. */
export function createSamePageCheck(): () => boolean {
  const page = topPage.value
  return () => topPage.value === page
}

/** For whom a request is made that begins now, if it isn't for somebody who has tapped a button. */
let requestOrigin: 'page' | 'nobody' | undefined

function runAs<Result>(who: typeof requestOrigin, run: () => Result): Result {
  const before = requestOrigin
  requestOrigin = before === 'nobody' ? before : who
  try {
    return run()
  } finally {
    requestOrigin = before
  }
}

/** Asks behind the user's back: he knows already what has failed, and it is tried again. */
export const runWithoutErrorMessages = <Result>(run: () => Result): Result => runAs('nobody', run)

/** Whether a request that begins now is asked so. */
export const isErrorMessageSuppressed = (): boolean => requestOrigin === 'nobody'

/** How many pages are reading, by login: what one waits for when its login ends never comes. */
const pagesReading: Record<number, number> = {}

/**
 * Asks for what a page shows, with whatever method: it changes nothing, and the page draws in place that it waits, and why
 * nothing has come.
 */
export function asPageLoad<Result>(run: () => Result): Result {
  const result = runAs('page', run)
  if (result instanceof Promise) {
    const login = currentLoginNumber()
    pagesReading[login] = (pagesReading[login] ?? 0) + 1
    const end = () => void pagesReading[login]!--
    result.then(end, end)
  }
  return result
}

/** Whether a request that begins now is asked so, or follows from one that was. */
export const isRequestForPageLoad = (): boolean =>
  requestOrigin === 'page' ||
  (!requestOrigin && Boolean(pagesReading[currentLoginNumber()]) && !isActionRunning())

let changeCount = 0

/** A client has changed something. */
export const noteDataSaved = (): void => void changeCount++

/** What it returns tells whether this phone has changed anything at the back ends from now on. */
export function createCheckForLaterSaves(): () => boolean {
  const before = changeCount
  return () => changeCount !== before
}

/** Emitted when a change has been answered after its page was left: the page that is shown now was read without it. */
export const savedAfterPageLeft = createEventChannel()
