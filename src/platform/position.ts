import { confirm, showAlert, toast, toastAfterCurrent } from './dialogs'
import { Failure, markAsShown } from './failure'
import { toGcj02 } from './gcj02'
import { findLocationProblem, readPosition } from './location'
import type { Position } from './location'
import { reverseGeocoder } from './mapService'
import type { ReverseGeocoderReply } from './mapService'
import { storedRecord, storeValue } from './storage'
import { platform } from './system'
import { openLocationSettings } from './systemSettings'

export interface Address {
  province: string
  city: string
  district: string
  street: string
  streetNum: string
  poiName: string
}

export interface LocatedPosition extends Position {
  /** Address from the map service, which can need several seconds. Undefined if the map service doesn't know the address. */
  address: Promise<Address | undefined>
}

interface Options<Fallback> {
  /** Whether to return the coordinates of Chinese maps (GCJ-02) instead of GPS coordinates (WGS-84). */
  gcj02?: boolean
  highAccuracy?: boolean
  /** Accuracy in metres at which the app doesn't wait for a more exact position. */
  sufficientAccuracy?: number
  /** Whether to offer the phone's settings if the user has permanently refused the location permission. */
  offersSettings?: boolean
  /** Value to return if the position can't be read. */
  fallback?: Fallback
}

/**
 * Reads the current position, and requests its address. If the position can't be read, tells the user the reason and offers the
 * phone's settings.
 */
async function locateUser<Fallback = never>(options: Options<Fallback>): Promise<LocatedPosition | Fallback> {
  const { gcj02, highAccuracy, sufficientAccuracy, offersSettings, fallback } = options
  const barrier = await findLocationProblem()
  if (platform === 'ios' && barrier) {
    if (!fallback) return showLocationSettings('请打开定位服务功能')
    await offerSettings('为了提供更好的功能应用体验，请打开定位服务功能', { cancelText: '暂不打开' })
    return fallback
  }
  // Only a switched-off location service ends here. If the permission is denied, the app continues, because Android may still ask
  // the user for it.
  if (barrier === 'service off') return showLocationSettings('请打开手机定位服务权限后重新进入')

  try {
    const position = await readPosition({ gcj02, highAccuracy, sufficientAccuracy })
    const address = reverseGeocoder(gcj02 ? position : toGcj02(position))
      .then(toAddress)
      .catch(() => undefined)
    return { ...position, address }
  } catch (error) {
    const { errMsg } = error as Failure
    if (fallback) {
      toast('访问位置被拒绝，为了你的体验建议开启定位权限', { time: 3000 })
      return fallback
    }
    if (!errMsg.includes('auth deny')) throw error
    if (offersSettings && errMsg.endsWith('for good'))
      void offerSettings('获取定位失败，是否给应用授权打开定位')
    else toastAfterCurrent('访问位置被拒绝')
    throw markAsShown(error as Failure)
  }
}

async function showLocationSettings(message: string): Promise<never> {
  await showAlert(message)
  void openLocationSettings()
  throw markAsShown(new Failure('打开GPS'))
}

async function offerSettings(question: string, texts?: { cancelText: string }): Promise<void> {
  if (await confirm(question, '去设置', texts)) void openLocationSettings()
}

function toAddress({ result }: ReverseGeocoderReply): Address {
  const {
    province = '',
    city = '',
    district = '',
    street = '',
    street_number = '',
  } = result.address_component
  const name = result.formatted_addresses?.rough ?? ''
  return {
    ...{ province, city, district, street },
    // Some responses repeat the street in the street number, and the address in the name of the place. The repetitions are
    // removed.
    streetNum: street_number.replace(street, ''),
    poiName: result.address.includes(name) ? '' : name,
  }
}

export const GetLocation = (): Promise<LocatedPosition> => locateUser({})

/** Returns the address as one line. */
export const formatAddress = ({ province, city, district, street, streetNum, poiName }: Address): string =>
  [province, city, district, street, streetNum, poiName].join('')

/** Returns the user's position in the coordinates of Chinese maps (GCJ-02). */
export const GetWorkLocation = ({ sufficientAccuracy = 30 } = {}): Promise<LocatedPosition> =>
  locateUser({ gcj02: true, highAccuracy: true, sufficientAccuracy, offersSettings: true })

/**
 * Position to use if the real position can't be read. Don't change these values, although the address is in Beijing and the
 * coordinates are in Guangzhou.
 */
const fallbackPosition = { latitude: 23.13534, longitude: 113.27143, address: '北京市通州区北京市人民政府' }

interface StoredPosition extends Pick<Position, 'latitude' | 'longitude'> {
  address?: Address | string
  /** Time when the app began to read the position, in epoch milliseconds. */
  timestamp?: number
}

/** Returns the stored position. Reads the position again if the stored one is older than `maximumAge` milliseconds. */
export async function getUserLocationInterval(
  { isHighAccuracy = false } = {},
  maximumAge = 60_000,
): Promise<StoredPosition> {
  const stored = storedRecord<StoredPosition>('user_location')
  const timestamp = Date.now()
  if (stored && timestamp - (stored.timestamp ?? 0) < Math.max(maximumAge, 0)) return stored
  const position = await locateUser({ highAccuracy: isHighAccuracy, fallback: fallbackPosition })
  const renewed =
    position === fallbackPosition
      ? { ...fallbackPosition, timestamp }
      : { ...stored, ...position, address: (await position.address) ?? stored?.address, timestamp }
  storeValue('user_location', renewed)
  return renewed
}
