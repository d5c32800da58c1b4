/*
 * Passes on the review queue's factory as `office`, without calling it.
 */
import { createPlatformReviewQueue } from './office.ts'

export const office = createPlatformReviewQueue
