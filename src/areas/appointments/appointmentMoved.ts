import { channel } from '@/platform/events'

/** An appointment has moved on: lists that show it ask again. */
export const appointmentMoved = channel()
