import type { Part } from '../../app.ts'
import { groups } from '../../frame/figures.ts'
import { type Query, paged } from '../../frame/rows.ts'
import { idsOf, pick } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import type { Worker } from './workers.samples.ts'

const stages = { 31: '待接单', 51: '待服务', 52: '服务中', 71: '待验收', 73: '已完成' }

/** How the sample orders stand. Nobody has taken the first of them. */
const statuses = [31, 51, 73, 52, 73, 31, 71, 73] as const

/** The groups in which the list is asked for: to be taken, in service, completed. */
const listed: Record<string, number[]> = { 2: [31], 3: [51, 52, 71], 4: [73] }

/** One for each service that is paid for. */
function sampleWorkOrders({ orders }: Store, workers: Worker[]) {
  const id = idsOf('workorder')
  const services = orders.rows.filter((order) => order.orderType === 2 && order.isPay === '1')
  return services.map(({ orderNo, createTime }, index) => {
    const status = pick(statuses, index)
    return {
      id: id(),
      order_no: orderNo,
      status,
      status_txt: stages[status],
      worker_id: status === 31 ? '' : pick(workers, index).id,
      create_time: createTime,
    }
  })
}

export const workOrders: Part = (api, store) => {
  const workers = store.workers.rows
  const workOrders = sampleWorkOrders(store, workers)

  api.script<Query>('OrderMatching.order_GetWorkOrderList', ({ fields }) => {
    const { worker_id, order_type, is_self, page, limit } = fields
    const found = workOrders.filter(
      (order) =>
        (String(is_self) === '1' ? order.worker_id === worker_id : !order.worker_id) &&
        (!order_type || listed[order_type]?.includes(order.status)),
    )
    const { records, total } = paged(found, { page, limit })
    return { list: records, total }
  })

  const countsOf = (mine: Worker[]) =>
    groups(
      workOrders.filter((order) => mine.some(({ id }) => id === order.worker_id)),
      (order) => order.status_txt,
    ).map(([status_txt, found]) => ({ status_txt, status: found[0]!.status, count: found.length }))
  api.script<Query>('OrderMatching.order_getOrderStatusCount', ({ fields }) =>
    countsOf(workers.filter(({ id }) => id === fields.worker_id)).map(({ count, ...row }) => ({
      ...row,
      order_count: count,
    })),
  )
  api.script<Query>('OrderMatching.worker_getTeamOrderCount', ({ fields }) =>
    countsOf(workers.filter(({ parent_id }) => parent_id === fields.to_uid)).map(({ status, ...row }) => ({
      ...row,
      key: status,
    })),
  )
}
