import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** A customer's wish to get money back: for goods that he keeps or never got, or for such as he returns. */
export interface AfterSales {
  id: string
  orderId: string
  shopId?: string
  orderNo?: string
  afterSalesStatus?: Code
  /** The back end's own word for it. */
  statusDesc?: string
  spuName?: string
  picUrl?: string | null
  createUserName?: string
  userPhone?: string
  afterReason?: string | null
  applyAmount?: Code | null
  refundAmount?: Code | null
  refundsFreightAmount?: Code | null
  createTime?: string
}

export interface AfterSalesDetail {
  /** Goes along with a decision, and works once. */
  requestToken?: string | null
  details?: (AfterSales & { specInfo?: string | null; spuInfos?: AfterSalesGoods[] | null }) | null
}

interface AfterSalesGoods {
  picUrl?: string | null
  spuName?: string
}

export interface RefundDecision {
  afterSalesId: string
  agree: boolean
  /** 1 goes back the way that the customer has paid, 2 to his balance. */
  amountBackType: 1 | 2
  refundAmount: Code
  /** Why it is refused. */
  remark: string
}

export interface ReturnReview {
  agree: boolean
  receivedOrNot: boolean
  returnOrNot: boolean
  afterReason: string
  afterSalesId: string
}

export interface RefundOptions {
  grantText: string
  refuseText: string
  /** The customer gets what he has asked for: there is nothing to choose. */
  isDirect?: boolean
}

interface AfterSalesStage {
  text: string
  turn: 'yours' | 'theirs' | 'over'
  /** What the shop decides now: on the return, or on the refund in these words. */
  decision?: 'return' | RefundOptions
}

const newStage = (
  text: string,
  turn: AfterSalesStage['turn'],
  decision?: AfterSalesStage['decision'],
): AfterSalesStage => ({
  text,
  turn,
  decision,
})

const stages: Record<string, AfterSalesStage> = {
  1: newStage('退款申请中', 'yours', { grantText: '同意退款', refuseText: '不同意退款' }),
  10: newStage('退款中', 'over'),
  11: newStage('已退款', 'over'),
  12: newStage('已驳回', 'over'),
  2: newStage('退货退款申请中', 'yours', 'return'),
  20: newStage('待退货', 'theirs'),
  21: newStage('退货中', 'yours', {
    grantText: '收到退货同意退款',
    refuseText: '收到退货拒绝退款',
    isDirect: true,
  }),
  211: newStage('收到货同意退款（已退款）', 'over'),
  212: newStage('(收到货后)拒绝退款', 'over'),
  213: newStage('拒绝退货退款', 'over'),
}

export const afterSalesStage = (status: Code | undefined): AfterSalesStage | undefined =>
  stages[String(status)]

/** Whether the money has reached the customer. */
export const isCaseRefunded = (afterSalesStatus: Code | undefined): boolean => is(afterSalesStatus, 11, 211)

/** Whether a case that had one status before has been decided so by now. */
export const isDecisionApplied = (
  statusBefore: Code | undefined,
  statusNow: Code | undefined,
  agree: boolean,
): boolean =>
  Boolean(afterSalesStage(statusNow)) &&
  afterSalesStage(statusNow) !== afterSalesStage(statusBefore) &&
  is(statusNow, 12, 212, 213) === !agree

type AfterSalesAmounts = Pick<AfterSales, 'applyAmount' | 'refundsFreightAmount' | 'refundAmount'>

/**
 * What a case comes to, the sum last: what has been paid back or, until then, what the customer asks for. The others show
 * where they say something else.
 */
export function afterSalesAmountFieldsToShow(amounts: AfterSalesAmounts): (keyof AfterSalesAmounts)[] {
  const isPaidBack = Number(amounts.refundAmount) > 0
  const isOther = isPaidBack && Number(amounts.applyAmount) !== Number(amounts.refundAmount)
  const hasFreight = Number(amounts.refundsFreightAmount) > 0
  return [
    ...(isOther ? (['applyAmount'] as const) : []),
    ...(hasFreight ? (['refundsFreightAmount'] as const) : []),
    isPaidBack ? 'refundAmount' : 'applyAmount',
  ]
}
