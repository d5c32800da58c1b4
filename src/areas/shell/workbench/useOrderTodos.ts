import { computed } from 'vue'
import { ofEachShop } from '@/api/chosenShop'
import { taken } from '@/api/reply'
import { getOrderCounts, getWaitingMeals } from '@/areas/orders/api/counts'
import { useRecord } from '@/components/asking/useRecord'
import { t } from '@/locales'
import type { CurrentShop } from '@/store/records'
import { figureOf } from '@/components/asking/figureOf'
import type { Todo } from './TodoCard.vue'

const route = 'adminPackage/pages/mall/order/list'

/** What waits in the shop's orders. */
export function useOrderTodos(shop: () => CurrentShop) {
  const read = async () => ({ data: await ofEachShop((id) => taken(getOrderCounts(id))) })
  const counts = useRecord(() => (shop().id ? read() : undefined), { refreshOnShow: true })

  const readMeals = async () => ({ data: await ofEachShop((id) => taken(getWaitingMeals(id))) })
  const meals = useRecord(() => (shop().id ? readMeals() : undefined), { refreshOnShow: true })
  /** Most shops sell none. */
  const mealTodos = computed((): Todo[] => {
    const count = meals.data?.reduce((sum, one) => sum + Number(one?.total ?? 0), 0)
    const list = 'businessPackage/pages/groupMeal/orderList'
    return count
      ? [{ label: t('index.groupMeals'), count, isYours: true, route: list, query: { status: 1 } }]
      : []
  })

  return computed((): Todo[] => {
    const [toPay, toShip, toReceive, toReview] = [0, 1, 2, 3].map((at) =>
      figureOf(counts, (all) => all?.reduce((sum, one) => sum + Number(one?.[at] ?? 0), 0) ?? 0),
    )
    return [
      { label: t('orderList.WAITDELIVER'), count: toShip, isYours: true, route, query: { status: 1 } },
      { label: t('orderList.obligation'), count: toPay, route, query: { status: 0 } },
      { label: t('orderList.receiving'), count: toReceive, route, query: { status: 2 } },
      {
        label: t('orderList.evaluated'),
        count: toReview,
        route,
        query: { status: 3, appraisesStatus: 0 },
      },
      ...mealTodos.value,
    ]
  })
}
