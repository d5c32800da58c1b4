import { onScopeDispose, shallowRef, watch } from 'vue'
import type { Ref } from 'vue'

/** Returns the entered text after the user has stopped typing for 600 ms. Used by searches that start automatically. */
export function useDebounced(typed: Readonly<Ref<string>>): Ref<string> {
  const settled = shallowRef(typed.value)
  let pause: ReturnType<typeof setTimeout> | undefined
  watch(typed, (text) => {
    clearTimeout(pause)
    pause = setTimeout(() => (settled.value = text), 600)
  })
  onScopeDispose(() => clearTimeout(pause))
  return settled
}
