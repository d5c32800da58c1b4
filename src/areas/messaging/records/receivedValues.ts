import { parseWebUrl } from '@/platform/addresses'
import type { MapPoint } from '@/platform/mapService'

// These functions check the fields of received chat messages, because other people's apps can send values of any type.

export const textOrEmpty = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : ''

/**
 * Returns the URL of a picture, sound or video if it is safe: a web address, or a local file in the user's own unsent message.
 */
export const safeMediaAddress = (address: unknown, isMine = false): string | undefined =>
  isMine && textOrEmpty(address).startsWith('blob:')
    ? textOrEmpty(address)
    : parseWebUrl(textOrEmpty(address))

/** Returns the aspect ratio (width / height) for showing a picture: between 0.4 and 2.5, or 1 if the size is unknown. */
export function clampedPictureAspectRatio(width: unknown, height: unknown): number {
  const shape = Number(width) / Number(height)
  return shape > 0 ? Math.min(Math.max(shape, 0.4), 2.5) : 1
}

export function toMapPoint(place: { latitude: unknown; longitude: unknown }): MapPoint | undefined {
  const latitude = Number.parseFloat(textOrEmpty(place.latitude))
  const longitude = Number.parseFloat(textOrEmpty(place.longitude))
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180 ? { latitude, longitude } : undefined
}
