import { isActionRunning, noteDataSent, showLoading } from '@/platform/dialogs'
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

/** Options for what the user sees while a request is running or after it has failed. */
export interface RequestFeedback {
  /** Whether the request changes data at the back end. If so, the page is blocked until the response arrives. */
  writes?: boolean
  loadingText?: string
  /** Whether the request runs in the background. If it fails, the user sees no message. */
  quiet?: boolean
}

/** Page and login at the start of a request. Both can change before the response arrives. */
interface RequestOrigin {
  quiet: boolean
  /** Whether the request loads data for a page. Such a page shows loading errors itself, so no dialog is needed. */
  isDrawn: boolean
  /** Returns whether the user is still on the page that sent the request. On another page, an error dialog would be confusing. */
  isHere: () => boolean
  isSameLogin: () => boolean
}

interface Client<Call extends RequestFeedback> {
  /**
   * Sends the request. Must read the selected shop before the first `await`, because the user could select another shop
   * meanwhile.
   */
  send: (call: Call) => Promise<HttpResponse>
  /** Returns the data of a response. Throws if the response is unusable, e.g. the sign-in page of a Wi-Fi network. */
  parse?: (answer: HttpResponse, call: Call, asker: RequestOrigin) => unknown
  /** Returns a function that shows an error dialog. Returns undefined if the caller shows the error itself. */
  createErrorDialog?: (failure: Failure, call: Call) => (() => unknown) | undefined
  /** If true, requests are sent without a login. Responses then stay valid even if the user signs in or out meanwhile. */
  forGuests?: boolean
}

/**
 * Creates the request function for a back end. The options say how to send a request, which responses are valid and how to show
 * errors.
 * Call the request function before the first `await` in your code. After an `await`, it can't tell whether a loading page, a tap
 * or a background task has caused the request.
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
    // If the user has signed out or in since the request was sent, the caller never gets a response.
    if (!forGuests && !asker.isSameLogin()) return neverResolve()
    try {
      return parse(await answer, call, asker) as Reply
    } catch (error) {
      const failure = error as Failure
      // No dialog is needed if the request ran in the background, or if the page or the running action shows the error itself.
      const isUntold = asker.quiet || asker.isDrawn || failure.mayHaveSucceeded || failure.isShownToUser
      const word = isUntold ? undefined : createErrorDialog?.(failure, call)
      if (!word) throw failure
      if (asker.isHere()) word()
      throw markAsShown(failure)
    }
  }

/** HTTP status codes with which a gateway reports that the back end didn't respond. */
const gatewayErrors = [502, 504]

/**
 * Sends a request, and shows a loading indicator while the request saves data. If `mayChange` is true, open pages load their
 * data again afterwards.
 */
async function sendWithFeedback(
  send: () => Promise<HttpResponse>,
  call: RequestFeedback,
  asker: RequestOrigin,
  mayChange: boolean,
) {
  const mayBeDone = mayChange && !isOffline() && isActionRunning()
  if (mayBeDone) noteDataSent()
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

/** Shows a loading indicator while a request saves data. Actions that only read data have their own indicator. */
function showSavingIndicator({ writes, loadingText }: RequestFeedback, { quiet, isDrawn }: RequestOrigin) {
  return writes && !quiet && !isDrawn && isActionRunning() ? showLoading(loadingText) : undefined
}
