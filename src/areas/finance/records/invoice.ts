import { accAdd } from '@/common/amounts'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** Somebody's wish for an invoice. */
export interface InvoiceApplication {
  id: Code
  invoice_sn?: string | null
  /** 0 as long as the shop has not issued it. */
  status?: Code | null
  kind_text?: string | null
  content?: string | null
  /** In whose name it is issued. */
  title?: string | null
  /** In yuan. */
  money?: Code | null
  receiver_email?: string | null
  receiver_phone?: string | null
  add_date?: string | null
  /** When it was issued. */
  audit_date?: string | null
}

export const isPending = ({ status }: InvoiceApplication): boolean => is(status, 0)

/** The back end has a date of zeros for what has not happened yet. */
const dateIn = (date: string | null | undefined) => (date?.startsWith('0') ? '' : date)

export const factsOf = (one: InvoiceApplication) => ({
  [one.kind_text ?? '']: (one.kind_text || one.content) && `内容：${one.content ?? ''}`,
  '发票抬头：': one.title,
  ...(one.receiver_email ? { '发票邮箱：': one.receiver_email } : { '手机号码：': one.receiver_phone }),
  '申请日期：': one.add_date,
  '开票日期：': dateIn(one.audit_date),
})

/** A paid order that has no invoice yet. */
export interface InvoiceableOrder {
  order_id: Code
  order_sn?: string | null
  buyer_name?: string | null
  add_date?: string | null
  /** In yuan. */
  order_amount?: Code | null
}

export const sumOf = (orders: readonly InvoiceableOrder[]): number =>
  orders.reduce((sum, { order_amount }) => accAdd(sum, order_amount), 0)
