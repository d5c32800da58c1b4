import { computed, shallowRef } from 'vue'
import type { Ref } from 'vue'
import { ReplyError } from '@/api/reply'
import { isEmpty } from '@/common/codes'
import { useRecord } from '@/components/requests/useRecord'
import { config } from '@/config'
import type { Failure } from '@/platform/failure'
import { readPosition } from '@/platform/location'
import type { Position } from '@/platform/location'
import { findPlacesNear, searchPlaces } from '@/platform/mapService'
import type { MapPlace, MapPoint } from '@/platform/mapService'
import type { KnownPlace } from './PlaceSheet.vue'

/** Rounds coordinates to about 10 cm. */
const roundDegrees = (degrees: number) => Number(degrees.toFixed(6))

export const toRoundedPoint = ({
  latitude,
  longitude,
}: Position): { latitude: number; longitude: number } => ({
  latitude: roundDegrees(latitude),
  longitude: roundDegrees(longitude),
})

/**
 * Returns the places that match the search text. Without a text, returns places near the known place or, if no place is known,
 * near the user.
 */
export function usePlaceSearch(
  searchText: Readonly<Ref<string>>,
  { latitude, longitude }: KnownPlace,
  region?: string,
) {
  const hasService = Boolean(config.map_global_key)
  const isKnown = !isEmpty(latitude) && !isEmpty(longitude)
  const centre = shallowRef(isKnown ? ({ latitude, longitude } as MapPoint) : undefined)
  const isLost = shallowRef(false)
  if (!isKnown && hasService)
    readPosition({ gcj02: true }).then(
      (position) => (centre.value = toRoundedPoint(position)),
      () => (isLost.value = true),
    )

  function ask(): Promise<MapPlace[]> | undefined {
    if (searchText.value) return searchPlaces(searchText.value, { region, near: centre.value })
    if (centre.value) return findPlacesNear(centre.value)
    return isLost.value ? Promise.resolve([]) : undefined
  }

  const places = useRecord(
    () =>
      ask()?.then(
        (data) => ({ data }),
        (error: Failure) => {
          if (error.errMsg.startsWith('request:')) throw error
          throw new ReplyError('地图服务暂不可用，请手动填写地址')
        },
      ),
    { reloadOn: () => searchText.value || centre.value || isLost.value },
  )
  const emptyText = computed(() => {
    if (searchText.value) return '没有找到相关地点，请换个词或手动填写'
    return isLost.value ? '未能获取您的位置，请搜索或手动填写' : '附近没有找到地点，请搜索或手动填写'
  })
  return { hasService, centre, places, emptyText }
}
