import { createEventChannel } from '@/platform/events'

/** Emitted when a group has got other members. */
export const changeGroup = createEventChannel()
