import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { parseJsonWithLongIds } from '@/common/json'
import { validateMobile } from '@/common/texts'
import { serverToday, serverNow } from '@/platform/serverTime'

interface FaultyDevice {
  device_name?: string | null
  device_sn?: string | null
}

/** A customer's report about a faulty charging device. */
export interface FaultApply {
  id: string
  user_id: string
  device_info?: FaultyDevice | null
  content?: string | null
  /** URLs of the pictures, separated by commas. */
  img_url?: string | null
  /** 0: waiting for review, 1: approved, -1: rejected. */
  status?: Code | null
  /** Id of the work order that was created from this report. Empty if there isn't one. Some back ends never return this field. */
  order_id?: Code | null
  add_time?: string | null
  /** Name of the charging site. `address` is the site's address. */
  dt_name?: string | null
  address?: string | null
}

/** A fault report in a list. Unlike in a single report, `device_info` is JSON text here. */
export type ListedFaultApply = Omit<FaultApply, 'device_info'> & { device_info?: string | null }

export const reviewTabs = [
  { value: '', label: '全部' },
  { value: '0', label: '待审核' },
  { value: '1', label: '审核通过' },
  { value: '-1', label: '审核驳回' },
]

type FaultReview = Pick<FaultApply, 'status' | 'order_id'>

export const isPendingReview = ({ status }: FaultReview): boolean => is(status, 0)
const isApproved = ({ status }: FaultReview) => is(status, 1)
export const isRejected = ({ status }: FaultReview): boolean => is(status, -1)

export function faultReviewState(report: FaultReview): { text: string; turn: 'yours' | 'over' } {
  if (isPendingReview(report)) return { text: '待审核', turn: 'yours' }
  return { text: isApproved(report) ? '审核通过' : '审核驳回', turn: 'over' }
}

export const hasWorkOrder = ({ order_id }: FaultReview): boolean => !isEmpty(order_id) && !is(order_id, 0)

/**
 * Whether a work order can be created from the fault report. The report must be pending, or approved without a work order.
 * Some back ends don't return `order_id`, so an approved report may already have a work order. In this case, the result is only
 * true if the current page has approved the report (`isApprovedHere`).
 */
export const canStillBecomeWorkOrder = (report: FaultReview, { isApprovedHere = false } = {}): boolean =>
  isPendingReview(report) ||
  (isApproved(report) && (isApprovedHere || report.order_id !== undefined) && !hasWorkOrder(report))

export function listedDeviceName({ device_info }: Pick<ListedFaultApply, 'device_info'>): string {
  try {
    const device = parseJsonWithLongIds(device_info ?? '') as FaultyDevice | null
    return device?.device_name || '--'
  } catch {
    return '--'
  }
}

const hours = Array.from({ length: 24 }, (_, hour) => ({ name: `${hour}:00-${hour + 1}:00` }))

/** Returns the hours in which a worker can still visit on this day, e.g. "9:00-10:00". */
export const visitSlots = (day: string): { name: string }[] =>
  day === serverToday() ? hours.slice(new Date(serverNow()).getHours()) : hours

/**
 * Whether this is a valid phone number. Landlines are allowed, because many charging sites have one. Numbers that start with 1
 * must be complete mobile numbers.
 */
export const isMobileOrLandline = (phone: string): boolean =>
  phone.startsWith('1') ? validateMobile(phone) : /^\d[\d-]{6,}$/.test(phone)
