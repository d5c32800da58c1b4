import { ReplyError } from '@/api/reply'

/**
 * Wraps what a form loads. Overloaded services reply as if there were no record. If there was one before, the returned function
 * throws, so that nobody saves the empty form over the record.
 */
export function rejectEmptyAfterData<Args extends string[], Data>(
  load: (...args: Args) => Promise<Data | null | undefined>,
): (...about: Args) => Promise<Data | undefined> {
  const found = new Set<string>()
  return async (...about: Args): Promise<Data | undefined> => {
    const data = await load(...about)
    // Some services write nothing as an empty list or record.
    const isThere = Object.keys(data ?? {}).length > 0
    if (isThere) found.add(about.join())
    else if (found.has(about.join())) throw new ReplyError('没有读到最新内容，请稍后重试')
    return isThere ? data! : undefined
  }
}
