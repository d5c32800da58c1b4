import { validateAmount } from '@/common/amounts'
import type { Code } from '@/common/codes'

/** A worker's proposal for an order, with a description and a price. */
export interface WorkOrderScheme {
  order_id: string
  /** The customer's response. 0: pending, 1: paid, -1: refused. */
  status: Code
  comment?: string | null
  /** Price of the proposal. 0 if the order needs no price. */
  amount?: Code | null
  /** URL of the proposal's document. `title` is the document's name. */
  word_url?: string | null
  title?: string | null
  worker_id?: string | null
  worker_name?: string | null
  /** The customer's comment on the proposal. */
  remarks?: string | null
}

/** Returns the error message for an entered price, or false if the price is valid. 0 is allowed, an empty text isn't. */
export function validateSchemePrice(amount: string): string | false {
  if (Number(amount) < 0) return '报价金额不能小于0'
  return validateAmount(amount.trim(), '请输入方案报价金额')
}
