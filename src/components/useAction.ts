import { shallowRef } from 'vue'
import type { Ref } from 'vue'

/** What a button does, one at a time: a tap while it is under way does nothing. `busy` is for the button to show it. */
export function useAction<Args extends unknown[]>(
  run: (...args: Args) => unknown,
): {
  act: (...args: Args) => Promise<void>
  busy: Ref<boolean>
} {
  const busy = shallowRef(false)
  async function act(...args: Args) {
    if (busy.value) return
    busy.value = true
    try {
      await run(...args)
    } finally {
      busy.value = false
    }
  }
  return { act, busy }
}
