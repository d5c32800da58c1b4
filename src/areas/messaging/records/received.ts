import { webAddress } from '@/platform/addresses'
import type { MapPoint } from '@/platform/mapService'

// Messages come from strangers, whose apps may put anything in the place of a text, a number or an address.

export const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : ''

/** Where a picture, a voice or a video lies: on the web, or on this phone while one of the user's own is on its way. */
export const mediaAddress = (address: unknown, isMine = false): string | undefined =>
  isMine && textOf(address).startsWith('blob:') ? textOf(address) : webAddress(textOf(address))

/** How wide a picture is drawn for its height. A square without sizes; of a very long or very wide one, its middle. */
export function shapeOf(width: unknown, height: unknown): number {
  const shape = Number(width) / Number(height)
  return shape > 0 ? Math.min(Math.max(shape, 0.4), 2.5) : 1
}

export function pointOf(place: { latitude: unknown; longitude: unknown }): MapPoint | undefined {
  const latitude = Number.parseFloat(textOf(place.latitude))
  const longitude = Number.parseFloat(textOf(place.longitude))
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180 ? { latitude, longitude } : undefined
}
