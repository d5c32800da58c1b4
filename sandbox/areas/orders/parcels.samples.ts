import { sampleIdGenerator, pickCyclic, timeText } from '../../framework/values.ts'
import type { Order } from './order.ts'

export const couriers = {
  SELF: '商家自送',
  SF: '顺丰速运',
  JD: '京东物流',
  ZTO: '中通快递',
  YTO: '圆通速递',
  YD: '韵达快递',
  EMS: '中国邮政',
}

/** Tracking messages of the sample parcels, in the order in which they appear. */
export const trackingStops = [
  '【苏州市】快件已揽收，揽件员：顾师傅',
  '【苏州市】快件已到达苏州转运中心',
  '【苏州市】快件正在派送，派送员：马师傅 13800000005',
  '【苏州市】快件已签收，签收人：本人，感谢使用',
]

const HOUR = 60 * 60 * 1000

/** Builds sample parcels. Every second order has a separate parcel for each product. */
export function sampleParcels(orders: readonly Order[]) {
  const id = sampleIdGenerator('orderlogistics')
  const sent = orders.filter(
    (order) => order.orderType === 1 && order.deliveryWay === 1 && [2, 3, 4].includes(order.status),
  )
  return sent.flatMap((order, n) => {
    const itemIds = order.listOrderItem.map((item) => item.id)
    const loads = n % 2 ? itemIds.map((id) => [id]) : [itemIds]
    const ordered = Date.parse(order.createTime)
    /** Milliseconds between two tracking events, short enough that all events are in the past. */
    const stage = Math.min(9 * HOUR, (Date.now() - ordered) / (trackingStops.length + 2))
    return loads.map((load, part) => {
      const [logisticsCode, logisticsName] = pickCyclic(Object.entries(couriers).slice(1), n + part)
      const reached = order.status === 2 ? 1 + ((n + part) % 2) : trackingStops.length
      return {
        logisticsOrderId: id(),
        orderId: order.id,
        itemIds: load,
        logisticsCode,
        logisticsName,
        logisticsNo: `${logisticsCode}${7300000000000 + 791900003 * (2 * n + part + 1)}`,
        remark: n % 5 === 2 ? '生鲜易碎，请轻放' : '',
        createUserName: '陈思思',
        createTime: timeText(ordered + stage),
        isSeen: true,
        details: trackingStops
          .slice(0, reached)
          .map((logisticsInformation, at) => ({
            logisticsTime: timeText(ordered + (at + 2) * stage),
            logisticsInformation,
          }))
          .reverse(),
      }
    })
  })
}

export type Parcel = ReturnType<typeof sampleParcels>[number]
