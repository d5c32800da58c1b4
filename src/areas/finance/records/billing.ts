import { describeSale } from '@/areas/orders/records/orderInfo'
import { is, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'

/** 1: stored value, 2: valid for a period, 3: number of uses, empty: all cards. */
export type CardKind = '' | 1 | 2 | 3

/** An order that was billed at the counter. */
export interface BillingRecord {
  orderId: string
  orderNo?: string | null
  nickName?: string | null
  realName?: string | null
  userPhone?: string | null
  /** Name of the clerk who billed the order. */
  operate?: string | null
  content?: string | null
  amount?: Code | null
  createTime?: string | null
  paymentType?: Code | null
  allowCancel?: Switch
  /** 5: cancelled. */
  status?: Code | null
  /** Id of the customer's card, if the order sold a card. */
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

/** Returns the request that cancels a billing record. A part of a record can't be cancelled, so all items are sent. */
export const toBillingCancellation = ({ orderId, items }: BillingRecord): BillingCancellation => ({
  orderId,
  orderItems: (items ?? []).map(({ id, num }) => ({ orderItemId: id, num })),
})

/** Returns a description of the billing record for confirmation dialogs. */
export const describeBilling = ({ nickName, realName, content, amount }: BillingRecord): string =>
  describeSale(nickName || realName, content, amount)

export const billingCustomerText = ({ nickName, realName, userPhone }: BillingRecord): string =>
  `${nickName ?? ''}${realName ? `(${realName})` : ''}：${userPhone ?? ''}`
