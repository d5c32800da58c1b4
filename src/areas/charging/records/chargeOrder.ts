import { accAdd, toTwoDecimals } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { MessageKey } from '@/locales'
import type { Figure } from './site'

export interface ChargingOrder {
  id: string
  orderNo?: string | null
  status?: Code | null
  createdTime?: string | null
  userName?: string | null
  userId?: string | null
  address?: string | null
  /** Number of the charging connector. */
  childDeviceCode?: string | null
  /** Price of the electricity. The customer pays this price plus `serviceFee`. */
  electricityFee?: Figure
  serviceFee?: Figure
  /** Charging time in minutes. */
  time?: Figure
}

/** Order for the fee that drivers pay for staying at the connector after charging. */
export interface OverstayFeeOrder {
  id: string
  address?: string | null
  deviceCode?: string | null
  createdTime?: string | null
  /** Minutes beyond the allowed parking time. */
  timeout?: Figure
  occupyAmount?: Figure
  status?: Code | null
}

/** Returns the electricity fee plus the service fee of a charge, e.g. "1.55". Undefined if both fees are missing. */
export function chargeOrderCost({ electricityFee, serviceFee }: Partial<ChargingOrder>): string | undefined {
  if (isEmpty(electricityFee) && isEmpty(serviceFee)) return undefined
  return toTwoDecimals(accAdd(electricityFee, serviceFee))
}

/**
 * Label of each order status. `turn` selects the colour: "theirs" if the customer has to act, "over" if the order is completed,
 * "bad" if it has failed.
 */
export type OrderStatuses = Readonly<Record<string, { text: MessageKey; turn: 'theirs' | 'over' | 'bad' }>>

export const chargeStatuses: OrderStatuses = {
  0: { text: 'chargeOrderList.charging', turn: 'theirs' },
  1: { text: 'chargeOrderList.chargEnd', turn: 'over' },
  2: { text: 'chargeOrderList.chargAbnormal', turn: 'bad' },
}

export const occupyStatuses: OrderStatuses = {
  0: { text: 'occupyOrderList.unpaid', turn: 'theirs' },
  1: { text: 'occupyOrderList.paid', turn: 'over' },
}
