import { computed } from 'vue'
import { getOrderStatusCount, getTeamOrderCount, getWorkOrderList } from '@/areas/workOrders/api/counts'
import type { StatusCount, TeamStatusCount } from '@/areas/workOrders/api/counts'
import { useRecord } from '@/components/asking/useRecord'
import type { Loaded } from '@/components/asking/useRecord'
import type { WorkerRecord } from '@/store/records'
import { countWork } from './countWork'
import { figureOf } from '@/components/asking/figureOf'

/** How many orders a service worker may take, has to serve, serves and has completed, alone or with his team. */
export function useWork(worker: Readonly<Loaded<WorkerRecord>>) {
  /** An empty record for a user who is no worker yet. */
  const me = computed(() => (worker.isEmpty ? {} : worker.data))
  const onceKnown = { reloadOn: () => me.value && (me.value.id ?? ''), refreshOnShow: true }

  const free = useRecord(() => {
    const page = { page: 1, limit: 1, order_type: 2, is_self: 0 } as const
    return me.value ? getWorkOrderList({ ...page, worker_id: me.value.id ?? '' }) : undefined
  }, onceKnown)
  const taken = useRecord<readonly (StatusCount | TeamStatusCount)[]>(() => {
    if (!me.value) return undefined
    const { id, parent_id } = me.value
    if (parent_id) return getTeamOrderCount({ to_uid: parent_id })
    return id ? getOrderStatusCount({ worker_id: id }) : Promise.resolve({ data: [] })
  }, onceKnown)

  return computed(() => {
    const count = (name: keyof ReturnType<typeof countWork>) =>
      figureOf(worker, () => figureOf(taken, (rows) => countWork(rows ?? [])[name]))
    return {
      beReceived: figureOf(worker, () => figureOf(free, (list) => list?.total ?? 0)),
      beServer: count('beServer'),
      InService: count('InService'),
      Completed: count('Completed'),
    }
  })
}
