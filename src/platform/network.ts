import { channel } from './events'

/** Emitted when a back end has answered again after a time without. */
export const reconnected = channel()

let isCut = false

/** Takes note of how each request ends. */
export function noteAnswer(isConnected: boolean): void {
  if (isConnected && isCut) queueMicrotask(reconnected.emit)
  isCut = !isConnected
}

/** Whether nothing can be sent now. Where it can, it may still not arrive. */
export const isOffline = () => globalThis.navigator?.onLine === false

globalThis.addEventListener?.('online', () => {
  if (isCut) reconnected.emit()
})
