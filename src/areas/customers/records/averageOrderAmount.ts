import { accDiv, toTwoDecimals } from '@/common/amounts'
import type { CustomerAssetsAndPurchases } from './customer'

type Purchases = NonNullable<CustomerAssetsAndPurchases['comsume']>

/** Returns the average amount per order, or 0 without orders. */
export const averageOrderAmount = ({ amount, count }: Purchases): string | 0 =>
  Number(count) ? toTwoDecimals(accDiv(amount, count)) : 0
