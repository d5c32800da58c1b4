import { computed, ref } from 'vue'
import type { Departure } from './records/departure'
import { useWorkerPosition } from './useWorkerPosition'

/** Provides the place from which the user sets out. The default is the current position. */
export function useDeparturePlace() {
  const { position, hint, validatePlace, waitForPosition } = useWorkerPosition('点击选择地点')
  const found = computed((): Departure => {
    const { name, address, coordinate } = position
    const [longitude, latitude] = coordinate.split(',').map(Number)
    return name ? { name, address, longitude, latitude } : { address }
  })
  /** Place or address that the user has entered instead of the current position. */
  const changes = ref<Partial<Departure>>({})
  const departure = computed({
    get: () => ({ ...found.value, ...changes.value }),
    // If the user has only changed the address, the rest still comes from the current position.
    set: ({ address, ...place }) =>
      (changes.value = place.name === found.value.name ? { address } : { address, ...place }),
  })
  return {
    departure,
    changes,
    hint: computed(() => (changes.value.name ? '' : hint.value)),
    validateDeparture: () => validatePlace(departure.value),
    /** Like `waitForPosition`, but doesn't wait if the user has selected a place. */
    waitForDeparture: async () => changes.value.name || (await waitForPosition()),
  }
}
