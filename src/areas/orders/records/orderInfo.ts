/** What a customer has ordered of one sku. */
export interface OrderItem {
  id: string
  picUrl?: string | null
  spuName?: string
  specInfo?: string | null
  quantity?: number
  salesPrice?: number | string | null
  paymentPrice?: number | string
  paymentCouponPrice?: number | string | null
  paymentPoints?: number | string | null
}

export interface OrderInfo {
  id: string
  userId: string
  paymentPrice: number
  orderNo?: string
  status?: number | string
  /** The status in words. */
  statusDesc?: string
  /** 1 is sent, others are picked up. */
  deliveryWay?: number | string
  createTime?: string
  orderLogistics?: {
    userName?: string
    telNum?: string
    address?: string
    /** Who has signed for it. */
    message?: string | null
  } | null
  listOrderItem?: OrderItem[] | null
}

/** Whose turn it is, by status: 0 to pay, 1 to send, 2 to receive, 4 to review, 9 to check the payment, 13 to pack, 50 to accept. */
const turns: Record<string, 'yours' | 'theirs'> = {
  0: 'theirs',
  1: 'yours',
  2: 'theirs',
  4: 'theirs',
  9: 'yours',
  13: 'yours',
  50: 'yours',
}

/** The shop's, the customer's or, once all is over, nobody's. */
export const turnOf = ({ status }: Pick<OrderInfo, 'status'>) => turns[String(status)] ?? 'over'
