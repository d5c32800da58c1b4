import { channel } from '@/platform/events'

/** Emitted when goods have been saved, so that the lists below that page show it. */
export const goodsChanged = channel()
