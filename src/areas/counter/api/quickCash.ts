import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'

/** Order for a freely entered amount, without goods. */
export interface QuickCash {
  paymentPrice: string
  name: string
  orderType: 14
  orderTypeName: string
  userId: string
  orderRemark: string
  items: {
    /** Id of the customer, same as `userId`. */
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
