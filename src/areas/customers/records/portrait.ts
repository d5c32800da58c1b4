import { accDiv } from '@/common/amounts'
import type { CustomerPortrait } from './customer'

type Bought = NonNullable<CustomerPortrait['comsume']>

/** What an order comes to on average; 0 as long as there is none. */
export const averageOf = ({ amount, count }: Bought) => (Number(count) ? accDiv(amount, count).toFixed(2) : 0)
