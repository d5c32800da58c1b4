import { computed, shallowRef } from 'vue'
import type { Ref } from 'vue'
import { today } from '@/common/dates'
import { serverToday } from './serverTime'

const readDays = () => `${today()} ${serverToday()}`
const days = shallowRef(readDays())
const updateDays = () => void (days.value = readDays())
// A timer for midnight would sleep with the phone.
setInterval(updateDays, 60_000)
globalThis.document?.addEventListener('visibilitychange', updateDays)

/** Today's date. What is drawn with it is drawn anew the next day: pages stay open overnight. */
export function reactiveToday(): string {
  void days.value
  return today()
}

/** The same for what back ends are asked for: `serverToday` that moves on. */
export function reactiveServerToday(): string {
  void days.value
  return serverToday()
}

/** What stands for today, or for its month, until somebody chooses another: `useDefaultFromToday(monthOf)`. */
export function useDefaultFromToday<Value>(valueOfDay: (day: string) => Value): Ref<Value> {
  const chosen = shallowRef<Value>()
  return computed({
    get: () => chosen.value ?? valueOfDay(reactiveServerToday()),
    set: (value) => void (chosen.value = value),
  })
}
