import { quietly } from '@/api/ask'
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
