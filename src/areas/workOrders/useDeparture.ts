import { computed, ref } from 'vue'
import type { Departure } from './records/departure'
import { useStepPosition } from './useStepPosition'

/** From where somebody sets out: where he is now, unless he says otherwise. */
export function useDeparture() {
  const { position } = useStepPosition()
  const found = computed((): Departure => {
    const { name, address, coordinate } = position
    const [longitude, latitude] = coordinate.split(',').map(Number)
    return name ? { name, address, longitude, latitude } : { address }
  })
  /** What he has picked or typed in place of what was found. */
  const own = ref<Partial<Departure>>({})
  const departure = computed({
    get: () => ({ ...found.value, ...own.value }),
    set: (departure) => (own.value = departure),
  })
  return { departure, own }
}
