import { validateAmount } from '@/common/amounts'
import type { Code } from '@/common/codes'

/** How a worker wants to go about an order, and what he wants for it. */
export interface WorkOrderScheme {
  order_id: string
  /** What the customer has answered, as with a `TopUp`. */
  status: Code
  comment?: string | null
  /** 0 where the order needs no price. */
  amount?: Code | null
  /** The document's address and its name. */
  word_url?: string | null
  title?: string | null
  worker_id?: string | null
  worker_name?: string | null
  /** What the customer has written about it. */
  remarks?: string | null
}

/** What is wrong with a price that is typed in. The worker may want nothing, but he has to say so. */
export function validateSchemePrice(amount: string): string | false {
  if (Number(amount) < 0) return '报价金额不能小于0'
  return validateAmount(amount.trim(), '请输入方案报价金额')
}
