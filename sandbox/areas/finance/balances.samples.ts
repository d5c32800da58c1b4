import { timeDaysAgo, newId, pseudoRandom } from '../../framework/values.ts'
import type { Customer } from '../customers/customers.samples.ts'

export const balanceReasons = { toppedUp: 1, granted: 2, refunded: 4, spent: 101 }

/** Creates a balance history for each customer who has a balance: a top-up, a bonus for the top-up and a purchase. */
export function sampleBalanceChanges(customers: Customer[]) {
  return customers
    .filter(({ balance }) => balance)
    .flatMap(({ id: userId, balance }, at) => {
      const bought = 100 * Math.ceil((balance + 1) / 100)
      const paid = Math.ceil(bought / 2)
      const entry = (delta: number, oldAmount: number, type: number, desc: string, days: number) => ({
        ...{ id: newId(), userId, delta, oldAmount, type, desc },
        createTime: timeDaysAgo(days, pseudoRandom(at, 9) / 9),
      })
      const { toppedUp, granted, spent } = balanceReasons
      return [
        entry(paid, 0, toppedUp, '微信充值', 50),
        entry(bought - paid, paid, granted, '充值活动赠送', 49),
        entry(balance - bought, bought, spent, '商城购物', 5),
      ]
    })
}
