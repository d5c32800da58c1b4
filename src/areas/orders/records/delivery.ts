import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { timestampOf, pad2 } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'

/** Plan of a driver's deliveries for one day. Times are in epoch seconds, or 0 if they are still unknown. */
export interface LoadingPlan {
  id: string
  status: Code
  /** User id of the driver. */
  mast_id?: string
  mast_name?: string | null
  mast_phone?: string | null
  mast_car_code?: string | null
  departure_time?: Code | null
  add_time?: Code | null
  start_time?: Code | null
  delivery_time?: Code | null
  parcel_num?: Code | null
  /**
   * Number of loaded delivery notes (status 3). `ing_count`: on the road (4), `end_count`: handed over (5), `return_count`:
   * returned (6)
   */
  wait_count?: Code | null
  ing_count?: Code | null
  end_count?: Code | null
  return_count?: Code | null
  /** Address of the warehouse. `load_username` is the contact person at the warehouse. */
  load_address?: string | null
  load_username?: string | null
  load_phone?: string | null
}

/** Delivery note for a customer's parcel. */
export interface DeliveryNote {
  id: string
  status?: Code
  nick_name?: string | null
  user_id?: string
  /** Shop that has sold the goods. */
  shop_name?: string | null
  address?: string | null
  goods_num?: Code | null
  departure_time?: Code | null
}

/** Describes a loading plan by driver and date, for confirmation questions. */
export const describeLoadingPlan = ({
  mast_name,
  departure_time,
}: Pick<LoadingPlan, 'mast_name' | 'departure_time'>): string =>
  joinWithCommas(mast_name, unpaddedDateText(departure_time))
export const describeDeliveryNote = ({ nick_name, shop_name, goods_num }: DeliveryNote): string =>
  joinWithCommas(nick_name, shop_name, !isEmpty(goods_num) && `${goods_num}件`)

/** Option of the customer filter for delivery notes. */
export interface CustomerOption {
  nick_name: string
  user_id: string
}

export const allCustomersOption: CustomerOption = { nick_name: '全部客户', user_id: '' }

/** Returns the options of the customer filter: all customers, then each customer from the response. */
export const withAllCustomersOption = (customers?: readonly CustomerOption[] | null): CustomerOption[] => [
  allCustomersOption,
  ...(customers ?? []),
]

export const planStates = [
  { status: 1, tab: '草稿中', label: '草稿' },
  { status: 2, tab: '装车中', label: '待发车' },
  { status: 3, tab: '运送中', label: '运送中' },
  { status: 4, tab: '已送达', label: '已送达' },
] as const

/**
 * Statuses of delivery notes. Each page displays a status with its own texts:
 * `list`: page with all delivery notes, `[text of the tab, text of the row]`
 * `plan`: page of a loading plan, `[text of the tab, text of the row]`
 * `driver`: page of the driver, text of the row
 */
export const noteStates = [
  { status: 2, list: ['待装车', '待装车'] },
  {
    status: 3,
    list: ['待出库', '待出库'],
    plan: ['待配送', '待配送'],
    driver: '待配送',
    count: 'wait_count',
  },
  { status: 4, list: ['运送中', '运输中'], plan: ['运送中', '运输中'], driver: '已出库', count: 'ing_count' },
  { status: 5, list: ['已送达', '已送达'], plan: ['已送达', '已出库'], driver: '已送达', count: 'end_count' },
  {
    status: 6,
    list: ['被退回', '被退回'],
    plan: ['退回/拒收', '退回/拒收'],
    driver: '退回/拒收',
    count: 'return_count',
  },
] as const

export const notesOnPlanStates = noteStates.filter((state) => 'count' in state)

/** Returns a tab for each status of a plan's delivery notes, with the number of notes. */
export const deliveryNoteTabs = (plan?: LoadingPlan): { value: number; label: string }[] =>
  notesOnPlanStates.map(({ status, plan: [name], count }) => ({
    value: status as number,
    label: `${name}(${plan?.[count] || 0})`,
  }))

export const findStateByStatus = <State extends { status: number }>(
  states: readonly State[],
  status?: Code,
): State | undefined => states.find((state) => is(status, state.status))

/** Formats a time as a local date, e.g. "2024-3-5". Returns an empty text for 0. */
export function unpaddedDateText(epochSeconds?: Code | null): string {
  if (!Number(epochSeconds)) return ''
  const day = new Date(Number(epochSeconds) * 1000)
  return [day.getFullYear(), day.getMonth() + 1, day.getDate()].join('-')
}

/** Formats a time as local date and time, e.g. "2024-3-5 08:05:09". */
export function dateTimeText(epochSeconds?: Code | null): string {
  if (!Number(epochSeconds)) return ''
  const time = new Date(Number(epochSeconds) * 1000)
  return `${unpaddedDateText(epochSeconds)} ${[time.getHours(), time.getMinutes(), time.getSeconds()].map(pad2).join(':')}`
}

export const deliveryNoteQrText = ({ id }: Pick<DeliveryNote, 'id'>): string =>
  JSON.stringify({ id, type: '99' })

/**
 * Returns the id of the delivery note in a QR code. The text isn't parsed as JSON, because a long numeric id would be rounded.
 */
export function parseDeliveryNoteId(qrText: string): string | undefined {
  const [, rest] = /"id":([^,]*)/.exec(qrText) ?? []
  return (rest?.includes('"') ? rest.slice(1, 19) : rest) || undefined
}

/** Dates that can be selected for loading plans (delivery tours). */
export const planDateRange = { earliest: new Date(2020, 0, 1), latest: new Date(2050, 0, 1) }

/** Returns the start of a day such as "2026-12-23" in epoch seconds, or 0 for an empty text. */
export const startOfDayInSeconds = (day: string): number => (day ? timestampOf(`${day} 00:00:00`) / 1000 : 0)

/** Returns the times at which a loading plan was loaded, departed and delivered. Future events are left out. */
export function planEventTimes(plan?: LoadingPlan): Record<string, string> {
  const times: [name: string, from: number, time?: Code | null][] = [
    ['装车时间：', 2, plan?.add_time],
    ['出发时间：', 3, plan?.start_time],
    ['送达时间：', 4, plan?.delivery_time],
  ]
  const past = times.filter(([, from]) => Number(plan?.status) >= from)
  return Object.fromEntries(past.map(([name, , time]) => [name, dateTimeText(time)]))
}
