import type { Code } from '@/common/codes'
import type { OrderInfo } from './orderInfo'

/** Consultation that a customer has bought from a technician. */
export interface PaidConsultation {
  id: string
  order_id: string
  avatar?: string | null
  name: string
  created_at: string
  price: Code
}

/** Question of a customer. The back end stores questions as posts. */
export interface Question {
  dynamic_id: string
  created_at?: string
  content?: string | null
  imgs?: string[] | null
  comment?: { comment_id: string; comment: string; created_at?: string }[] | null
}

export interface Consultation {
  /** Id that is needed to load the questions. */
  key: string
  /** Number that is displayed to the user. */
  number?: string
  avatar?: string | null
  name?: string
  price?: Code
}

/** Returns the data for the consultation page. `record` is the consultation or the order in which the customer bought it. */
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
