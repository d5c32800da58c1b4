import { onScopeDispose, shallowRef, watch } from 'vue'
import type { Ref } from 'vue'

/** What stands in a field once nobody has typed for 600 ms: for searches that answer by themselves. */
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
