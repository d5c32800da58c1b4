import { isRefusal, ReplyError } from '@/api/reply'
import { asPageLoad, runWithoutErrorMessages } from '@/api/requestContext'
import { backHandler, confirm, showAlert, showLoading, toast } from '@/platform/dialogs'
import { Cancellation, Failure } from '@/platform/failure'
import { isOffline } from '@/platform/network'

/** Sends a request without showing an error to the user. Returns undefined if the request fails. */
export async function tryQuietly<Answer>(ask: () => Promise<Answer>): Promise<Answer | undefined> {
  try {
    return await runWithoutErrorMessages(ask)
  } catch (error) {
    if (error instanceof Failure) return undefined
    throw error
  }
}

/** Milliseconds after which `tryBriefly` gives up. */
const MAX_WAIT = 5000

/** Like `tryQuietly`, but also returns undefined if there is no response after a few seconds. Only use it to load data. */
export const tryBriefly = <Answer>(ask: () => Promise<Answer>): Promise<Answer | undefined> =>
  Promise.race([tryQuietly(ask), new Promise<undefined>((end) => setTimeout(end, MAX_WAIT))])

let isRetryHintAllowed = false

/**
 * Call this before an existing record is saved. If the response gets lost, the user is then told to save again, because saving the
 * same changes twice does no harm. `mergeLatest` and `useDraft` call it themselves.
 */
export function allowRetryHint(isAllowed = true): void {
  isRetryHintAllowed = isAllowed
}

/**
 * Returns the message that tells the user to save again after a lost response. Returns undefined if `allowRetryHint` wasn't called, or
 * if no form is open. Pages and sheets with a form have a back handler.
 */
export const retryHint = (): string | undefined =>
  isRetryHintAllowed && backHandler() ? '没有收到答复，请再点一次保存' : undefined

/**
 * Checks whether a change was made. Returns undefined if the back end can't tell. Compare all sent values, because a colleague may
 * have changed the same record. If the record doesn't contain all of them, call `showResult` afterwards.
 */
export type IsDone = () => Promise<boolean | undefined>

/**
 * Shows the success message of an action. If there is none because the response got lost, `state` describes the record that the app
 * has found, e.g. "该订单已发货". A colleague may have changed it, so the user is asked to check the record.
 */
export async function showResult(successText: string | undefined, state: string): Promise<void> {
  if (successText) toast(successText)
  else await showAlert(`${state}。没有收到答复，请核对是不是您提交的`)
}

/** The back end has stored an earlier attempt. The user has changed the form since then, and these changes aren't saved. */
export class EarlierContentSavedError extends ReplyError {
  constructor() {
    super('修改前的内容已提交成功，请返回查看')
  }
}

/**
 * Sends a change and returns the response. If the response gets lost, `isDone` checks whether the change was made, and the result is
 * undefined. If `isDone` can't confirm it, throws the original error. The change may still have been made, so use `createSendOnce`
 * for requests that must not be sent twice.
 */
export async function sendAndVerify<Answer>(
  send: () => Promise<Answer>,
  isDone: IsDone,
  loadingText?: string,
): Promise<Answer | undefined> {
  const done = showLoading(loadingText)
  allowRetryHint(false)
  try {
    return await runWithoutErrorMessages(send)
  } catch (failure) {
    if (isRefusal(failure) || !(await tryQuietly(isDone))) throw failure
    return undefined
  } finally {
    done()
  }
}

const repeatQuestion = '上次没有收到答复，可能已经办好了。请先核对最新的记录，确定还没有再继续'

/**
 * Returns whether an earlier attempt succeeded although its response got lost. If the back end can't tell, asks the user. Throws
 * an error if the user cancels.
 */
export async function askServerOrUserIfDone(isDone: IsDone): Promise<boolean> {
  const answer = await asPageLoad(isDone)
  if (answer !== undefined) return answer
  if (!(await confirm(repeatQuestion, '还没有，继续'))) throw new Cancellation()
  return false
}

interface SendOptions {
  /** Input of the user. If the earlier input was saved and he has changed it since then, throws `EarlierContentSavedError`. */
  content?: unknown
  /** Whether the user can send the changed input as another record after this error. */
  allowsAnother?: boolean
  loadingText?: string
}

/**
 * Returns a function for requests that must not be sent twice, such as payments. If a response gets lost, the next attempt with the
 * same `key` first checks with the earlier `isDone` whether the earlier attempt succeeded. If the back end can't tell, the user is
 * asked. `key` is e.g. the id of the order. Values that the user can change belong in `content`.
 *
 * To add a record to a list, use `createAddOnce`. If the input must survive a restart of the app, use `once` of `useStepDraft`.
 */
export function createSendOnce(): <Answer>(
  key: string,
  send: () => Promise<Answer>,
  isDone?: IsDone,
  options?: SendOptions,
) => Promise<Answer | undefined> {
  const inDoubt = new Map<string, { sent: string | undefined; isDone: IsDone }>()

  return async function once<Answer>(
    key: string,
    send: () => Promise<Answer>,
    isDone: IsDone = async () => undefined,
    { content, allowsAnother, loadingText }: SendOptions = {},
  ): Promise<Answer | undefined> {
    const sent = JSON.stringify(content) as string | undefined
    const last = inDoubt.get(key)
    if (last && (await askServerOrUserIfDone(last.isDone))) {
      const isChanged = last.sent !== sent
      if (!isChanged || allowsAnother) inDoubt.delete(key)
      if (isChanged) throw new EarlierContentSavedError()
      return undefined
    }
    // Without a connection, the request can't reach the back end, so it can be repeated without a check.
    if (!isOffline()) inDoubt.set(key, { sent, isDone })
    const answer = await sendAndVerify(send, isDone, loadingText).catch((failure) => {
      if (isRefusal(failure)) inDoubt.delete(key)
      throw failure
    })
    inDoubt.delete(key)
    return answer
  }
}
