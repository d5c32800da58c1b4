import { shallowReactive } from 'vue'
import { Failure } from '@/platform/failure'
import { GetWorkLocation, formatAddress } from '@/platform/position'

/** How long a sign-in waits for a position that is still being found. */
const POSITION_TIMEOUT = 5000

/** Where a teacher signs in. Without a position, and without its address, he still can. */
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
    /** As far as it is known by now. */
    async waitForPosition() {
      await Promise.race([reading, new Promise((done) => setTimeout(done, POSITION_TIMEOUT))])
      return { lat: position.lat, lng: position.lng }
    },
  }
}
