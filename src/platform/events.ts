import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * Creates an event that one page or module emits and another one listens to. Export the event from a module that both import.
 * Listeners that are added during the setup of a page are removed when the page closes.
 */
export function createEventChannel<Value = void>() {
  const listeners = new Set<(value: Value) => void>()
  return {
    emit(value: Value): void {
      for (const listener of [...listeners]) listener(value)
    },
    on(listener: (value: Value) => void): () => void {
      listeners.add(listener)
      const off = () => void listeners.delete(listener)
      if (getCurrentScope()) onScopeDispose(off)
      return off
    },
  }
}
