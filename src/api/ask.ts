import { isActing, loading } from '@/platform/dialogs'
import { channel } from '@/platform/events'
import { Failure } from '@/platform/failure'
import { isOffline } from '@/platform/network'
import { topPage } from '@/platform/router'
import { currentLogin } from '@/store/service'
import { Refused } from './reply'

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
export function forPage<Result>(run: () => Result): Result {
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
export const isForPage = () =>
  asker === 'page' || (!asker && Boolean(pagesReading[currentLogin()]) && !isActing())

/** Whether no road is to tell when a request that begins now fails: its page does, or the user has not asked for it. */
export const isSilent = () => isQuiet() || isForPage()

let changes = 0

/** What it returns tells whether this phone has changed anything at the back ends from now on. */
export function watchChanges(): () => boolean {
  const before = changes
  return () => changes !== before
}

/** Emitted when a change has been answered after its page was left: the page that is shown now was read without it. */
export const changedLate = channel()

export interface Waiting {
  /** Changes something at the back end: until its answer comes, the page stays as it is. */
  writes?: boolean
  showLoading?: boolean
  loadingText?: string
  /** Asked behind the user's back. */
  quiet?: boolean
}

/**
 * What the user sees of a request that he waits for. Lists and records that load by themselves draw their waiting in
 * place, so it shows for actions alone.
 */
export function waiting({ writes, showLoading, loadingText, quiet }: Waiting) {
  if (quiet || isSilent() || !isActing() || !(writes || showLoading)) return undefined
  return loading(loadingText, { holds: Boolean(writes) })
}

/** A server on the way says that the back end has not answered it. */
const noAnswer = [502, 504]

/** Every road's way to its back end: what comes back belongs to the login in whose name it was asked for. */
export async function ask<Result extends { statusCode: number }>(
  options: Waiting,
  send: () => Promise<Result>,
): Promise<Result> {
  const login = currentLogin()
  const mayChange = Boolean(options.writes) && !isForPage()
  const isSent = !isOffline()
  const isAsked = isActing()
  const isHere = stillHere()
  const done = waiting(options)
  const end = await send()
    .then((result) => {
      if (mayChange && noAnswer.includes(result.statusCode)) throw new Failure('request:fail no answer')
      return () => result
    })
    .catch((failure: Failure) => {
      failure.isLost = mayChange && isSent && isAsked && !(failure instanceof Refused)
      return () => {
        throw failure
      }
    })
    .finally(() => {
      if (mayChange) changes++
      done?.()
      if (mayChange && !isHere()) changedLate.emit()
    })
  return login === currentLogin() ? end() : unanswered()
}
