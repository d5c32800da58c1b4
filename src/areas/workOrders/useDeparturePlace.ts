import { computed, ref } from 'vue'
import type { Departure } from './records/departure'
import { useWorkerPosition } from './useWorkerPosition'

/** Provides the place from which the user sets out. The default is the current position. */
export function useDeparturePlace() {
  const { position, hint } = useWorkerPosition('未获取到定位，点击选择地点')
  const found = computed((): Departure => {
    const { name, address, coordinate } = position
    const [longitude, latitude] = coordinate.split(',').map(Number)
    return name ? { name, address, longitude, latitude } : { address }
  })
  /** Place or address that the user has entered instead of the current position. */
  const changes = ref<Partial<Departure>>({})
  const departure = computed({
    get: () => ({ ...found.value, ...changes.value }),
    set: (departure) => (changes.value = departure),
  })
  return { departure, changes, hint }
}
