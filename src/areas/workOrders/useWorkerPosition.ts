import { computed, reactive, shallowRef } from 'vue'
import type { FieldErrors } from '@/common/fieldErrors'
import { useAction } from '@/components/requests/useAction'
import { unblockPage } from '@/platform/dialogs'
import { onForeground } from '@/platform/foreground'
import { GetWorkLocation, getUserLocationInterval, formatAddress } from '@/platform/position'
import { onShow } from '@/platform/router'
import { edition } from './records/edition'

/** Position of a worker who sends a report. */
export interface WorkerPosition {
  /** Name of the place at the worker's position. The user can't change this name, only the `address`. */
  name: string
  address: string
  /** "longitude,latitude" */
  coordinate: string
}

export const validateWorkerPosition = ({ name, address }: WorkerPosition): FieldErrors => ({
  place: !name && '请选择位置信息',
  address: !address && '请输入详细地址',
})

/**
 * Finds the worker's position each time the page is shown. An address that the user has entered is kept.
 * `typed` is the entered address, and `find` finds the position again. `hint` tells the user that the phone is looking for its
 * position, or hasn't found it (`lostText`).
 */
export function useWorkerPosition(lostText = '未获取到定位，点击重试') {
  const position = reactive<WorkerPosition>({ name: '', address: '', coordinate: '' })
  const typed = computed({
    get: () => (position.address === position.name ? '' : position.address),
    set: (address) => (position.address = address || position.name),
  })

  const isLost = shallowRef(false)
  let search: Promise<void> | undefined

  /** Finds the position. Phones can need half a minute, so a second call waits for the running search. */
  function locate() {
    isLost.value = false
    search ??= findPosition()
      .catch((error) => {
        isLost.value = true
        throw error
      })
      .finally(() => (search = undefined))
    return search
  }

  async function findPosition() {
    const { address, longitude, latitude } = await GetWorkLocation()
    const coordinate = `${longitude},${latitude}`
    // If the map service doesn't know the place, its coordinates are used as the name.
    const name = (address && formatAddress(address)) || coordinate
    Object.assign(position, { name, coordinate, address: typed.value || name })
  }

  const { act: find, busy } = useAction(async () => {
    // Lets the user fill in the rest of the form meanwhile.
    unblockPage()
    await locate()
  })
  const hint = computed(() => {
    if (position.name && !busy.value) return ''
    return isLost.value ? lostText : '获取位置中'
  })

  const locateQuietly = () => void locate().catch(() => undefined)
  // Tries again when the user returns to the app, e.g. after allowing access to the position in the phone's settings.
  onForeground(() => position.name || locateQuietly())
  onShow(() => {
    locateQuietly()
    if (edition.isEngineers) getUserLocationInterval({ isHighAccuracy: true }).catch(() => undefined)
  })

  return { position, typed, hint, find }
}
