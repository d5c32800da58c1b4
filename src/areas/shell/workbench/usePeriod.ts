import { computed, shallowRef, watch } from 'vue'
import { globalData } from '@/store/globalData'
import type { Period } from './useFigures'

/** The period of the figures: whoever may see the month alone starts with it. Rights arrive after the first page. */
export function usePeriod() {
  const period = shallowRef<Period>(1)
  const mayChoose = computed(() => ({
    1: Boolean(globalData.permissions['DataBoard.realTime']),
    2: Boolean(globalData.permissions['DataBoard.month']),
  }))
  watch(mayChoose, (may) => void (may[2] && !may[1] && (period.value = 2)), { immediate: true })
  return { period, mayChoose }
}
