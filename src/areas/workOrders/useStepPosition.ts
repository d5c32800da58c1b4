import { reactive } from 'vue'
import { GetWorkLocation, getUserLocationInterval } from '@/common/position'
import { loading } from '@/platform/dialogs'
import { onShow } from '@/platform/router'
import { edition } from './records/edition'

/** Where a worker is while he reports a step. */
export interface StepPosition {
  /** As it was found; the address may be typed over. */
  name: string
  address: string
  /** Longitude first. */
  coordinate: string
}

/**
 * Finds the position by itself, and once more whenever the user comes back: he may have been to the phone's settings. What he
 * has typed over the address stays. `find` is for his tap.
 */
export function useStepPosition() {
  const position = reactive<StepPosition>({ name: '', address: '', coordinate: '' })

  async function read() {
    const { address, longitude, latitude } = await GetWorkLocation()
    const coordinate = `${longitude},${latitude}`
    const { province, city, district, street, streetNum, poiName } = address ?? {}
    // A place that the map service doesn't know is still one to report from.
    const name = [province, city, district, street, streetNum, poiName].join('') || coordinate
    const isTyped = position.address !== position.name
    Object.assign(position, { name, coordinate, ...(!isTyped && { address: name }) })
  }

  async function find() {
    const done = loading('获取位置中', { holds: false })
    await read().finally(done)
  }

  onShow(() => {
    read().catch(() => undefined)
    if (edition.isEngineers) getUserLocationInterval({ isHighAccuracy: true }).catch(() => undefined)
  })

  return { position, find }
}
