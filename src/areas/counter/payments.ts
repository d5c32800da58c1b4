import { is } from '@/common/codes'
import { channel } from '@/platform/events'
import { keepSales, keptSales } from './records/keptSales'
import { numberOf } from './records/sale'

/** Hears of each order that was paid, from whichever page has learnt it. */
export const paid = channel<string>()

// The counter need not be open.
paid.on((outTradeNo) => keepSales(keptSales().filter((sale) => !is(numberOf(sale), outTradeNo))))
