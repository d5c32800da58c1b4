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

interface Address {
  province: string
  city: string
  district: string
  street: string
  streetNum: string
  poiName: string
}

export interface LocatedPosition extends Position {
  /** Missing when the map service does not tell it. */
  address?: Address
}

interface Options<Fallback> {
  /** In the coordinates of Chinese maps instead of the satellites'. */
  gcj02?: boolean
  highAccuracy?: boolean
  /** Offers the settings to a user whom the phone no longer asks. */
  offersSettings?: boolean
  /** Stands in for a position that cannot be had. */
  fallback?: Fallback
}

/** One reading with its address. The user is told what is in its way, and led to the phone's settings. */
async function locateUser<Fallback = never>(options: Options<Fallback>): Promise<LocatedPosition | Fallback> {
  const { gcj02, highAccuracy, offersSettings, fallback } = options
  const barrier = await findLocationProblem()
  if (platform === 'ios' && barrier) {
    if (!fallback) return showLocationSettings('请打开定位服务功能')
    await offerSettings('为了提供更好的功能应用体验，请打开定位服务功能', { cancelText: '暂不打开' })
    return fallback
  }
  // Android may still ask for what was denied.
  if (barrier === 'service off') return showLocationSettings('请打开手机定位服务权限后重新进入')

  try {
    const position = await readPosition({ gcj02, highAccuracy })
    // Phones know no addresses, and a position is of use without one.
    const address = await reverseGeocoder(gcj02 ? position : toGcj02(position))
      .then(toAddress)
      .catch(() => undefined)
    return { ...position, ...(address && { address }) }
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
    // Both may repeat what stands before them.
    streetNum: street_number.replace(street, ''),
    poiName: result.address.includes(name) ? '' : name,
  }
}

export const GetLocation = (): Promise<LocatedPosition> => locateUser({})

/** An address in one line. */
export const formatAddress = ({ province, city, district, street, streetNum, poiName }: Address): string =>
  [province, city, district, street, streetNum, poiName].join('')

/** Where a worker or a teacher is, as places on a Chinese map are given. */
export const GetWorkLocation = (): Promise<LocatedPosition> =>
  locateUser({ gcj02: true, highAccuracy: true, offersSettings: true })

/** The point does not lie at the address; both are delivered as they are. */
const fallbackPosition = { latitude: 23.13534, longitude: 113.27143, address: '北京市通州区北京市人民政府' }

interface StoredPosition extends Pick<Position, 'latitude' | 'longitude'> {
  address?: Address | string
  /** When the reading began, in epoch milliseconds. */
  timestamp?: number
}

/** The position that the app keeps, read anew when it is older than `maximumAge` milliseconds. */
export async function getUserLocationInterval(
  { isHighAccuracy = false } = {},
  maximumAge = 60_000,
): Promise<StoredPosition> {
  const stored = storedRecord<StoredPosition>('user_location')
  const timestamp = Date.now()
  if (stored && timestamp - (stored.timestamp ?? 0) < Math.max(maximumAge, 0)) return stored
  const position = await locateUser({ highAccuracy: isHighAccuracy, fallback: fallbackPosition })
  const renewed = { ...(position !== fallbackPosition && stored), ...position, timestamp }
  storeValue('user_location', renewed)
  return renewed
}
