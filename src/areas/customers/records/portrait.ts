import { accDiv, withCents } from '@/common/amounts'
import type { CustomerPortrait } from './customer'

type Bought = NonNullable<CustomerPortrait['comsume']>

/** What an order comes to on average; 0 as long as there is none. */
export const averageOf = ({ amount, count }: Bought) => (Number(count) ? withCents(accDiv(amount, count)) : 0)
