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

/** Sends a write-off. Where its answer is lost on the way, the order tells whether it has arrived, before the user hears. */
export async function arrives(send: () => Promise<unknown>, isDone: () => Promise<boolean>): Promise<void> {
  const done = loading()
  try {
    await quietly(send)
  } catch (failure) {
    if (isRefusal(failure) || !(await answerTo(isDone))) throw failure
  } finally {
    done()
  }
}
