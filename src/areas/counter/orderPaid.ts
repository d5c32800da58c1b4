import { createEventChannel } from '@/platform/events'
import { removeStoredSale } from './records/storedSales'

/** Event for a paid order, with the order number. Sent by the page that notices the payment. */
export const orderPaid = createEventChannel<string>()

// The paid sale is removed from the storage even if the counter page is already closed.
orderPaid.on(removeStoredSale)
