import { computed } from 'vue'
import type { ComputedRef } from 'vue'
import { loadForEachShownShop } from '@/api/chosenShop'
import { unwrap } from '@/api/reply'
import { useRecord } from '@/components/requests/useRecord'
import { t } from '@/locales'
import type { StoredShop } from '@/store/records'
import { getOrderCounts, getWaitingGroupMealOrderCount } from '../api/orderCounts'
import { countInShops } from './countInShops'
import type { Todo } from './TodoCard.vue'

const route = 'adminPackage/pages/mall/order/list'

/** Returns the workbench's tasks for open orders of the current shop. Each task shows the number of these orders. */
export function useOrderTodos(shop: () => StoredShop): ComputedRef<Todo[]> {
  const read = async () => ({ data: await loadForEachShownShop((id) => unwrap(getOrderCounts(id))) })
  const counts = useRecord(() => (shop().id ? read() : undefined), { refreshOnShow: true })

  const readMeals = async () => ({
    data: await loadForEachShownShop((id) => unwrap(getWaitingGroupMealOrderCount(id))),
  })
  const meals = useRecord(() => (shop().id ? readMeals() : undefined), { refreshOnShow: true })
  /** Task for waiting group meal orders. It is hidden without such orders because most shops don't sell group meals. */
  const mealTodos = computed((): Todo[] => {
    const counted = countInShops(meals, (one) => one?.total)
    const list = 'businessPackage/pages/groupMeal/orderList'
    return Number(counted.count)
      ? [{ label: t('index.groupMeals'), ...counted, isYours: true, route: list, query: { status: 1 } }]
      : []
  })

  return computed((): Todo[] => {
    const [toPay, toShip, toReceive, toReview] = [0, 1, 2, 3].map((at) =>
      countInShops(counts, (one) => one?.[at]),
    )
    return [
      { label: t('orderList.WAITDELIVER'), ...toShip, isYours: true, route, query: { status: 1 } },
      { label: t('orderList.obligation'), ...toPay, route, query: { status: 0 } },
      { label: t('orderList.receiving'), ...toReceive, route, query: { status: 2 } },
      {
        label: t('orderList.evaluated'),
        ...toReview,
        route,
        query: { status: 3, appraisesStatus: 0 },
      },
      ...mealTodos.value,
    ]
  })
}
