import { computed, shallowRef } from 'vue'
import { accAdd } from '@/common/amounts'
import { toggle } from '@/common/lists'
import type { WithdrawableIncome } from './api/withdrawals'

/** Which incomes are to be paid out. Those that follow on the next page are ticked like "全选"; only what is listed counts. */
export function useTickedIncomes(incomes: () => readonly WithdrawableIncome[]) {
  const isAll = shallowRef(false)
  /** Those whose tick differs from it. */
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
