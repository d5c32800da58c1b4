import { ReplyError } from '@/api/reply'

/** What has not been done is said before the service's word why. */
export async function withErrorPrefix<Result>(prefix: string, action: Promise<Result>): Promise<Result> {
  try {
    return await action
  } catch (error) {
    if (!(error instanceof ReplyError)) throw error
    throw new ReplyError([prefix, error.message].filter(Boolean).join('：'))
  }
}
