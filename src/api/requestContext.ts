import { isActionRunning } from '@/platform/dialogs'
import { createEventChannel } from '@/platform/events'
import { topPage } from '@/platform/router'
import { currentLoginNumber } from '@/store/service'

/** Returns a promise that never resolves, so that the waiting code doesn't continue. Used after the login has ended. */
export const neverResolve = (): Promise<never> => new Promise<never>(() => undefined)

/**
 * Remembers the open page. Returns a function that tells whether the user is still there, because error dialogs must not appear
 * on another page.
 */
export function createSamePageCheck(): () => boolean {
  const page = topPage.value
  return () => topPage.value === page
}

/**
 * What has caused the requests that start now. "page": a loading page, "nobody": a background task, undefined: a tap by the user.
 */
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

/** Runs requests without showing their errors to the user, e.g. for automatic retries. */
export const runWithoutErrorMessages = <Result>(run: () => Result): Result => runAs('nobody', run)

/** Whether error messages are hidden for requests that start now. */
export const isErrorMessageSuppressed = (): boolean => requestOrigin === 'nobody'

/**
 * How many pages are loading data, for each `currentLoginNumber()`. Pages that are loading when the user signs out never finish,
 * so they must not count for the next login.
 */
const pagesReading: Record<number, number> = {}

/**
 * Calls `run`, which loads data for a page. Its requests never count as changes, even if they use POST. The page shows loading
 * errors itself.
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

/** Whether a request that starts now loads data for a page. Also true for later requests of a page that is still loading. */
export const isRequestForPageLoad = (): boolean =>
  requestOrigin === 'page' ||
  (!requestOrigin && Boolean(pagesReading[currentLoginNumber()]) && !isActionRunning())

let changeCount = 0

/** Call this after a request has changed data at a back end, so that open pages load their data again. */
export const noteDataSaved = (): void => void changeCount++

/** Returns a function that tells whether a request has changed data since this call. */
export function createCheckForLaterSaves(): () => boolean {
  const before = changeCount
  return () => changeCount !== before
}

/** Event that is sent if data is saved after the user has left the page. The page that is open now must load its data again. */
export const savedAfterPageLeft = createEventChannel()
