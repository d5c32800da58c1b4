import { ReplyError } from '@/api/reply'

/** Waits for an action. If the action fails, adds a prefix to the error message, e.g. "添加失败：" (adding failed). */
export async function withErrorPrefix<Result>(prefix: string, action: Promise<Result>): Promise<Result> {
  try {
    return await action
  } catch (error) {
    if (!(error instanceof ReplyError)) throw error
    throw new ReplyError([prefix, error.message].filter(Boolean).join('：'))
  }
}
