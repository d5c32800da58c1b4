import { computed, shallowRef } from 'vue'
import type { ReplyEnvelope } from '@/api/reply'
import type { OrderCounts } from '@/areas/orders/api/counts'
import { t } from '@/locales'
import type { Todo } from './TodoCard.vue'

const route = 'adminPackage/pages/mall/order/list'

/** What waits in the shop's orders, of the kind that `count` counts. */
export function useOrderTodos(count: () => Promise<ReplyEnvelope<OrderCounts>>) {
  const counts = shallowRef<OrderCounts>()

  async function load() {
    try {
      const { code, data } = await count()
      if (code === 0) counts.value = data
    } finally {
      counts.value ??= [0, 0, 0, 0]
    }
  }

  const todos = computed((): Todo[] => {
    const countAt = (at: number) => counts.value && (counts.value[at] ?? 0)
    const [toPay, toShip, toReceive, toReview] = [0, 1, 2, 3].map(countAt)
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
    ]
  })
  return { todos, load }
}
