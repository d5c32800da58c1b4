import { createEventChannel } from '@/platform/events'

/** The address of a signature that a customer has just saved. */
export const updateData = createEventChannel<string>()
