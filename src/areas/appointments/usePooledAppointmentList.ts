import { computed, shallowRef, watch } from 'vue'
import type { Page } from '@/api/reply'
import type { PickedPlace } from '@/components/pickers/PlaceSheet.vue'
import { tryBriefly } from '@/components/requests/lostAnswers'
import { usePagedList } from '@/components/requests/usePagedList'
import type { Failure } from '@/platform/failure'
import { onForeground } from '@/platform/foreground'
import { isLocationForbidden } from '@/platform/location'
import type { Position } from '@/platform/location'
import { GetWorkLocation, formatAddress } from '@/platform/position'
import { ownBookableSubject } from '@/store/records'
import { getPooledOrders } from './api/pool'

/** Milliseconds that the list waits for the user's position. */
const POSITION_TIMEOUT = 2000

/** Loads the open appointments that technicians can take (the pool), near the user or near a selected place. */
export function usePooledAppointmentList() {
  const ownPosition = shallowRef<Position>()
  /** Address of `ownPosition`. Empty until the map service has responded. */
  const ownAddress = shallowRef('')
  const picked = shallowRef<PickedPlace>()
  const place = computed(
    () =>
      picked.value ??
      (ownPosition.value && { ...ownPosition.value, name: ownAddress.value, address: ownAddress.value }),
  )
  const sort = shallowRef<'asc' | 'desc'>('asc')
  /** Ids of the selected services, separated by commas. Empty for all services. */
  const projects = shallowRef('')

  /** Label of the place while its address is unknown. */
  const placeHint = shallowRef('获取位置中')
  const locate = () =>
    // To sort the appointments by distance, a rough position is enough.
    GetWorkLocation({ sufficientAccuracy: 3000 }).then(
      ({ address, ...position }) => {
        ownPosition.value = position
        placeHint.value = '当前位置'
        void tryBriefly(() => address).then((found) => {
          if (ownPosition.value === position)
            ownAddress.value = found ? formatAddress({ ...found, poiName: '' }) : ''
        })
      },
      (failure: Failure) =>
        // If the user has refused the permission, he already knows why there is no position.
        (placeHint.value = failure.isShownToUser ? '请选择地址' : '未获取到定位，请选择地址'),
    )
  // The user may have driven on while the app was in the background.
  onForeground(async () => void (picked.value || (await isLocationForbidden()) || locate()))
  // The list waits for the position for a short time, and is then loaded without it.
  let waiting: Promise<unknown> | undefined = Promise.race([
    locate(),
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

  // If a new position is found after the list has been loaded, the list is sorted again.
  watch(ownPosition, () => waiting || picked.value || list.refresh(), { flush: 'sync' })

  function pick(next: PickedPlace) {
    const { latitude, longitude } = place.value ?? {}
    const isElsewhere = next.latitude !== latitude || next.longitude !== longitude
    if (next.name && isElsewhere) picked.value = next
  }

  return { place, placeHint, pick, sort, projects, list }
}

export type PooledAppointmentList = ReturnType<typeof usePooledAppointmentList>
