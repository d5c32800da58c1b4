import { createEventChannel } from '@/platform/events'

/** Fires after the user has added members to a chat group. */
export const changeGroup = createEventChannel()
