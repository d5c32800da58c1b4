import { createEventChannel } from '@/platform/events'

/** Fires with the URL of a signature that a customer has just saved. */
export const updateData = createEventChannel<string>()
