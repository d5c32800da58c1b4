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
  /** The gun's. */
  childDeviceCode?: string | null
  /** What it costs is the sum of both. */
  electricityFee?: Figure
  serviceFee?: Figure
  /** Minutes. */
  time?: Figure
}

/** What somebody pays whose car stays at a gun. */
export interface OverstayFeeOrder {
  id: string
  address?: string | null
  deviceCode?: string | null
  createdTime?: string | null
  /** Minutes over time. */
  timeout?: Figure
  occupyAmount?: Figure
  status?: Code | null
}

/** What a charge costs, as "1.55"; nothing while neither part is known. */
export function chargeOrderCost({ electricityFee, serviceFee }: Partial<ChargingOrder>): string | undefined {
  if (isEmpty(electricityFee) && isEmpty(serviceFee)) return undefined
  return toTwoDecimals(accAdd(electricityFee, serviceFee))
}

/** What the codes of a kind of orders say, and whose turn it is. */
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
