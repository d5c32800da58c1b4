import { shallowReactive } from 'vue'
import { Failure } from '@/platform/failure'
import { GetWorkLocation, formatAddress } from '@/platform/position'

/** Milliseconds to wait for the phone's position when a teacher signs in for a lesson. */
const POSITION_TIMEOUT = 8000

/** Position from which a teacher signs in for a lesson. If the position or address can't be found, signing in still works. */
export function useSignInPosition() {
  const position = shallowReactive({
    lat: '' as number | '',
    lng: '' as number | '',
    address: '',
    isBeingFound: false,
  })

  async function readPosition() {
    position.isBeingFound = true
    try {
      const { latitude, longitude, address } = await GetWorkLocation()
      Object.assign(position, {
        lat: latitude,
        lng: longitude,
        address: address ? formatAddress(address) : '',
      })
    } catch (failure) {
      if (!(failure instanceof Failure)) throw failure
    } finally {
      position.isBeingFound = false
    }
  }
  let reading = readPosition()

  return {
    position,
    locate: () => void (position.isBeingFound || (reading = readPosition())),
    /** Waits for the position until the timeout. Returns empty values if the position is still unknown. */
    async waitForPosition() {
      await Promise.race([reading, new Promise((done) => setTimeout(done, POSITION_TIMEOUT))])
      return { lat: position.lat, lng: position.lng }
    },
  }
}
