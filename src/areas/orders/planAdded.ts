import { createEventChannel } from '@/platform/events'

/** Event for a new loading plan (delivery tour), with the plan's status. */
export const planAdded = createEventChannel<number>()
