import { channel } from '@/platform/events'

/** Hears of each order that was paid by a code shown on a page of its own. */
export const paid = channel<string>()
