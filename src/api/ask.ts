import { isActing, loading } from '@/platform/dialogs'
import { topPage } from '@/platform/router'
import { currentLogin } from '@/store/service'

/** The login has ended and its pages with it: neither their success nor their failure may run. */
export const unanswered = () => new Promise<never>(() => undefined)

/** Tells later whether the user is still on the page of now: on another he would not know what a dialog is about. */
export function stillHere(): () => boolean {
  const page = topPage.value
  return () => topPage.value === page
}

let asksQuietly = false

/** Asks behind the user's back: he knows already what has failed, and it is tried again. */
export function quietly<Result>(run: () => Result): Result {
  asksQuietly = true
  try {
    return run()
  } finally {
    asksQuietly = false
  }
}

/** Whether a request that begins now is asked so. */
export const isQuiet = () => asksQuietly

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
  if (quiet || !isActing() || !(writes || showLoading)) return undefined
  return loading(loadingText, { holds: Boolean(writes) })
}

/** Every road's way to its back end: what comes back belongs to the login in whose name it was asked for. */
export async function ask<Result>(options: Waiting, send: () => Promise<Result>): Promise<Result> {
  const login = currentLogin()
  const done = waiting(options)
  const end = await send()
    .then(
      (result) => () => result,
      (failure) => () => {
        throw failure
      },
    )
    .finally(done)
  return login === currentLogin() ? end() : unanswered()
}
