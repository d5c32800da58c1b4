import { computed, ref } from 'vue'
import type { Departure } from './records/departure'
import { useWorkerPosition } from './useWorkerPosition'

/** From where somebody sets out: where he is now, unless he says otherwise. */
export function useDeparturePlace() {
  const { position } = useWorkerPosition()
  const found = computed((): Departure => {
    const { name, address, coordinate } = position
    const [longitude, latitude] = coordinate.split(',').map(Number)
    return name ? { name, address, longitude, latitude } : { address }
  })
  /** What he has picked or typed in place of what was found. */
  const changes = ref<Partial<Departure>>({})
  const departure = computed({
    get: () => ({ ...found.value, ...changes.value }),
    set: (departure) => (changes.value = departure),
  })
  return { departure, changes }
}
