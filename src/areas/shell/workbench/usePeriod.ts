import { computed, shallowRef } from 'vue'
import { may } from '@/store/globalData'
import { getUserPermissions } from '@/store/service'
import type { Period } from './useFigures'

/** The period of the figures: whoever may see the month alone sees that. */
export function usePeriod() {
  const chosen = shallowRef<Period>(1)
  const mayToday = computed(() => may('DataBoard.realTime'))
  const mayMonth = computed(() => may('DataBoard.month'))
  const period = computed({
    get: () => (mayMonth.value && !mayToday.value ? 2 : chosen.value),
    set: (wanted: Period) => (chosen.value = wanted),
  })
  /** Rights may arrive after the page. Until then the figures keep their place. */
  const maySee = computed(() => mayToday.value || mayMonth.value || !getUserPermissions())
  return { period, mayToday, mayMonth, maySee }
}
