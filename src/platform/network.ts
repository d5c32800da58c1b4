import { createEventChannel } from './events'

/** Emitted when a back end has answered again after a time without. */
export const reconnected = createEventChannel()

let isDisconnected = false

/** Call it after each request: whether the server has answered. */
export function updateServerReachability(isReachable: boolean): void {
  if (isReachable && isDisconnected) queueMicrotask(reconnected.emit)
  isDisconnected = !isReachable
}

/** Whether nothing can be sent now. Where it can, it may still not arrive. */
export const isOffline = (): boolean => globalThis.navigator?.onLine === false

globalThis.addEventListener?.('online', () => {
  if (isDisconnected) reconnected.emit()
})
