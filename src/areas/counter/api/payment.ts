import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

export interface PayType {
  id: string
  paymentTypeName: string
  paymentTypeValue: string
  /**
   * How the payment works.
   * "B_C": the shop scans the customer's payment code.
   * "W_C_B", "A_C_B", "THIRD_PARTY": the customer scans a QR code on the shop's phone.
   * All other payments, e.g. cash, are completed at once.
   */
  tradeType: string
}

/** Returns the payment methods. With `investCard`, payment with a stored-value card is included. */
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
  /** Price that the back end has returned for the order. Only sent for orders without goods. */
  paymentPrice?: number
  /** Description of the purchased goods. */
  body: string
  payType: string
  tradeType: string
  scene: 'ORDER' | 'RECHARGEABLE' | 'CYCLE_CARD_PAY' | 'RECHARGE_CARD_RECHARGE' | 'RECHARGE_CARD_UPGRADE'
  subScene?: 'ORDER'
  quitUrl: string
  /** `cardId` of the card with which the customer pays. */
  relationId?: string
  investOptionId?: string
  /** Scanned payment code of the customer. */
  authCode?: string
}

/** Starts a payment. If the customer has to scan a QR code, the response contains its text as `codeUrl` or `pageUrl`. */
export const commonPayOrder = (
  payment: PayData,
): Promise<ReplyEnvelope<{ codeUrl?: string; pageUrl?: string } | null>> =>
  restRequest({
    url: '/mall/orderinfo/doGo',
    method: 'POST',
    data: payment,
  })

/**
 * Returns whether the order has been paid. Because this is a POST request, the app assumes that data has changed, and other pages
 * reload their data.
 */
export const doQuery = (outTradeNo: string): Promise<ReplyEnvelope<boolean | null>> =>
  restRequest({
    url: path`/mall/orderinfo/doQuery/${outTradeNo}`,
    method: 'POST',
    data: null,
  })
