import { accDiv } from '@/common/amounts'
import type { Code } from '@/common/codes'

/** Current balance of a customer's card, and the total of all recharges. Amounts are in fen (1/100 yuan). */
export interface CardBalanceInFen {
  current?: Code | null
  total?: Code | null
}

export interface CardBalanceChange {
  utype?: Code | null
  /** Signed change of the balance in fen, e.g. "-2000". */
  delta?: Code | null
  detail?: string | null
  /** Balance after the change, in fen. */
  current?: Code | null
  createdTime?: string | null
}

export type PutOnCard = 1
export type SpentFromCard = 2
export type ValueType = PutOnCard | SpentFromCard

const reasons: Record<string, string> = {
  1: '用户前台充值',
  2: '后台充值',
  3: '订单分佣',
  4: '订单退款',
  101: '用于订单支付',
  102: '用户提现',
}

export const cardChangeReason = ({ utype }: CardBalanceChange): string => reasons[String(utype)] ?? '预留类型'

export const fenToYuan = (fen: Code | null | undefined): number => accDiv(fen, 100)
