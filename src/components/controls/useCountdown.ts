import { onScopeDispose, shallowRef } from 'vue'
import type { Ref } from 'vue'

/**
 * Counts down seconds, e.g. until the user can request another SMS code. Uses the clock, because timers stop while the phone
 * sleeps.
 */
export function useCountdown(): { left: Readonly<Ref<number>>; start: (seconds: number) => void } {
  const left = shallowRef(0)
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)

  function start(seconds: number) {
    stop()
    const ends = Date.now() + 1000 * seconds
    left.value = seconds
    timer = setInterval(() => {
      left.value = Math.max(Math.ceil((ends - Date.now()) / 1000), 0)
      if (!left.value) stop()
    }, 500)
  }
  onScopeDispose(stop)
  return { left, start }
}
