import { shallowReactive } from 'vue'
import { Failure } from '@/platform/failure'
import { GetWorkLocation, placeName } from '@/platform/position'

/** How long a sign-in waits for a position that is still being found. */
const PATIENCE = 5000

/** Where a teacher signs in. Without a position, and without its address, he still can. */
export function useSignPosition() {
  const place = shallowReactive({
    lat: '' as number | '',
    lng: '' as number | '',
    address: '',
    isBeingFound: false,
  })

  async function read() {
    place.isBeingFound = true
    try {
      const { latitude, longitude, address } = await GetWorkLocation()
      Object.assign(place, { lat: latitude, lng: longitude, address: address ? placeName(address) : '' })
    } catch (failure) {
      if (!(failure instanceof Failure)) throw failure
    } finally {
      place.isBeingFound = false
    }
  }
  let reading = read()

  return {
    place,
    find: () => void (place.isBeingFound || (reading = read())),
    /** As far as it is known by now. */
    async settled() {
      await Promise.race([reading, new Promise((done) => setTimeout(done, PATIENCE))])
      return { lat: place.lat, lng: place.lng }
    },
  }
}
