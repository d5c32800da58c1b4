import { config } from '@/config'
import { Failure } from './failure'
import { send } from './http'

type Part = 'province' | 'city' | 'district' | 'street' | 'street_number'

export interface MapAnswer {
  /** 0 is success. */
  status: number
  result: {
    address: string
    /** `rough` names the place in a few words. */
    formatted_addresses?: { rough?: string }
    address_component: Partial<Record<Part, string>>
  }
}

/** The address of a place, which is given in the coordinates of Chinese maps. */
export async function reverseGeocoder(place: { latitude: number; longitude: number }): Promise<MapAnswer> {
  const { mapPath, map_global_key: key } = config
  if (!key) throw new Failure('reverseGeocoder:fail no key')
  const { data } = await send<MapAnswer>({
    url: `${mapPath}/ws/geocoder/v1/`,
    data: { location: `${place.latitude},${place.longitude}`, key, get_poi: 0 },
    timeout: 10_000,
  })
  if (data?.status !== 0) throw new Failure(`reverseGeocoder:fail status ${data?.status}`, { cause: data })
  return data
}
