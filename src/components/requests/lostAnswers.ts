import { isRefusal } from '@/api/reply'
import { asPageLoad, runWithoutErrorMessages } from '@/api/requestContext'
import { backHandler, confirm, showLoading } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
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

let isRetryHintAllowed = false

/**
 * Call this in actions that change an existing record. If the response gets lost, the user is then told to save again, because
 * saving the same changes twice does no harm.
 */
export function allowRetryHint(isAllowed = true): void {
  isRetryHintAllowed = isAllowed
}

/**
 * Returns the message that tells the user to save again after a lost response. Returns undefined if the form is closed, or if
 * `allowRetryHint` wasn't called.
 */
export const retryHint = (): string | undefined =>
  isRetryHintAllowed && backHandler() ? '没有收到答复，请再点一次保存' : undefined

/** Checks whether a change was made. Returns undefined if the back end can't tell. */
export type IsDone = () => Promise<boolean | undefined>

/**
 * Sends a change and returns the response. If the response gets lost, `isDone` checks whether the change was made. Throws an
 * error unless `isDone` returns true, so the change may have been made despite the error.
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
  if (!(await confirm(repeatQuestion, '还没有，继续'))) throw new Failure('once:fail cancel')
  return false
}

/**
 * Returns a function for requests that must not be sent twice, such as payments. If a response gets lost, the next attempt with
 * the same `key` first checks whether the earlier attempt succeeded. If the back end can't tell, the user is asked. For new
 * records, use `createAddOnce`.
 */
export function createSendOnce(): <Answer>(
  key: string,
  send: () => Promise<Answer>,
  wasLastTryDone?: IsDone,
  loadingText?: string,
) => Promise<Answer | undefined> {
  const inDoubt = new Set<string>()

  return async function once<Answer>(
    key: string,
    send: () => Promise<Answer>,
    isDone: IsDone = async () => undefined,
    loadingText?: string,
  ): Promise<Answer | undefined> {
    if (inDoubt.has(key) && (await askServerOrUserIfDone(isDone))) {
      inDoubt.delete(key)
      return undefined
    }
    // Without a connection, the request can't reach the back end, so it can be repeated without a check.
    if (!isOffline()) inDoubt.add(key)
    const answer = await sendAndVerify(send, isDone, loadingText).catch((failure) => {
      if (isRefusal(failure)) inDoubt.delete(key)
      throw failure
    })
    inDoubt.delete(key)
    return answer
  }
}
