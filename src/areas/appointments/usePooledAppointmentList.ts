import { computed, shallowRef, watch } from 'vue'
import type { Page } from '@/api/reply'
import type { PickedPlace } from '@/components/pickers/PlaceSheet.vue'
import { usePagedList } from '@/components/requests/usePagedList'
import type { Failure } from '@/platform/failure'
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

/** Milliseconds that the list waits for the user's position. */
const POSITION_TIMEOUT = 2000

/** Loads the open appointments that technicians can take (the pool), near the user or near a selected place. */
export function usePooledAppointmentList() {
  const ownPlace = shallowRef<Place>()
  const picked = shallowRef<Place>()
  const place = computed(() => picked.value ?? ownPlace.value)
  const sort = shallowRef<'asc' | 'desc'>('asc')
  /** Ids of the selected services, separated by commas. Empty for all services. */
  const projects = shallowRef('')

  /** Whether no position was found. False if the user already knows the reason, e.g. because he has refused the permission. */
  const isLost = shallowRef(false)
  // To sort the appointments by distance, a rough position is enough.
  const located = GetWorkLocation({ sufficientAccuracy: 3000 }).then(
    (position) => (ownPlace.value = toPlace(position)),
    (failure: Failure) => (isLost.value = !failure.isShownToUser),
  )
  // The list waits for the position for a short time, and is then loaded without it.
  let waiting: Promise<unknown> | undefined = Promise.race([
    located,
    new Promise((done) => setTimeout(done, POSITION_TIMEOUT)),
  ]).finally(() => (waiting = undefined))

  function load(page: Page) {
    const { latitude, longitude } = place.value ?? {}
    return getPooledOrders(page, {
      sort: sort.value,
      ...(latitude && longitude && { latitude, longitude }),
      ...(projects.value && { project_id: projects.value }),
    })
  }
  const list = usePagedList({
    load: (page) => waiting?.then(() => load(page)) ?? load(page),
    key: 'order_id',
    // The list is also reloaded when the user becomes a bookable technician, because only bookable technicians can take
    // appointments.
    reloadOn: [picked, sort, projects, () => ownBookableSubject().id],
  })

  // If the position is found after the list has been loaded, the list is sorted again.
  watch(ownPlace, () => waiting || picked.value || list.refresh(), { flush: 'sync' })

  function pick(next: PickedPlace) {
    const { latitude, longitude } = place.value ?? {}
    const isElsewhere = next.latitude !== latitude || next.longitude !== longitude
    if (next.name && isElsewhere) picked.value = next
  }

  return { place, isLost, pick, sort, projects, list }
}

export type PooledAppointmentList = ReturnType<typeof usePooledAppointmentList>
