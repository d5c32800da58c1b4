import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'

/** An order of a bare amount, without goods. */
export interface QuickCash {
  /** As typed. */
  paymentPrice: string
  name: string
  orderType: 14
  orderTypeName: string
  userId: string
  orderRemark: string
  items: {
    /** The customer's id once more. */
    relationId: string
    shopId?: string
    itemName: string
    payAmount: string
    costAmount: number
    num: number
    orderRemark: string
  }[]
}

export const createOrder = (
  cashOrder: QuickCash,
): Promise<ReplyEnvelope<OrderInfo & { outTradeNo: string; orderName: string }>> =>
  restRequest({
    url: '/mall/orderinfo/createOrder',
    method: 'POST',
    data: cashOrder,
  })
