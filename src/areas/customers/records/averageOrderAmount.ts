import { accDiv, toTwoDecimals } from '@/common/amounts'
import type { CustomerAssetsAndPurchases } from './customer'

type Purchases = NonNullable<CustomerAssetsAndPurchases['comsume']>

/** What an order comes to on average; 0 as long as there is none. */
export const averageOrderAmount = ({ amount, count }: Purchases): string | 0 =>
  Number(count) ? toTwoDecimals(accDiv(amount, count)) : 0
