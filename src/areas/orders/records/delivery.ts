import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { timestampOf, pad2 } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'

/** A driver with a vehicle on a day, and what is loaded onto it. Times are epoch seconds, 0 for what is still to come. */
export interface LoadingPlan {
  id: string
  status: Code
  /** The driver, a user of the back office. */
  mast_id?: string
  mast_name?: string | null
  mast_phone?: string | null
  mast_car_code?: string | null
  departure_time?: Code | null
  add_time?: Code | null
  start_time?: Code | null
  delivery_time?: Code | null
  parcel_num?: Code | null
  /** Notes in the states 3 to 6. */
  wait_count?: Code | null
  ing_count?: Code | null
  end_count?: Code | null
  return_count?: Code | null
  /** Where it is loaded, and who is there. */
  load_address?: string | null
  load_username?: string | null
  load_phone?: string | null
}

/** One customer's parcel, as its note says. */
export interface DeliveryNote {
  id: string
  status?: Code
  nick_name?: string | null
  user_id?: string
  /** Whose goods they are. */
  shop_name?: string | null
  address?: string | null
  goods_num?: Code | null
  departure_time?: Code | null
}

/** A plan in a question, and a parcel. */
export const describeLoadingPlan = ({
  mast_name,
  departure_time,
}: Pick<LoadingPlan, 'mast_name' | 'departure_time'>): string =>
  joinWithCommas(mast_name, unpaddedDateText(departure_time))
export const describeDeliveryNote = ({ nick_name, shop_name, goods_num }: DeliveryNote): string =>
  joinWithCommas(nick_name, shop_name, !isEmpty(goods_num) && `${goods_num}件`)

/** Whom a list of notes can be narrowed to. */
export interface CustomerOption {
  nick_name: string
  user_id: string
}

export const allCustomersOption: CustomerOption = { nick_name: '全部客户', user_id: '' }

/** The choices, from what an answer brings beside the notes. */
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

/** What a note's state is called where notes are listed, on a plan and by its driver; a tab and a row can differ. */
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

/** Those that a note on a plan can be in. */
export const notesOnPlanStates = noteStates.filter((state) => 'count' in state)

/** One for each state of a plan's notes, with how many there are. */
export const deliveryNoteTabs = (plan?: LoadingPlan): { value: number; label: string }[] =>
  notesOnPlanStates.map(({ status, plan: [name], count }) => ({
    value: status as number,
    label: `${name}(${plan?.[count] || 0})`,
  }))

export const findStateByStatus = <State extends { status: number }>(
  states: readonly State[],
  status?: Code,
): State | undefined => states.find((state) => is(status, state.status))

/** "2024-3-5", in the phone's local time; nothing for a time that is still to come. */
export function unpaddedDateText(epochSeconds?: Code | null): string {
  if (!Number(epochSeconds)) return ''
  const day = new Date(Number(epochSeconds) * 1000)
  return [day.getFullYear(), day.getMonth() + 1, day.getDate()].join('-')
}

/** "2024-3-5 08:05:09" */
export function dateTimeText(epochSeconds?: Code | null): string {
  if (!Number(epochSeconds)) return ''
  const time = new Date(Number(epochSeconds) * 1000)
  return `${unpaddedDateText(epochSeconds)} ${[time.getHours(), time.getMinutes(), time.getSeconds()].map(pad2).join(':')}`
}

/** What a note's QR code says. */
export const deliveryNoteQrText = ({ id }: Pick<DeliveryNote, 'id'>): string =>
  JSON.stringify({ id, type: '99' })

/** The note that a code names. Reading the code as JSON would round an id that stands there as a number. */
export function parseDeliveryNoteId(qrText: string): string | undefined {
  const [, rest] = /"id":([^,]*)/.exec(qrText) ?? []
  return (rest?.includes('"') ? rest.slice(1, 19) : rest) || undefined
}

/** The days for which deliveries are planned and looked up. */
export const planDateRange = { earliest: new Date(2020, 0, 1), latest: new Date(2050, 0, 1) }

/** The start of a day such as "2026-12-23" in epoch seconds; 0 without one. */
export const startOfDayInSeconds = (day: string): number => (day ? timestampOf(`${day} 00:00:00`) / 1000 : 0)

/** What has happened to a plan, with its time. */
export function planEventTimes(plan?: LoadingPlan): Record<string, string> {
  const times: [name: string, from: number, time?: Code | null][] = [
    ['装车时间：', 2, plan?.add_time],
    ['出发时间：', 3, plan?.start_time],
    ['送达时间：', 4, plan?.delivery_time],
  ]
  const past = times.filter(([, from]) => Number(plan?.status) >= from)
  return Object.fromEntries(past.map(([name, , time]) => [name, dateTimeText(time)]))
}
