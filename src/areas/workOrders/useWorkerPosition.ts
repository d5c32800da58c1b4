import { computed, reactive } from 'vue'
import type { FieldErrors } from '@/common/fieldErrors'
import { useAction } from '@/components/requests/useAction'
import { showLoading } from '@/platform/dialogs'
import { onForeground } from '@/platform/foreground'
import { GetWorkLocation, getUserLocationInterval, formatAddress } from '@/platform/position'
import { onShow } from '@/platform/router'
import { edition } from './records/edition'

/** Where a worker is while he reports a step. */
export interface WorkerPosition {
  /** As it was found; the address may be typed over. */
  name: string
  address: string
  /** Longitude first. */
  coordinate: string
}

export const validateWorkerPosition = ({ name, address }: WorkerPosition): FieldErrors => ({
  place: !name && '请选择位置信息',
  address: !address && '请输入详细地址',
})

/**
 * Finds the position by itself, and once more whenever the user comes back to the page. What he
 * has typed over the address stays; `typed` is that alone, for a draft. `find` is for his tap.
 */
export function useWorkerPosition() {
  const position = reactive<WorkerPosition>({ name: '', address: '', coordinate: '' })
  const typed = computed({
    get: () => (position.address === position.name ? '' : position.address),
    set: (address) => (position.address = address || position.name),
  })

  async function locate() {
    const { address, longitude, latitude } = await GetWorkLocation()
    const coordinate = `${longitude},${latitude}`
    // A place that the map service doesn't know is still one to report from.
    const name = (address && formatAddress(address)) || coordinate
    Object.assign(position, { name, coordinate, address: typed.value || name })
  }

  const { act: find } = useAction(async () => {
    const done = showLoading('获取位置中', { blocksPage: false })
    await locate().finally(done)
  })

  const locateQuietly = () => void locate().catch(() => undefined)
  // He may have allowed it in the phone's settings.
  onForeground(() => position.name || locateQuietly())
  onShow(() => {
    locateQuietly()
    if (edition.isEngineers) getUserLocationInterval({ isHighAccuracy: true }).catch(() => undefined)
  })

  return { position, typed, find }
}
