import { computed, shallowRef } from 'vue'
import type { ComputedRef, WritableComputedRef } from 'vue'
import { hasPermission } from '@/store/globalData'
import { getUserPermissions } from '@/store/service'
import type { TodayOrMonth } from './useShopFigures'

/**
 * Provides the period of the key figures: today or this month. Users who are only allowed to see monthly figures always get the
 * month.
 */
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
  /** Whether to show the figures. While the permissions are loading, the figures are shown to avoid a layout shift. */
  const canSeeFigures = computed(() => canSeeToday.value || canSeeMonth.value || !getUserPermissions())
  return { period, canSeeToday, canSeeMonth, canSeeFigures }
}
