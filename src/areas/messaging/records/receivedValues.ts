import { parseWebUrl } from '@/platform/addresses'
import type { MapPoint } from '@/platform/mapService'

// Messages come from strangers, whose apps may put anything in the place of a text, a number or an address.

export const textOrEmpty = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : ''

/** Where a picture, a voice or a video lies: on the web, or on this phone while one of the user's own is on its way. */
export const safeMediaAddress = (address: unknown, isMine = false): string | undefined =>
  isMine && textOrEmpty(address).startsWith('blob:')
    ? textOrEmpty(address)
    : parseWebUrl(textOrEmpty(address))

/** How wide a picture is drawn for its height. A square without sizes; of a very long or very wide one, its middle. */
export function clampedPictureAspectRatio(width: unknown, height: unknown): number {
  const shape = Number(width) / Number(height)
  return shape > 0 ? Math.min(Math.max(shape, 0.4), 2.5) : 1
}

export function toMapPoint(place: { latitude: unknown; longitude: unknown }): MapPoint | undefined {
  const latitude = Number.parseFloat(textOrEmpty(place.latitude))
  const longitude = Number.parseFloat(textOrEmpty(place.longitude))
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180 ? { latitude, longitude } : undefined
}
