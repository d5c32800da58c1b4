import { shallowRef } from 'vue'
import { today } from '@/common/dates'

const day = shallowRef(today())
// A timer for midnight would sleep with the phone.
setInterval(() => (day.value = today()), 60_000)

/** Today's date. What is drawn with it is drawn anew the next day: pages stay open overnight. */
export function currentDay(): string {
  void day.value
  return today()
}
