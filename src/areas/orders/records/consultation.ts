import type { Code } from '@/common/codes'
import type { OrderInfo } from './orderInfo'

/** Questions that a customer has paid a technician for. */
export interface ConsultationOrder {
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
  id: string
  /** What the community knows it by. */
  key: string
  avatar?: string | null
  name?: string
  price?: Code
}

/** What the thread shows of the record that it is opened with: a consultation, or the order of one. */
export function consultationIn(record: ConsultationOrder | OrderInfo): Consultation {
  const { id } = record
  if ('order_id' in record) {
    const { order_id, avatar, name, price } = record
    return { id, key: order_id || id, avatar, name, price }
  }
  const goods = record.listOrderItem?.[0]
  return { id, key: id, avatar: goods?.picUrl, name: goods?.spuName, price: record.paymentPrice }
}
