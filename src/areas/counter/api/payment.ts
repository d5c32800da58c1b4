import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

export interface PayType {
  id: string
  paymentTypeName: string
  paymentTypeValue: string
  /**
   * "B_C" scans the customer's payment code; "W_C_B", "A_C_B" and "THIRD_PARTY" show one that the customer scans. All
   * others are settled at once.
   */
  tradeType: string
}

/** `investCard` asks for payment with stored-value cards too. */
export const getPayType = (params: {
  investCard: boolean
  shopId?: string
}): Promise<ReplyEnvelope<PayType[] | null>> =>
  restRequest({
    url: '/mall/orderinfo/getPayType',
    params: { bc: true, unionPayB2C: true, useBalance: false, ...params },
  })

export interface PayData {
  userId: string
  outTradeNo: string
  amount: string | number
  /** What the order came to, for a typed amount. */
  paymentPrice?: number
  /** What is paid. */
  body: string
  payType: string
  tradeType: string
  scene: 'ORDER' | 'RECHARGEABLE' | 'CYCLE_CARD_PAY' | 'RECHARGE_CARD_RECHARGE' | 'RECHARGE_CARD_UPGRADE'
  subScene?: 'ORDER'
  quitUrl: string
  /** The `cardId` of the customer's card that pays. */
  relationId?: string
  investOptionId?: string
  /** The customer's payment code as scanned. */
  authCode?: string
}

/** Asks for a payment. A code to show is `codeUrl`, or else `pageUrl`. */
export const commonPayOrder = (
  payment: PayData,
): Promise<ReplyEnvelope<{ codeUrl?: string; pageUrl?: string } | null>> =>
  restRequest({
    url: '/mall/orderinfo/doGo',
    method: 'POST',
    data: payment,
  })

/** Whether the order has been paid. It counts as a change: if so, what the pages below show of it is old. */
export const doQuery = (outTradeNo: string): Promise<ReplyEnvelope<boolean | null>> =>
  restRequest({
    url: path`/mall/orderinfo/doQuery/${outTradeNo}`,
    method: 'POST',
    data: null,
  })
