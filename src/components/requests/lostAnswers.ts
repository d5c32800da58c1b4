import { isRefusal } from '@/api/reply'
import { asPageLoad, runWithoutErrorMessages } from '@/api/requestContext'
import { backHandler, confirm, showLoading } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { isOffline } from '@/platform/network'

/** What is asked behind the user's back; nothing where no answer comes. */
export async function tryQuietly<Answer>(ask: () => Promise<Answer>): Promise<Answer | undefined> {
  try {
    return await runWithoutErrorMessages(ask)
  } catch (error) {
    if (error instanceof Failure) return undefined
    throw error
  }
}

let isRetryHintAllowed = false

/** Call it in an action that saves an existing record: after a lost answer the user can simply save again. */
export function allowRetryHint(isAllowed = true): void {
  isRetryHintAllowed = isAllowed
}

/** What the user does after a lost answer, where a form is still open that can simply be saved again. */
export const retryHint = (): string | undefined =>
  isRetryHintAllowed && backHandler() ? '没有收到答复，请再点一次保存' : undefined

/** Whether something has been done; nothing where the back end can't tell. */
export type IsDone = () => Promise<boolean | undefined>

/**
 * Changes a record, and hands over the answer. Where that is lost on the way, `isDone` looks whether the record has changed,
 * before the user hears.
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
 * Whether an earlier try was done although its answer got lost. Asks the user if the back end can't tell, and throws if he doesn't want
 * to go on.
 */
export async function askServerOrUserIfDone(isDone: IsDone): Promise<boolean> {
  const answer = await asPageLoad(isDone)
  if (answer !== undefined) return answer
  if (!(await confirm(repeatQuestion, '还没有，继续'))) throw new Failure('once:fail cancel')
  return false
}

/**
 * For what must not be done twice, such as a payment; `createAddOnce` does the same for new records. As long as nobody knows what
 * has become of the last try for something, the back end is asked before the next one, and the user where it can't tell.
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
    // Nothing gets anywhere then.
    if (!isOffline()) inDoubt.add(key)
    const answer = await sendAndVerify(send, isDone, loadingText).catch((failure) => {
      if (isRefusal(failure)) inDoubt.delete(key)
      throw failure
    })
    inDoubt.delete(key)
    return answer
  }
}
