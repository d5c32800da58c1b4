import { Refused } from '@/api/reply'

/** What has not been done is said before the service's word why. */
export async function named<Result>(failed: string, deed: Promise<Result>): Promise<Result> {
  try {
    return await deed
  } catch (error) {
    if (!(error instanceof Refused)) throw error
    throw new Refused([failed, error.message].filter(Boolean).join('：'))
  }
}
