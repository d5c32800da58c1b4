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

/** Loads the open appointments that technicians can take (the pool), near the user or near a selected place. */
export function usePooledAppointmentList() {
  const ownPlace = shallowRef<Place>()
  const picked = shallowRef<Place>()
  const place = computed(() => picked.value ?? ownPlace.value)
  const sort = shallowRef<'asc' | 'desc'>('asc')
  /** Ids of the selected services, separated by commas. Empty for all services. */
  const projects = shallowRef('')

  // The list is loaded after the phone has been located. If locating fails, the list is loaded without a position.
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
    // The list is also reloaded when the user becomes a bookable technician, because only bookable technicians can take
    // appointments.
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
