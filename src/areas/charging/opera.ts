import { createEventChannel } from '@/platform/events'

/** Fires after a fault report is approved or rejected. */
export const opera = createEventChannel()
