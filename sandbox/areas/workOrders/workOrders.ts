import type { EndpointGroup } from '../../api.ts'
import { type Fields, type Query, paginate, filterAndSort } from '../../framework/createTable.ts'
import { type Stage, type WorkOrder, stages } from './workOrders.samples.ts'

/** Stage codes by the `order_type` of a request. 2: open orders, 3: in progress, 4: completed. */
const stagesByGroup: Record<string, Stage[]> = { 2: [31, 35, 36], 3: [32, 33, 34, 51, 52, 71], 4: [72, 73] }

/** Endpoints that list work orders and the reports about them. */
export const workOrderListEndpoints: EndpointGroup = (api, { workOrders, workers }) => {
  function toListedOrder({ offersEnd, goods, schemes, ...order }: WorkOrder) {
    const worker = workers.rows.find(({ id }) => id === order.worker_id)
    return {
      ...order,
      ...{ hasScheme: undefined, dynamics: undefined, topUps: undefined, acceptance: undefined },
      user_comment: undefined,
      create_time: order.createTime,
      status_txt: stages[order.status],
      end_offer_time: Math.max(0, Math.round((offersEnd - Date.now()) / 1000)),
      is_programme: schemes.length ? 1 : 0,
      // Empty until a price is agreed.
      payment_price: order.payment_price || '',
      order_goods: goods,
      worker_name: worker?.name ?? '',
      worker_phone_mob: worker?.phone_mob ?? '',
    }
  }

  api.script<Query>('OrderMatching.order_GetWorkOrderList', ({ user, fields }) => {
    const { worker_id, user_id, to_uid, order_type = '', status, is_self, page, limit } = fields
    const { total_amount_min, total_amount_max, orderBy, orderSort } = fields
    const isOwn = String(is_self) === '1'
    const team = workers.rows.filter(({ parent_id }) => parent_id === to_uid).map(({ id }) => id)
    const isTheirs = (id: string) => (to_uid ? team.includes(id) : id === worker_id)
    // Whether the request is for all orders of the shop. A request for one worker's orders has the user id "0" or comes from a
    // worker (user type 9).
    const isShops = !to_uid && (!worker_id || (user_id !== '0' && user?.type !== '9'))
    const found = workOrders.rows.filter((order) => {
      const { status: stage, worker_id: taker, payment_price: amount } = order
      // In the list of open orders, shops also see refused orders (12) and assigned orders (32).
      const isSettled = isShops && [12, 32].includes(stage) && taker !== worker_id
      return (
        (isOwn ? isTheirs(taker) : !taker || isSettled) &&
        (!order_type || (stagesByGroup[order_type] ?? []).includes(stage) || (!isOwn && isSettled)) &&
        (!status || String(stage) === String(status)) &&
        amount >= Number(total_amount_min || 0) &&
        amount <= Number(total_amount_max || Infinity)
      )
    })
    const column = orderBy === 'total_amount' ? 'payment_price' : 'create_time'
    const sorted = filterAndSort(found, { [orderBy && orderSort !== 'desc' ? 'ascs' : 'descs']: column })
    const { records, total } = paginate(sorted, { page, limit })
    return { list: records.map(toListedOrder), total }
  })

  api.script('OrderMatching.goods_GetDesignProcessWholeStatus', () =>
    Object.entries(stages).map(([status, status_txt]) => ({ status: Number(status), status_txt })),
  )
  api.script<Fields>('OrderMatching.order_GetWorkDynamic', ({ fields: { field_value, page, limit } }) => {
    const { records, total } = paginate([...workOrders.get(field_value).dynamics].reverse(), { page, limit })
    return { list: records, total }
  })
  api.script<Fields>(
    'OrderMatching.order_WorkSupList',
    ({ fields }) => workOrders.get(fields.order_id).topUps,
  )
  api.script<Fields>('OrderMatching.order_GetWorkProgrammeList', ({ fields }) => ({
    list: [...workOrders.get(fields.field_value).schemes].reverse(),
  }))
}
