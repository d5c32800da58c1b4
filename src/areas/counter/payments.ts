import { is } from '@/common/codes'
import { channel } from '@/platform/events'
import { remove } from '@/platform/storage'
import { keepForShop, keptForShop } from '@/store/records'
import type { HandedSale } from './counter'

/** Hears of each order that was paid, from whichever page has learnt it. */
export const paid = channel<string>()

/** Milliseconds for which a payment is remembered when the phone ends the app meanwhile. */
const MEMORY = 600_000
const memory = 'counterPayment'

interface Remembered {
  sale: HandedSale
  time: number
}

export const remember = (sale: HandedSale) =>
  keepForShop(memory, { sale, time: Date.now() } satisfies Remembered)

export const forget = () => remove(memory)

/** The sale whose payment was asked for when the app ended. */
export function remembered(): HandedSale | undefined {
  const { sale, time = 0 } = keptForShop<Remembered>(memory)
  return Date.now() - time < MEMORY ? sale : undefined
}

paid.on((outTradeNo) => is(remembered()?.payData.outTradeNo, outTradeNo) && forget())
