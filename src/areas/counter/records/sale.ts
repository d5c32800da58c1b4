import type { BillingFilter } from '@/areas/finance/api/orderRecords'
import { accSub } from '@/common/amounts'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { Buyer } from '../api/buyers'
import type { PayData } from '../api/payment'

export type CounterTab = 'goods' | 'cards' | 'cash'

/**
 * Stage of a sale.
 * - `asking`: the payment is being requested.
 * - `unsure`: the response to the payment request was lost.
 * - `waiting`: the customer has to pay.
 * - `refused`: the payment was refused, but the order can still be paid.
 */
export type SaleStage = 'ordered' | 'asking' | 'unsure' | 'waiting' | 'refused' | 'paid' | 'givenUp'
export type SaleEvent = 'ask' | 'lose' | 'answer' | 'refuse' | 'pay' | 'giveUp'

const endings = { pay: 'paid', giveUp: 'givenUp' } as const

/**
 * Next stage of a sale, by current stage and event. Events that aren't listed are ignored, e.g. the refusal of a second payment
 * attempt while the first attempt can still succeed.
 */
const stageTransitions: Record<SaleStage, Partial<Record<SaleEvent, SaleStage>>> = {
  ordered: { ask: 'asking', ...endings },
  asking: { lose: 'unsure', answer: 'waiting', refuse: 'refused', ...endings },
  unsure: { answer: 'waiting', ...endings },
  waiting: endings,
  refused: { ask: 'asking', ...endings },
  paid: {},
  givenUp: {},
}

export const nextSaleStage = (stage: SaleStage, event: SaleEvent): SaleStage =>
  stageTransitions[stage][event] ?? stage

/** Details of an order that are shown before the shop scans the customer's payment code. */
interface OrderInfo {
  userId?: string
  spus?: { spuName?: string | null }[] | null
  cardName?: string | null
}

/** Data for the payment of a sale. */
export interface Bill {
  payData: PayData
  orderInfo: OrderInfo
  /** The member who buys. Undefined for walk-in customers. */
  currentUserInfo?: Buyer
}

/** Sale to one customer, from the order to the payment. */
export interface Sale {
  /** Id of the sale. Unique even if several counter pages are open. */
  key: string
  tab: CounterTab
  stage: SaleStage
  /** Time of the last payment request, in epoch milliseconds. */
  time: number
  /** Whether the user has already moved on to the next customer. */
  isLeft?: boolean
  /** The sent order as JSON text. `order` is the response. */
  request?: string
  order?: unknown
  /** Manual price reduction that is saved in the back end. */
  reduction?: string | number
  /** Manual price reduction that the user has entered. */
  typedReduction?: string
  /** Entered data that is restored when the counter is reopened. */
  held?: unknown
  bill?: Bill
  /** Whether the dialog for scanning the customer's payment code is open. */
  isScanned?: boolean
}

/** Whether a payment has been started and can still succeed. */
export const isPaymentPending = ({ stage }: Sale): boolean => is(stage, 'asking', 'unsure', 'waiting')

/**
 * Whether a new order request is a retry of this sale, e.g. after a lost response. Non-members share one account, so after a
 * payment code was shown, an identical request is treated as the next customer's order.
 */
export const isSameOrder = ({ stage, request, bill }: Sale, newRequest: string): boolean =>
  request === newRequest && is(stage, 'ordered', 'unsure', ...(bill?.currentUserInfo ? ['waiting'] : []))

/** Whether the user has already moved on from a sale, to the next customer or to another tab. */
export const hasUserLeftSale = ({ tab, isLeft = false }: Sale, shownTab: CounterTab): boolean =>
  isLeft || tab !== shownTab

const saleOrder = ({ order }: Sale) =>
  order as { orderNo?: string; orderType?: Code; paymentPrice?: string | number } | undefined

/** Returns the number that identifies the sale's order and its payment. */
export const saleOrderNumber = (sale: Sale): string =>
  sale.bill?.payData.outTradeNo ?? saleOrder(sale)?.orderNo ?? ''

/** Returns the filter with which the paid sale is found in the billing records. */
export function billingRecordType(sale: Sale): BillingFilter['type'] {
  if (sale.tab === 'goods') return is(saleOrder(sale)?.orderType, 2) ? 2 : 1
  return sale.tab === 'cards' ? 3 : 4
}

/** Returns the amount to pay for a sale. The user may have reduced the price after the payment was requested. */
export function saleAmountToPay(sale: Sale): string | number {
  const price = saleOrder(sale)?.paymentPrice
  return isEmpty(price) ? (sale.bill?.payData.amount ?? '') : accSub(price, sale.reduction)
}
