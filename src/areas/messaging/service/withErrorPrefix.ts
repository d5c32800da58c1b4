import { ReplyError } from '@/api/reply'

/**
 * Waits for an action. If the chat service refuses the action, adds a prefix to the error message, e.g. "添加失败：" (adding failed).
 * Connection errors stay unchanged.
 */
export async function withErrorPrefix<Result>(prefix: string, action: Promise<Result>): Promise<Result> {
  try {
    return await action
  } catch (error) {
    if (!(error instanceof ReplyError)) throw error
    throw new ReplyError([prefix, error.message].filter(Boolean).join('：'))
  }
}
