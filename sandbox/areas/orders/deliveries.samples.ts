import { timeDaysAgo, sampleIdGenerator } from '../../framework/values.ts'
import type { Store } from '../../store.ts'

const seconds = (time: string) => Date.parse(time.replace(' ', 'T')) / 1000
const startOfDay = (days: number) => seconds(`${timeDaysAgo(days, 0.5).slice(0, 10)} 00:00:00`)

/**
 * Statuses of the sample loading plans (delivery tours) by driver, latest first. 1: draft, 2: being loaded, 3: on the road, 4:
 * delivered
 */
const planStatuses: Record<string, number[]> = {
  driver: [2, 3, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4],
  porter: [1, 2, 3, 4, 4],
}
const licensePlates: Record<string, string> = { driver: '苏E·7K392', porter: '苏E·5M816' }

export function sampleLoadingPlans({ sellers, users }: Store) {
  const id = sampleIdGenerator('planinfo', 18)
  return Object.entries(planStatuses)
    .flatMap(([username, states]) => {
      const driver = users.rows.find((user) => user.username === username)!
      return states.map((status, days) => ({
        id: id(),
        shop_id: sellers[0]!.id,
        /** 1: draft, 2: being loaded, 3: on the road, 4: delivered */
        status,
        mast_id: driver.id,
        mast_name: driver.username,
        mast_phone: driver.phone,
        mast_car_code: licensePlates[username]!,
        /** Start of the departure day, in epoch seconds. */
        departure_time: startOfDay(days - 1),
        add_time: seconds(timeDaysAgo(days + 1, 0.6)),
        start_time: status > 2 ? seconds(timeDaysAgo(days - 1, 0.1)) : 0,
        delivery_time: status > 3 ? seconds(timeDaysAgo(days - 1, 0.7)) : 0,
      }))
    })
    .sort((one, other) => one.add_time - other.add_time)
}

export type LoadingPlan = ReturnType<typeof sampleLoadingPlans>[number]

/**
 * Statuses of the sample delivery notes on a loading plan, by the plan's status. 3: loaded, 4: on the road, 5: handed over, 6:
 * returned
 */
const noteStatuses: Record<number, number[]> = { 1: [], 2: [3, 3], 3: [4, 4, 4, 5, 6], 4: [5, 5, 5] }

/**
 * Builds a sample delivery note for each paid order with home delivery. The parcels of the latest four orders haven't arrived at
 * the warehouse yet.
 */
export function sampleDeliveryNotes({ loadingPlans, orders, sellers, shops }: Store) {
  const id = sampleIdGenerator('inventory', 18)
  const places = loadingPlans.rows.flatMap((plan) =>
    noteStatuses[plan.status]!.map((status) => ({
      status,
      plan_id: plan.id,
      departure_time: plan.departure_time,
    })),
  )
  return orders.rows
    .filter((order) => order.orderType === 1 && order.deliveryWay === 1 && order.isPay === '1')
    .sort((one, other) => (one.createTime < other.createTime ? -1 : 1))
    .map((order, index, { length }) => ({
      id: id(),
      shop_id: sellers[0]!.id,
      /** 1: on the way to the warehouse, 2: in the warehouse, 3: loaded, 4: on the road, 5: handed over, 6: returned */
      status: index < length - 4 ? 2 : 1,
      plan_id: '',
      departure_time: 0,
      ...places[index],
      user_id: order.userId,
      nick_name: order.userName,
      shop_name: shops.get(order.shopId).name,
      address: order.orderLogistics?.address ?? '',
      goods_num: order.listOrderItem.reduce((sum, item) => sum + item.quantity, 0),
      goods_list: order.listOrderItem.map((item) => ({
        spu_name: item.spuName,
        now_quantity: item.quantity,
      })),
    }))
}

export type DeliveryNote = ReturnType<typeof sampleDeliveryNotes>[number]
