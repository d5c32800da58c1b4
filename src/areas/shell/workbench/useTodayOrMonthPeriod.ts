import { computed, shallowRef } from 'vue'
import type { ComputedRef, WritableComputedRef } from 'vue'
import { hasPermission } from '@/store/globalData'
import { getUserPermissions } from '@/store/service'
import type { TodayOrMonth } from './useShopFigures'

/** The period of the figures: whoever may see the month alone sees that. */
export function useTodayOrMonthPeriod(): {
  period: WritableComputedRef<TodayOrMonth>
  canSeeToday: ComputedRef<boolean>
  canSeeMonth: ComputedRef<boolean>
  canSeeFigures: ComputedRef<boolean>
} {
  const chosen = shallowRef<TodayOrMonth>(1)
  const canSeeToday = computed(() => hasPermission('DataBoard.realTime'))
  const canSeeMonth = computed(() => hasPermission('DataBoard.month'))
  const period = computed({
    get: () => (canSeeMonth.value && !canSeeToday.value ? 2 : chosen.value),
    set: (wanted: TodayOrMonth) => (chosen.value = wanted),
  })
  /** Rights may arrive after the page. Until then the figures keep their place. */
  const canSeeFigures = computed(() => canSeeToday.value || canSeeMonth.value || !getUserPermissions())
  return { period, canSeeToday, canSeeMonth, canSeeFigures }
}
