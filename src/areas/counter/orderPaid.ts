import { createEventChannel } from '@/platform/events'
import { removeStoredSale } from './records/storedSales'

/** Hears of each order that was paid, from whichever page has learnt it. */
export const orderPaid = createEventChannel<string>()

// The counter need not be open.
orderPaid.on(removeStoredSale)
