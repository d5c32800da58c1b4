import { computed, shallowRef } from 'vue'
import { GetWorkLocation } from '@/common/position'
import type { LocatedPosition } from '@/common/position'
import type { PickedPlace } from '@/components/PlaceSheet.vue'
import { usePagedList } from '@/components/usePagedList'
import { getPool } from './api/pool'
import { appointmentMoved } from './appointmentMoved'

type Place = Pick<PickedPlace, 'name' | 'address' | 'latitude' | 'longitude'>

function placeOf({ latitude, longitude, address }: LocatedPosition): Place {
  const { province, city, district, street, streetNum } = address ?? {}
  const name = [province, city, district, street, streetNum].join('')
  return { name, address: name, latitude, longitude }
}

/** The orders that shops have left for technicians, around the user or a place that he has picked. */
export function useOrderPool() {
  const here = shallowRef<Place>()
  const picked = shallowRef<Place>()
  const place = computed(() => picked.value ?? here.value)
  const sort = shallowRef<'asc' | 'desc'>('asc')
  /** Ids of services, joined by commas; empty for all. */
  const projects = shallowRef('')

  // Without a position the pool is asked for as it is.
  const located = GetWorkLocation().then(
    (position) => void (here.value = placeOf(position)),
    () => undefined,
  )

  const list = usePagedList({
    async load(page) {
      await located
      const { latitude, longitude } = place.value ?? {}
      return getPool(page, {
        sort: sort.value,
        ...(latitude && longitude && { latitude, longitude }),
        ...(projects.value && { project_id: projects.value }),
      })
    },
    key: 'order_id',
    reloadOn: [picked, sort, projects],
  })
  appointmentMoved.on(list.refresh)

  function pick(next: PickedPlace) {
    const { latitude, longitude } = place.value ?? {}
    const isElsewhere = next.latitude !== latitude || next.longitude !== longitude
    if (next.name && isElsewhere) picked.value = next
  }

  return { place, pick, sort, projects, list }
}

export type OrderPool = ReturnType<typeof useOrderPool>
