import { is } from '@/common/codes'
import type { WorkOrderFilter } from '../api/workOrders'
import { edition } from './edition'

interface WorkTab {
  label: string
  order_type?: WorkOrderFilter['order_type']
  status?: number
}

const all = { label: '全部订单' }

/** A mall sorts its work orders into groups, repairs go by their status. */
export const workTabs: readonly WorkTab[] = edition.isRepair
  ? [
      all,
      { label: '待接单', status: 32 },
      { label: '待服务', status: 51 },
      { label: '服务中', status: 52 },
      { label: '待验收', status: 71 },
      { label: '已完成', status: 73 },
    ]
  : [
      all,
      { label: '待确定', order_type: 2 },
      { label: '服务中', order_type: 3 },
      { label: '已完成', order_type: 4 },
    ]

/** The tab that whoever opens the list asks for; the first where there is none. */
export const tabFor = (wanted: string | undefined) =>
  Math.max(
    workTabs.findIndex(({ order_type }) => wanted && is(order_type, wanted)),
    0,
  )
