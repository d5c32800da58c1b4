import { Refused } from '@/api/reply'

/** What has not been done is said before the service's word why. */
export async function named<Result>(prefix: string, action: Promise<Result>): Promise<Result> {
  try {
    return await action
  } catch (error) {
    if (!(error instanceof Refused)) throw error
    throw new Refused([prefix, error.message].filter(Boolean).join('：'))
  }
}
