import { ReplyError } from '@/api/reply'

/**
 * Wraps the function that loads a form's record. An overloaded back end can respond as if there were no record. If the record was
 * loaded before, the function then throws, so that the user can't overwrite the record with an empty form.
 */
export function rejectEmptyAfterData<Args extends string[], Data>(
  load: (...args: Args) => Promise<Data | null | undefined>,
): (...about: Args) => Promise<Data | undefined> {
  const found = new Set<string>()
  return async (...about: Args): Promise<Data | undefined> => {
    const data = await load(...about)
    // Some services send an empty list or object if there is no record.
    const isThere = Object.keys(data ?? {}).length > 0
    if (isThere) found.add(about.join())
    else if (found.has(about.join())) throw new ReplyError('没有读到最新内容，请稍后重试')
    return isThere ? data! : undefined
  }
}
