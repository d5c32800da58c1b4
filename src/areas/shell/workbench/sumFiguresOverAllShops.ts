import { accDiv, sumFields } from '@/common/amounts'
import { is } from '@/common/codes'
import type { ShopFigures } from '../api/shopFigures'

/** Adds up the key figures of several shops. The average amount per customer is calculated again from the totals. */
export const sumFiguresOverAllShops = (shops: readonly (readonly ShopFigures[] | null)[]): ShopFigures[] =>
  ([1, 2] as const).map((type) => {
    const sums = sumFields(shops.flatMap((rows) => rows?.find((row) => is(row.type, type)) ?? []))
    const customerPrice = Number(accDiv(sums.payOrderAmount, sums.dealUserCount).toFixed(2))
    return { ...sums, type, customerPrice }
  })
