import { createEventChannel } from '@/platform/events'

/** Fires when the members of a chat group have changed. */
export const changeGroup = createEventChannel()
