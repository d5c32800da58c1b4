import { computed, shallowRef } from 'vue'
import type { Ref } from 'vue'
import { today } from '@/common/dates'
import { platformDay } from './clock'

const daysNow = () => `${today()} ${platformDay()}`
const days = shallowRef(daysNow())
const look = () => void (days.value = daysNow())
// A timer for midnight would sleep with the phone.
setInterval(look, 60_000)
globalThis.document?.addEventListener('visibilitychange', look)

/** Today's date. What is drawn with it is drawn anew the next day: pages stay open overnight. */
export function currentDay(): string {
  void days.value
  return today()
}

/** The same for what back ends are asked for: `platformDay` that moves on. */
export function currentPlatformDay(): string {
  void days.value
  return platformDay()
}

/** What stands for today, or for its month, until somebody chooses another: `useCurrent(monthOf)`. */
export function useCurrent<Value>(valueOfDay: (day: string) => Value): Ref<Value> {
  const chosen = shallowRef<Value>()
  return computed({
    get: () => chosen.value ?? valueOfDay(currentPlatformDay()),
    set: (value) => void (chosen.value = value),
  })
}
