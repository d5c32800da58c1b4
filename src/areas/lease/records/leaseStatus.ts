import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

interface LeaseStatusTextAndTurn {
  text: string
  /** What its tab in the list is called, as a catalogue key or a text. */
  tab?: string
  /** Whether the shop acts next, the customer, or nobody. */
  turn: 'yours' | 'theirs' | 'over'
}

const statuses: Record<number, LeaseStatusTextAndTurn> = {
  11: { text: '待付款', tab: 'orderList.obligation', turn: 'theirs' },
  20: { text: '待发货', tab: 'orderList.WAITDELIVER', turn: 'yours' },
  30: { text: '已发货', tab: 'orderList.receiving', turn: 'theirs' },
  31: { text: '退换货', turn: 'yours' },
  40: { text: '首次租赁中', tab: '租赁中', turn: 'theirs' },
  50: { text: '已退租', tab: '已退租', turn: 'over' },
  60: { text: '归还物流中', tab: '归还物流中', turn: 'theirs' },
  70: { text: '已完成', tab: 'orderList.completed', turn: 'over' },
  80: { text: '押金已退还', tab: '押金已退还', turn: 'over' },
  90: { text: '续租中', tab: '续租中', turn: 'theirs' },
}

/** Its tab asks for 10; orders bear other codes, too. */
const cancelled: LeaseStatusTextAndTurn = { text: '已取消', tab: 'orderList.canceled', turn: 'over' }

export const leaseStatus = (code: Code): LeaseStatusTextAndTurn => statuses[Number(code)] ?? cancelled

/** By what they ask for; 0 asks for all. */
export const leaseOrderTabs = [
  { value: 0, name: 'orderList.allOrder' },
  ...Object.entries(statuses).flatMap(([code, { tab }]) => (tab ? [{ value: Number(code), name: tab }] : [])),
  { value: 10, name: cancelled.tab! },
]

/** Returns the status of the tab that the page opens with: the status from its address, or 0 for all orders. */
export const statusOfInitialLeaseTab = (statusInAddress: string | undefined): number =>
  leaseOrderTabs.find(({ value }) => is(value, statusInAddress ?? 0))?.value ?? 0

export const canShipLeaseOrder = ({ status }: { status: Code }): boolean => is(status, 20)

/** Whether the customer has asked to return the goods and waits for the shop's answer. */
export const isLeaseReturnAwaitingReview = ({ status }: { status: Code }): boolean => is(status, 31)

/** Whether an order has been shipped, also if it was returned or completed since. */
export const isLeaseOrderShipped = (status: Code | undefined): boolean =>
  leaseStatus(status ?? '') !== cancelled && !is(status, 11, 20)

/**
 * Whether the order's status shows that the shop's decision on a return was stored: after a refusal the customer keeps the goods.
 * Returns undefined for orders that were returned before, as their status may stay the same.
 */
export const isLeaseReturnReviewStored = (
  statusBefore: Code,
  statusNow: Code | undefined,
  isAgreed: boolean,
): boolean | undefined =>
  is(statusBefore, 50) && is(statusNow, 50)
    ? undefined
    : statusNow !== undefined && !is(statusNow, statusBefore) && is(statusNow, 40, 90) !== isAgreed
