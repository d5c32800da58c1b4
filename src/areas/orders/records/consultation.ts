import type { Code } from '@/common/codes'
import type { OrderInfo } from './orderInfo'

/** Questions that a customer has paid a technician for. */
export interface PaidConsultation {
  id: string
  order_id: string
  avatar?: string | null
  name: string
  created_at: string
  price: Code
}

/** A post of the community. */
export interface Question {
  dynamic_id: string
  created_at?: string
  content?: string | null
  imgs?: string[] | null
  comment?: { comment_id: string; comment: string; created_at?: string }[] | null
}

export interface Consultation {
  /** What the community knows it by. */
  key: string
  /** What the user knows it by, in its list and here. */
  number?: string
  avatar?: string | null
  name?: string
  price?: Code
}

/** What the thread shows of a consultation, or of the order of one. */
export function toConsultation(record: Partial<PaidConsultation> | Partial<OrderInfo>): Consultation {
  const { id = '' } = record
  if ('order_id' in record) {
    const { order_id, avatar, name, price } = record
    return { key: order_id || id, number: order_id || id, avatar, name, price }
  }
  const { orderNo, paymentPrice, listOrderItem } = record as Partial<OrderInfo>
  const goods = listOrderItem?.[0]
  return { key: id, number: orderNo, avatar: goods?.picUrl, name: goods?.spuName, price: paymentPrice }
}
