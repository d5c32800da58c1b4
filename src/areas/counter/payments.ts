import { channel } from '@/platform/events'
import { forgetPaid } from './records/keptSales'

/** Hears of each order that was paid, from whichever page has learnt it. */
export const paid = channel<string>()

// The counter need not be open.
paid.on(forgetPaid)
