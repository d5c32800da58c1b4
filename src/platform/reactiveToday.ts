import { computed, shallowRef } from 'vue'
import type { Ref } from 'vue'
import { today } from '@/common/dates'
import { serverToday } from './serverTime'

const readDays = () => `${today()} ${serverToday()}`
const days = shallowRef(readDays())
const updateDays = () => void (days.value = readDays())
// Checks the date every minute, because a timer for midnight would stop while the phone sleeps.
setInterval(updateDays, 60_000)
globalThis.document?.addEventListener('visibilitychange', updateDays)

/** Returns today's date. Components that show the date are rendered again the next day, because pages can stay open overnight. */
export function reactiveToday(): string {
  void days.value
  return today()
}

/** Like `reactiveToday`, but returns the date according to the clock of the back ends. Use this date in requests. */
export function reactiveServerToday(): string {
  void days.value
  return serverToday()
}

/**
 * Returns a default value that depends on today's date, e.g. the current month: `useDefaultFromToday(monthOfDay)`. The value
 * changes at midnight, unless the user has selected another one.
 */
export function useDefaultFromToday<Value>(valueOfDay: (day: string) => Value): Ref<Value> {
  const chosen = shallowRef<Value>()
  return computed({
    get: () => chosen.value ?? valueOfDay(reactiveServerToday()),
    set: (value) => void (chosen.value = value),
  })
}
