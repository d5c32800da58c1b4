import { reactive } from 'vue'
import { GetWorkLocation } from '@/common/position'
import { onForeground } from '@/platform/foreground'
import { log } from '@/platform/log'
import { reverseGeocoder } from '@/platform/mapService'

/** How long somebody who wants to go on waits for the satellites, in milliseconds. */
const PATIENCE = 10_000

interface Point {
  latitude: number
  longitude: number
}

/** Where the user is, and the address of that place. Neither needs to be found. */
export function useOwnPlace() {
  const place = reactive({ point: undefined as Point | undefined, address: '', busy: false })
  let found: Promise<void> = Promise.resolve()

  async function findPoint() {
    place.point = await GetWorkLocation().catch((failure) => void log('position', failure.errMsg))
  }

  /** A tap while it is under way changes nothing. */
  async function find() {
    if (place.busy) return
    Object.assign(place, { point: undefined, address: '', busy: true })
    await (found = findPoint())
    const answer = place.point && (await reverseGeocoder(place.point).catch(() => undefined))
    Object.assign(place, { address: answer?.result.address ?? '', busy: false })
  }
  void find()
  // He may have allowed it in the phone's settings.
  onForeground(() => place.point || void find())

  /** The point, if there is to be one soon. */
  async function point() {
    await Promise.race([found, new Promise((resolve) => setTimeout(resolve, PATIENCE))])
    return place.point
  }

  return { place, find, point }
}
