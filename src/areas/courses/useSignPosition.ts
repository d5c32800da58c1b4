import { shallowReactive } from 'vue'
import { Failure } from '@/platform/failure'
import { GetWorkLocation, placeName } from '@/platform/position'

/** How long a sign-in waits for a position that is still being found. */
const POSITION_TIMEOUT = 5000

/** Where a teacher signs in. Without a position, and without its address, he still can. */
export function useSignPosition() {
  const position = shallowReactive({
    lat: '' as number | '',
    lng: '' as number | '',
    address: '',
    isBeingFound: false,
  })

  async function read() {
    position.isBeingFound = true
    try {
      const { latitude, longitude, address } = await GetWorkLocation()
      Object.assign(position, { lat: latitude, lng: longitude, address: address ? placeName(address) : '' })
    } catch (failure) {
      if (!(failure instanceof Failure)) throw failure
    } finally {
      position.isBeingFound = false
    }
  }
  let reading = read()

  return {
    position,
    locate: () => void (position.isBeingFound || (reading = read())),
    /** As far as it is known by now. */
    async waitForPosition() {
      await Promise.race([reading, new Promise((done) => setTimeout(done, POSITION_TIMEOUT))])
      return { lat: position.lat, lng: position.lng }
    },
  }
}
