import { isActionRunning, showLoading } from '@/platform/dialogs'
import { Failure, markAsShown } from '@/platform/failure'
import type { HttpResponse } from '@/platform/http'
import { isOffline } from '@/platform/network'
import { currentLoginNumber } from '@/store/service'
import { ReplyError, readReply } from '../reply'
import {
  savedAfterPageLeft,
  isRequestForPageLoad,
  isErrorMessageSuppressed,
  noteDataSaved,
  createSamePageCheck,
  neverResolve,
} from '../requestContext'

/** What the user sees of a request that he waits for. */
export interface RequestFeedback {
  /** Changes something at the back end: until its answer comes, the page stays as it is. */
  writes?: boolean
  loadingText?: string
  /** Asked behind the user's back: nobody hears of its failure. */
  quiet?: boolean
}

/** For whom a request is made. Much can change until its answer comes: this is as it was when it began. */
interface RequestOrigin {
  quiet: boolean
  /** A page shows the answer, and says in place why there is none. */
  isDrawn: boolean
  /** Whether the user is still on that page: on another he would not know what a dialog is about. */
  isHere: () => boolean
  /** Whether the same login goes on. */
  isSameLogin: () => boolean
}

interface Client<Call extends RequestFeedback> {
  /** What it takes from the app, such as the shop that is worked in, it reads before its first `await`. */
  send: (call: Call) => Promise<HttpResponse>
  /** The reply in an answer; fails when there is none to work with. */
  parse?: (answer: HttpResponse, call: Call, asker: RequestOrigin) => unknown
  /** How the user hears from the client itself that it has failed; if he doesn't, whoever has asked tells him. */
  createErrorDialog?: (failure: Failure, call: Call) => (() => unknown) | undefined
  /** Open to whoever has not signed in: its answers belong to no login. */
  forGuests?: boolean
}

/**
 * A client to a back end: how requests get there, what counts as a reply, and what the user hears of a failure. The rest is the same
 * on each. Who asks (`runWithoutErrorMessages`, `asPageLoad` or a tap) is known until the first `await` only, so an endpoint function calls its client
 * before it waits for anything.
 */
export const createClient = <Call extends RequestFeedback>({
  send,
  parse = (answer) => readReply(answer),
  createErrorDialog,
  forGuests,
}: Client<Call>) =>
  async function request<Reply>(call: Call): Promise<Reply> {
    const login = currentLoginNumber()
    const asker: RequestOrigin = {
      quiet: call.quiet || isErrorMessageSuppressed(),
      isDrawn: isRequestForPageLoad(),
      isHere: createSamePageCheck(),
      isSameLogin: () => login === currentLoginNumber(),
    }
    const mayChange = Boolean(call.writes) && !asker.isDrawn && !forGuests
    const answer = sendWithFeedback(() => send(call), call, asker, mayChange)
    await Promise.allSettled([answer])
    // What comes back belongs to the login in whose name it was asked for.
    if (!forGuests && !asker.isSameLogin()) return neverResolve()
    try {
      return parse(await answer, call, asker) as Reply
    } catch (error) {
      const failure = error as Failure
      // Of what a page shows the page tells, of a lost answer the action, and of what nobody has asked for nobody.
      const isUntold = asker.quiet || asker.isDrawn || failure.mayHaveSucceeded || failure.isShownToUser
      const word = isUntold ? undefined : createErrorDialog?.(failure, call)
      if (!word) throw failure
      if (asker.isHere()) word()
      throw markAsShown(failure)
    }
  }

/** A server on the way says that the back end has not answered it. */
const gatewayErrors = [502, 504]

/** Sends a request while the user sees that he waits for it. After one that `mayChange` something, pages are read again. */
async function sendWithFeedback(
  send: () => Promise<HttpResponse>,
  call: RequestFeedback,
  asker: RequestOrigin,
  mayChange: boolean,
) {
  const mayBeDone = mayChange && !isOffline() && isActionRunning()
  const done = showSavingIndicator(call, asker)
  try {
    const answer = await send()
    if (mayChange && gatewayErrors.includes(answer.statusCode)) throw new Failure('request:fail no answer')
    return answer
  } catch (failure) {
    ;(failure as Failure).mayHaveSucceeded = mayBeDone && !(failure instanceof ReplyError)
    throw failure
  } finally {
    if (mayChange) noteDataSaved()
    done?.()
    if (mayChange && !asker.isHere()) savedAfterPageLeft.emit()
  }
}

/** Says what an action is sending. While the action only reads, its own cover is enough. */
function showSavingIndicator({ writes, loadingText }: RequestFeedback, { quiet, isDrawn }: RequestOrigin) {
  return writes && !quiet && !isDrawn && isActionRunning() ? showLoading(loadingText) : undefined
}
