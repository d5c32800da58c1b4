import { queryText } from '@/common/query'
import { config } from '@/config'
import { Failure } from './failure'
import { sendHttpRequest } from './http'

type Part = 'province' | 'city' | 'district' | 'street' | 'street_number'

/** A point in the coordinates of Chinese maps (GCJ-02). Some records contain the numbers as text. */
export interface MapPoint {
  latitude: number | string
  longitude: number | string
}

export interface ReverseGeocoderReply {
  /** 0 means success. All other values are errors. */
  status: number
  result: {
    address: string
    /** `rough` is a short description of the place. */
    formatted_addresses?: { rough?: string }
    address_component: Partial<Record<Part, string>>
    /** Places nearby. Only included if the request contains `get_poi`. */
    pois?: ApiPlace[] | null
  }
}

interface ApiPlace {
  id: string
  title: string
  address?: string
  location: { lat: number; lng: number }
  /** Distance in metres from the given point. */
  _distance?: number
}

export interface MapPlace {
  id: string
  name: string
  address: string
  latitude: number
  longitude: number
  /** Distance in metres from the point of the search. */
  distance?: number
}

async function requestMapService<Answer extends { status: number }>(
  request: string,
  path: string,
  query: object,
): Promise<Answer> {
  const { mapPath, map_global_key: key } = config
  if (!key) throw new Failure(`${request}:fail no key`)
  const { data } = await sendHttpRequest<Answer>({
    url: `${mapPath}/ws/${path}`,
    data: { ...query, key },
    timeout: 10_000,
  })
  if (data?.status !== 0) throw new Failure(`${request}:fail status ${data?.status}`, { cause: data })
  return data
}

const toLatLngText = ({ latitude, longitude }: MapPoint) => `${latitude},${longitude}`

const toMapPlace = ({ id, title, address, location, _distance }: ApiPlace): MapPlace => ({
  id,
  name: title,
  address: address || title,
  latitude: location.lat,
  longitude: location.lng,
  distance: _distance,
})

const requestAddress = (point: MapPoint, get_poi: 0 | 1) =>
  requestMapService<ReverseGeocoderReply>('reverseGeocoder', 'geocoder/v1/', {
    location: toLatLngText(point),
    get_poi,
  })

/** Returns the address of a point. */
export const reverseGeocoder = (point: MapPoint): Promise<ReverseGeocoderReply> => requestAddress(point, 0)

/** Returns places around a point, e.g. shops and buildings, nearest first. */
export const findPlacesNear = async (point: MapPoint): Promise<MapPlace[]> =>
  ((await requestAddress(point, 1)).result.pois ?? []).map(toMapPlace)

/** Returns the URL of a map image with the point in the centre. Returns undefined if the app has no key for the map service. */
export const staticMapUrl = (point: MapPoint): string | undefined =>
  config.map_global_key &&
  `${config.mapPath}/ws/staticmap/v2/?${queryText({
    center: toLatLngText(point),
    zoom: 16,
    size: '343*120',
    scale: 2,
    key: config.map_global_key,
  })}`

/** Searches for places by part of their name or address. Places in the region and near the point come first. */
export async function searchPlaces(
  keyword: string,
  { region, near }: { region?: string; near?: MapPoint } = {},
): Promise<MapPlace[]> {
  const query = { keyword, region: region || undefined, location: near && toLatLngText(near) }
  const { data } = await requestMapService<{ status: number; data?: ApiPlace[] | null }>(
    'searchPlaces',
    'place/v1/suggestion',
    query,
  )
  return (data ?? []).map(toMapPlace)
}
