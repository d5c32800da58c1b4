import { computed, reactive, watch } from 'vue'
import type { FieldErrors } from '@/common/fieldErrors'
import { useCurrentPosition } from '@/components/forms/useCurrentPosition'
import { getUserLocationInterval } from '@/platform/position'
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

/**
 * Finds the worker's position each time the page is shown. An address that the user has entered is kept. `typed` is the entered
 * address. `useCurrentPosition` explains the other values.
 */
export function useWorkerPosition(retryText?: string) {
  const { position: found, isSearching, ...search } = useCurrentPosition(retryText)
  const position = reactive<WorkerPosition>({ name: '', address: '', coordinate: '' })
  const typed = computed({
    get: () => (position.address === position.name ? '' : position.address),
    set: (address) => (position.address = address || position.name),
  })
  watch(
    found,
    (now) => {
      const coordinate = `${now!.longitude},${now!.latitude}`
      // If the map service doesn't know the place, its coordinates are used as the name.
      const name = now!.address || coordinate
      Object.assign(position, { name, coordinate, address: typed.value || name })
    },
    { flush: 'sync' },
  )
  if (edition.isEngineers)
    onShow(() => void getUserLocationInterval({ isHighAccuracy: true }).catch(() => undefined))

  return {
    position,
    typed,
    ...search,
    /** Returns the errors of the place in a form. By default, this is the worker's position. */
    validatePlace: ({ name, address }: { name?: string; address: string } = position): FieldErrors => ({
      place: !name && (isSearching.value ? '正在获取位置，请稍候' : '请选择位置信息'),
      address: !address && '请输入详细地址',
    }),
  }
}
