import type { BillingFilter } from '@/areas/finance/api/orderRecords'
import { accSub } from '@/common/amounts'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { Buyer } from '../api/buyers'
import type { PayData } from '../api/payment'

/** Where the counter sells something. */
export type CounterTab = 'goods' | 'cards' | 'cash'

/**
 * - `asking`: its payment is being requested;
 * - `unsure`: the answer to that was lost;
 * - `waiting`: it is the customer's turn;
 * - `refused`: it is still to be paid, if its order has not been closed.
 */
export type SaleStage = 'ordered' | 'asking' | 'unsure' | 'waiting' | 'refused' | 'paid' | 'givenUp'
export type SaleEvent = 'ask' | 'lose' | 'answer' | 'refuse' | 'pay' | 'giveUp'

const endings = { pay: 'paid', giveUp: 'givenUp' } as const

/**
 * What becomes of a sale; any other news changes nothing. Once the customer may be paying, a later attempt that is refused or
 * lost says nothing of the first.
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

/** What is paid for, as far as the question before a payment names it. */
interface OrderInfo {
  userId?: string
  spus?: { spuName?: string | null }[] | null
  cardName?: string | null
}

/** What a customer is asked for. */
export interface Bill {
  payData: PayData
  orderInfo: OrderInfo
  /** The member who buys; nobody for a walk-in customer. */
  currentUserInfo?: Buyer
}

/** What one customer buys, from its order to its money. Until it is ordered it is what is chosen and typed in its tab. */
export interface Sale {
  /** Tells it from others; no two counters give the same. */
  key: string
  tab: CounterTab
  stage: SaleStage
  /** When its money was last asked for, in milliseconds. */
  time: number
  /** Its tab has gone on to the next customer. */
  isLeft?: boolean
  /** What was ordered, as text, and the order that came of it. */
  request?: string
  order?: unknown
  /** What was taken off by hand, as the back end has it. */
  reduction?: string | number
  /** What is to be taken off by hand, as the user reads it. */
  typedReduction?: string
  /** What its tab shows of it when the counter is opened again. */
  held?: unknown
  bill?: Bill
  /** The customer's payment code is asked for. */
  isScanned?: boolean
}

/** Whether its money may come at any moment. */
export const isPaymentPending = ({ stage }: Sale): boolean => is(stage, 'asking', 'unsure', 'waiting')

/**
 * Whether whoever orders the same once more means this order, as after a lost answer. One that an unknown customer was shown
 * how to pay is his alone: the next one may well buy for the same amount.
 */
export const isSameOrder = ({ stage, request, bill }: Sale, newRequest: string): boolean =>
  request === newRequest && is(stage, 'ordered', 'unsure', ...(bill?.currentUserInfo ? ['waiting'] : []))

/**
 * Whether a sale that is paid is an earlier one for the user: its tab has gone on, or he is at another one. What he has just
 * sold is none, whatever lies in the other tabs.
 */
export const hasUserLeftSale = ({ tab, isLeft = false }: Sale, shownTab: CounterTab): boolean =>
  isLeft || tab !== shownTab

const saleOrder = ({ order }: Sale) =>
  order as { orderNo?: string; orderType?: Code; paymentPrice?: string | number } | undefined

/** What it is paid under, also before the shop has asked for the money: members can pay in the mall. */
export const saleOrderNumber = (sale: Sale): string =>
  sale.bill?.payData.outTradeNo ?? saleOrder(sale)?.orderNo ?? ''

/** The kind of billing records that it stands among once it is paid. */
export function billingRecordType(sale: Sale): BillingFilter['type'] {
  if (sale.tab === 'goods') return is(saleOrder(sale)?.orderType, 2) ? 2 : 1
  return sale.tab === 'cards' ? 3 : 4
}

/** What is paid for it. More may have been taken off by hand since the shop has asked for the money. */
export function saleAmountToPay(sale: Sale): string | number {
  const price = saleOrder(sale)?.paymentPrice
  return isEmpty(price) ? (sale.bill?.payData.amount ?? '') : accSub(price, sale.reduction)
}
