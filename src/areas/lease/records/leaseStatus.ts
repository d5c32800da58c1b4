import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

interface LeaseStatusTextAndTurn {
  text: string
  /** Name of the status in the tabs of the order list: a translation key or a text. */
  tab?: string
  /** Who has to act next. "yours": the shop, "theirs": the customer, "over": nobody. */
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

/** Texts for cancelled orders and for orders with an unknown status. */
const cancelled: LeaseStatusTextAndTurn = { text: '已取消', tab: 'orderList.canceled', turn: 'over' }

export const leaseStatus = (code: Code): LeaseStatusTextAndTurn => statuses[Number(code)] ?? cancelled

/** Tabs of the order list, each with the status of its orders. 0 stands for all orders. */
export const leaseOrderTabs = [
  { value: 0, name: 'orderList.allOrder' },
  ...Object.entries(statuses).flatMap(([code, { tab }]) => (tab ? [{ value: Number(code), name: tab }] : [])),
  { value: 10, name: cancelled.tab! },
]

/** Returns the status of the tab that is selected first: the status from the page's URL, or 0 for all orders. */
export const statusOfInitialLeaseTab = (statusInAddress: string | undefined): number =>
  leaseOrderTabs.find(({ value }) => is(value, statusInAddress ?? 0))?.value ?? 0

export const canShipLeaseOrder = ({ status }: { status: Code }): boolean => is(status, 20)

/** Whether the customer has asked to return the goods and waits for the shop's decision. */
export const isLeaseReturnAwaitingReview = ({ status }: { status: Code }): boolean => is(status, 31)

/** Whether an order has been shipped. Also true for orders that were returned or completed afterwards. */
export const isLeaseOrderShipped = (status: Code | undefined): boolean =>
  leaseStatus(status ?? '') !== cancelled && !is(status, 11, 20)

/**
 * Finds out from an order's status whether the back end has stored the shop's decision on a return. After a refusal, the lease
 * continues (status 40 or 90). Returns undefined if the status doesn't show the result.
 */
export const isLeaseReturnReviewStored = (
  statusBefore: Code,
  statusNow: Code | undefined,
  isAgreed: boolean,
): boolean | undefined =>
  is(statusBefore, 50) && is(statusNow, 50)
    ? undefined
    : statusNow !== undefined && !is(statusNow, statusBefore) && is(statusNow, 40, 90) !== isAgreed
