import { createEventChannel } from '@/platform/events'

/** A loading plan has been made, in this state. */
export const planAdded = createEventChannel<number>()
