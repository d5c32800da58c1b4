import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { parseJsonWithLongIds } from '@/common/json'
import { validateMobile } from '@/common/texts'
import { serverToday, serverNow } from '@/platform/serverTime'

interface FaultyDevice {
  device_name?: string | null
  device_sn?: string | null
}

/** What a customer reports about a device that doesn't work. */
export interface FaultApply {
  id: string
  user_id: string
  device_info?: FaultyDevice | null
  content?: string | null
  /** Addresses joined by commas. */
  img_url?: string | null
  /** 0 waits for a decision, 1 is approved, -1 rejected. */
  status?: Code | null
  /** The work order that it has become, empty as long as there is none. Some back ends don't say. */
  order_id?: Code | null
  add_time?: string | null
  /** The site and where it lies. */
  dt_name?: string | null
  address?: string | null
}

/** In lists the device is JSON text. */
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
 * One that was approved, but has brought no work order, can still do so. Where the back end doesn't say, that is known only to
 * the page whose own approval it is.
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

/** The hours of a day in which somebody can still come: "0:00-1:00" … */
export const visitSlots = (day: string): { name: string }[] =>
  day === serverToday() ? hours.slice(new Date(serverNow()).getHours()) : hours

/** Whom the worker calls. Many sites have a landline; a mobile number that lacks a digit would be somebody else's. */
export const isMobileOrLandline = (phone: string): boolean =>
  phone.startsWith('1') ? validateMobile(phone) : /^\d[\d-]{6,}$/.test(phone)
