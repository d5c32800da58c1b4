import { accAdd } from '@/common/amounts'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

export interface InvoiceApplication {
  id: Code
  invoice_sn?: string | null
  /** 0: the shop hasn't issued the invoice yet. */
  status?: Code | null
  kind_text?: string | null
  content?: string | null
  /** Name of the person or company on the invoice. */
  title?: string | null
  /** Amount in yuan. */
  money?: Code | null
  receiver_email?: string | null
  receiver_phone?: string | null
  add_date?: string | null
  /** Date on which the invoice was issued. */
  audit_date?: string | null
}

export const isPending = ({ status }: InvoiceApplication): boolean => is(status, 0)

/** Returns an empty text for dates such as "0000-00-00", which mean that the date isn't set. */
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

/** A paid order without an invoice. */
export interface InvoiceableOrder {
  order_id: Code
  order_sn?: string | null
  buyer_name?: string | null
  add_date?: string | null
  /** Amount in yuan. */
  order_amount?: Code | null
}

export const totalOrderAmount = (orders: readonly InvoiceableOrder[]): number =>
  orders.reduce((sum, { order_amount }) => accAdd(sum, order_amount), 0)
