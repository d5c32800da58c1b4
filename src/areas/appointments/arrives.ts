import { quietly } from '@/api/ask'
import { isRefusal } from '@/api/reply'

/** Sends a write-off. Where its answer is lost on the way, the order tells whether it has arrived. */
export async function arrives(send: () => Promise<unknown>, isDone: () => Promise<boolean>): Promise<void> {
  try {
    await send()
  } catch (failure) {
    if (isRefusal(failure) || !(await quietly(isDone).catch(() => false))) throw failure
  }
}
