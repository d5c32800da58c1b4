import { isActing } from '@/platform/dialogs'
import { channel } from '@/platform/events'
import { topPage } from '@/platform/router'
import { currentLogin } from '@/store/service'

/** The login has ended and its pages with it: neither their success nor their failure may run. */
export const unanswered = () => new Promise<never>(() => undefined)

/** Tells later whether the user is still on the page of now: on another he would not know what a dialog is about. */
export function stillHere(): () => boolean {
  const page = topPage.value
  return () => topPage.value === page
}

/** For whom a request is made that begins now, if it isn't for somebody who has tapped a button. */
let asker: 'page' | 'nobody' | undefined

function asking<Result>(who: typeof asker, run: () => Result): Result {
  const before = asker
  asker = before === 'nobody' ? before : who
  try {
    return run()
  } finally {
    asker = before
  }
}

/** Asks behind the user's back: he knows already what has failed, and it is tried again. */
export const quietly = <Result>(run: () => Result): Result => asking('nobody', run)

/** Whether a request that begins now is asked so. */
export const isQuiet = () => asker === 'nobody'

/** How many pages are reading, by login: what one waits for when its login ends never comes. */
const pagesReading: Record<number, number> = {}

/**
 * Asks for what a page shows, with whatever method: it changes nothing, and the page draws in place that it waits, and why
 * nothing has come.
 */
export function asPageLoad<Result>(run: () => Result): Result {
  const result = asking('page', run)
  if (result instanceof Promise) {
    const login = currentLogin()
    pagesReading[login] = (pagesReading[login] ?? 0) + 1
    const end = () => void pagesReading[login]!--
    result.then(end, end)
  }
  return result
}

/** Whether a request that begins now is asked so, or follows from one that was. */
export const isPageLoad = () =>
  asker === 'page' || (!asker && Boolean(pagesReading[currentLogin()]) && !isActing())

let changes = 0

/** A client has changed something. */
export const noteChange = () => void changes++

/** What it returns tells whether this phone has changed anything at the back ends from now on. */
export function watchChanges(): () => boolean {
  const before = changes
  return () => changes !== before
}

/** Emitted when a change has been answered after its page was left: the page that is shown now was read without it. */
export const changedLate = channel()
