import { createEventChannel } from '@/platform/events'

/** Fires after a fault report is rejected or turned into a work order. */
export const opera = createEventChannel()
