import { computed, shallowRef } from 'vue'
import type { Page } from '@/api/reply'
import type { PickedPlace } from '@/components/pickers/PlaceSheet.vue'
import { usePagedList } from '@/components/requests/usePagedList'
import { GetWorkLocation } from '@/platform/position'
import type { LocatedPosition } from '@/platform/position'
import { ownBookableSubject } from '@/store/records'
import { getPooledOrders } from './api/pool'

type Place = Pick<PickedPlace, 'name' | 'address' | 'latitude' | 'longitude'>

function toPlace({ latitude, longitude, address }: LocatedPosition): Place {
  const { province, city, district, street, streetNum } = address ?? {}
  const name = [province, city, district, street, streetNum].join('')
  return { name, address: name, latitude, longitude }
}

/** The orders that shops have left for technicians, around the user or a place that he has picked. */
export function usePooledAppointmentList() {
  const ownPlace = shallowRef<Place>()
  const picked = shallowRef<Place>()
  const place = computed(() => picked.value ?? ownPlace.value)
  const sort = shallowRef<'asc' | 'desc'>('asc')
  /** Ids of services, joined by commas; empty for all. */
  const projects = shallowRef('')

  // Without a position the pool is asked for as it is.
  let locating: Promise<void> | undefined = GetWorkLocation()
    .then((position) => void (ownPlace.value = toPlace(position)))
    .catch(() => undefined)
    .finally(() => (locating = undefined))

  function load(page: Page) {
    const { latitude, longitude } = place.value ?? {}
    return getPooledOrders(page, {
      sort: sort.value,
      ...(latitude && longitude && { latitude, longitude }),
      ...(projects.value && { project_id: projects.value }),
    })
  }
  const list = usePagedList({
    load: (page) => locating?.then(() => load(page)) ?? load(page),
    key: 'order_id',
    // What may be grabbed depends on who asks.
    reloadOn: [picked, sort, projects, () => ownBookableSubject().id],
  })

  function pick(next: PickedPlace) {
    const { latitude, longitude } = place.value ?? {}
    const isElsewhere = next.latitude !== latitude || next.longitude !== longitude
    if (next.name && isElsewhere) picked.value = next
  }

  return { place, pick, sort, projects, list }
}

export type PooledAppointmentList = ReturnType<typeof usePooledAppointmentList>
