import { createEventChannel } from './events'

/** Emitted after the connection was lost, as soon as a back end responds again or the phone is back online. */
export const reconnected = createEventChannel()

let isDisconnected = false

/** Records whether the server can be reached. Call this after each request. */
export function updateServerReachability(isReachable: boolean): void {
  if (isReachable && isDisconnected) queueMicrotask(reconnected.emit)
  isDisconnected = !isReachable
}

/** Whether the phone has no network. Requests can also fail if the phone has a network. */
export const isOffline = (): boolean => globalThis.navigator?.onLine === false

globalThis.addEventListener?.('online', () => {
  if (isDisconnected) reconnected.emit()
})
