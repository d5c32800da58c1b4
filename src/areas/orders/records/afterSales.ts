import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** Customer's request for a refund, with or without returning goods. */
export interface AfterSales {
  id: string
  orderId: string
  shopId?: string
  orderNo?: string
  afterSalesStatus?: Code
  /** Status text from the back end. */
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
  /** Token that has to be sent with a decision. Can be used only once. */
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
  /** 1: refund through the original payment method, 2: to the customer's balance */
  amountBackType: 1 | 2
  refundAmount: Code
  /** Reason for a refusal. */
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
  /** Whether the requested amount is refunded without opening a sheet first. */
  isDirect?: boolean
}

interface AfterSalesStage {
  text: string
  turn: 'yours' | 'theirs' | 'over'
  /**
   * Decision that the shop has to make.
   * "return": accept or refuse the return of the goods.
   * `RefundOptions`: grant or refuse the refund.
   */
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

export const isCaseRefunded = (afterSalesStatus: Code | undefined): boolean => is(afterSalesStatus, 11, 211)

/**
 * Finds out from a refund request whether a decision was saved. Used if the response to the decision gets lost. The back end only
 * returns the refunded amount, but not e.g. the reason of a refusal. So in most cases, the result is a text with the new status,
 * because a colleague may have decided in the meantime.
 */
export function checkDecision(
  statusBefore: Code | undefined,
  { afterSalesStatus: statusNow, refundAmount }: Pick<AfterSales, 'afterSalesStatus' | 'refundAmount'>,
  sent: Pick<RefundDecision, 'agree'> & { refundAmount?: Code },
): boolean | string {
  const stage = afterSalesStage(statusNow)
  if (!stage || stage === afterSalesStage(statusBefore) || is(statusNow, 12, 212, 213) === sent.agree)
    return false
  if (sent.agree && sent.refundAmount !== undefined && Number(refundAmount) > 0)
    return Number(refundAmount) === Number(sent.refundAmount)
  return `该售后单现在是“${stage.text}”`
}

type AfterSalesAmounts = Pick<AfterSales, 'applyAmount' | 'refundsFreightAmount' | 'refundAmount'>

/**
 * Returns the amounts to display for a refund request. The last one is the refunded amount or, before the refund, the requested
 * amount.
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
