import { channel } from '@/platform/events'

/** The address of a signature that a customer has just saved. */
export const updateData = channel<string>()
