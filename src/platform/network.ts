import { createEventChannel } from './events'

/** Emitted when a back end has answered again after a time without. */
export const reconnected = createEventChannel()

let isDisconnected = false

/** Takes note of how each request ends. */
export function updateConnectionState(isConnected: boolean): void {
  if (isConnected && isDisconnected) queueMicrotask(reconnected.emit)
  isDisconnected = !isConnected
}

/** Whether nothing can be sent now. Where it can, it may still not arrive. */
export const isOffline = (): boolean => globalThis.navigator?.onLine === false

globalThis.addEventListener?.('online', () => {
  if (isDisconnected) reconnected.emit()
})
