import { computed, shallowRef } from 'vue'
import { accAdd } from '@/common/amounts'
import { toggle } from '@/common/lists'
import type { WithdrawableIncome } from './api/withdrawals'

/**
 * State of the commissions selected for a withdrawal. "全选" (select all) also selects commissions that are loaded later.
 * Commissions that have disappeared from the list don't count.
 */
export function useTickedIncomes(incomes: () => readonly WithdrawableIncome[]) {
  const isAll = shallowRef(false)
  /** If `isAll` is true, the ids of the deselected commissions. Otherwise, the ids of the selected ones. */
  const others = shallowRef<readonly string[]>([])

  const isTicked = ({ id }: WithdrawableIncome) => isAll.value !== others.value.includes(id)
  const ticked = computed(() => incomes().filter(isTicked))

  function tickAll(on: boolean) {
    isAll.value = on
    others.value = []
  }

  return {
    isAll,
    isTicked,
    ticked,
    total: computed(() => ticked.value.reduce((sum, { value }) => accAdd(sum, value), 0)),
    tickAll,
    untickAll: () => tickAll(false),
    toggle: ({ id }: WithdrawableIncome) => void (others.value = toggle(others.value, id)),
  }
}
