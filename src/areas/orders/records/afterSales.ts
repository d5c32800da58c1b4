import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** A customer's wish to get money back: for goods that he keeps or never got, or for such as he returns. */
export interface AfterSales {
  id: string
  orderId: string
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

export type AfterSalesKind = 'refund' | 'return'

export interface Decisions {
  grant: string
  refuse: string
  /** The customer gets what he has asked for: there is nothing to choose. */
  isDirect?: boolean
}

interface Stage {
  kind: AfterSalesKind
  text: string
  turn: 'yours' | 'theirs' | 'over'
  /** What the shop decides now: on the return, or on the refund in these words. */
  asks?: 'return' | Decisions
}

const refund = (text: string, turn: Stage['turn'], asks?: Stage['asks']): Stage => ({
  kind: 'refund',
  text,
  turn,
  asks,
})
const goodsBack = (...stage: Parameters<typeof refund>): Stage => ({ ...refund(...stage), kind: 'return' })

const stages: Record<string, Stage> = {
  1: refund('退款申请中', 'yours', { grant: '同意退款', refuse: '不同意退款' }),
  10: refund('退款中', 'over'),
  11: refund('已退款', 'over'),
  12: refund('已驳回', 'over'),
  2: goodsBack('退货退款申请中', 'yours', 'return'),
  20: goodsBack('待退货', 'theirs'),
  21: goodsBack('退货中', 'yours', { grant: '收到退货同意退款', refuse: '收到退货拒绝退款', isDirect: true }),
  211: goodsBack('收到货同意退款（已退款）', 'over'),
  212: goodsBack('(收到货后)拒绝退款', 'over'),
  213: goodsBack('拒绝退货退款', 'over'),
}

export const stageOf = (status: Code | undefined): Stage | undefined => stages[String(status)]

/** Whether the money has reached the customer. */
export const isRefunded = (status: Code | undefined) => is(status, 11, 211)

/** Whether a case that had one status before has been decided so by now. */
export const isDecided = (before: Code | undefined, now: Code | undefined, agree: boolean) =>
  Boolean(stageOf(now)) && stageOf(now) !== stageOf(before) && is(now, 12, 212, 213) === !agree
