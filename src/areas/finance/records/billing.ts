import { describeSale } from '@/areas/orders/records/orderInfo'
import { is, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'

/** "" stands for all, 1 for those with money on them, 2 for a period, 3 for a number of uses. */
export type CardKind = '' | 1 | 2 | 3

/** Something that the counter has billed. */
export interface BillingRecord {
  orderId: string
  orderNo?: string | null
  nickName?: string | null
  realName?: string | null
  userPhone?: string | null
  /** Who has billed it. */
  operate?: string | null
  content?: string | null
  amount?: Code | null
  createTime?: string | null
  paymentType?: Code | null
  allowCancel?: Switch
  /** 5 is cancelled. */
  status?: Code | null
  /** The customer's card that was sold. */
  relationId?: string | null
  items?: BilledItem[] | null
}

export interface BilledItem {
  id: string
  name?: string | null
  picUrl?: string | null
  amount?: Code | null
  num: number
}

export interface BillingCancellation {
  orderId: string
  orderItems: { orderItemId: string; num: number }[]
}

export const paymentTypeNames: Record<number, string> = {
  0: '线下转账',
  1: '微信',
  2: '支付宝',
  3: '余额支付',
  4: '充值卡支付',
  10: '信用额',
  11: '汇付',
  12: '银联好支付',
  13: '建行',
  14: '银联好收银',
  15: '网银支付',
}

export const isBillingCancelled = ({ status }: Pick<BillingRecord, 'status'>): boolean => is(status, 5)

export const canCancelBilling = (record: Pick<BillingRecord, 'allowCancel' | 'status'>): boolean =>
  isOn(record.allowCancel) && !isBillingCancelled(record)

/** Nothing is taken back by halves. */
export const toBillingCancellation = ({ orderId, items }: BillingRecord): BillingCancellation => ({
  orderId,
  orderItems: (items ?? []).map(({ id, num }) => ({ orderItemId: id, num })),
})

/** A record in a question. */
export const describeBilling = ({ nickName, realName, content, amount }: BillingRecord): string =>
  describeSale(nickName || realName, content, amount)

export const billingCustomerText = ({ nickName, realName, userPhone }: BillingRecord): string =>
  `${nickName ?? ''}${realName ? `(${realName})` : ''}：${userPhone ?? ''}`
