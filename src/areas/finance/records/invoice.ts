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
const dateOrEmpty = (date: string | null | undefined) => (date?.startsWith('0') ? '' : date)

export const invoiceFacts = (application: InvoiceApplication) => ({
  [application.kind_text ?? '']:
    (application.kind_text || application.content) && `内容：${application.content ?? ''}`,
  '发票抬头：': application.title,
  ...(application.receiver_email
    ? { '发票邮箱：': application.receiver_email }
    : { '手机号码：': application.receiver_phone }),
  '申请日期：': application.add_date,
  '开票日期：': dateOrEmpty(application.audit_date),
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

export const totalOrderAmount = (orders: readonly InvoiceableOrder[]): number =>
  orders.reduce((sum, { order_amount }) => accAdd(sum, order_amount), 0)
