import { createEventChannel } from '@/platform/events'

/** Somebody has decided on a fault report. */
export const opera = createEventChannel()
