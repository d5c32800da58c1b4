import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * An event between pages: a module exports the channel, one page emits, another listens.
 * A listener taken on while a page is set up ends with that page.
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
