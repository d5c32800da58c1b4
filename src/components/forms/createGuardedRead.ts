import { ReplyError } from '@/api/reply'

/**
 * How a form reads what may not be there yet. Overloaded services say "nothing" of everything: once there was a record that is no
 * answer, and whoever saved after it would empty the record.
 */
export function createGuardedRead<Args extends string[], Data>(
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
