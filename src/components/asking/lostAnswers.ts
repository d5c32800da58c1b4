import { forPage, quietly } from '@/api/ask'
import { isRefusal } from '@/api/reply'
import { loading } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'

/** What is asked behind the user's back; nothing where no answer comes. */
export async function answerTo<Answer>(ask: () => Promise<Answer>): Promise<Answer | undefined> {
  try {
    return await quietly(ask)
  } catch (error) {
    if (error instanceof Failure) return undefined
    throw error
  }
}

/**
 * Changes a record, and hands over the answer. Where that is lost on the way, `isDone` looks whether the record has changed,
 * before the user hears.
 */
export async function arrives<Answer>(
  send: () => Promise<Answer>,
  isDone: () => Promise<boolean>,
  loadingText?: string,
): Promise<Answer | undefined> {
  const done = loading(loadingText)
  try {
    return await quietly(send)
  } catch (failure) {
    if (isRefusal(failure) || !(await answerTo(isDone))) throw failure
    return undefined
  } finally {
    done()
  }
}

/**
 * For what must not be done twice, such as a payment. As long as nobody knows what has become of the last try for something, the
 * back end is asked before the next one, and without its word nothing is sent.
 */
export function createOnce() {
  const inDoubt = new Set<string>()

  return async function once(
    what: string,
    send: () => Promise<unknown>,
    isDone: () => Promise<boolean>,
    loadingText?: string,
  ): Promise<void> {
    const done = loading(loadingText)
    try {
      if (!inDoubt.has(what) || !(await forPage(isDone))) {
        inDoubt.add(what)
        await arrives(send, isDone, loadingText).catch((failure) => {
          if (isRefusal(failure)) inDoubt.delete(what)
          throw failure
        })
      }
      inDoubt.delete(what)
    } finally {
      done()
    }
  }
}
