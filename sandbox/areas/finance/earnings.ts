import { roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { isPaidAndKept, isPaidWithMemberCard, revenueAfterRefunds } from '../orders/order.ts'
import { createTeamQueries } from './team.ts'

/** Commission for the person who referred the customer: 10% of the customer's payments. */
const referral = { type: 0, share: 0.1, mark: '2' }
const management = { type: 12, share: 0.02, mark: '3' }

/** Creates a function that returns an agent's commissions, newest first. They are calculated from the stored orders. */
export function createAgentEarningsLookup(store: Pick<Store, 'customers' | 'orders'>) {
  const { downlineAgentsOf, downlineOf } = createTeamQueries(store)
  return (uid: string) => {
    const kinds = new Map([
      ...downlineAgentsOf(uid).flatMap((agent) =>
        downlineOf(agent.id).map((one) => [one.id, management] as const),
      ),
      ...downlineOf(uid).map((one) => [one.id, referral] as const),
    ])
    return store.orders.rows
      .filter((order) => kinds.has(order.userId) && order.isPay === '1' && !isPaidWithMemberCard(order))
      .map((order) => {
        const { type, share, mark } = kinds.get(order.userId)!
        const paid = isPaidAndKept(order) ? revenueAfterRefunds(order) : order.paymentPrice
        return { id: mark + order.id.slice(1), type, value: roundMoney(share * paid), order }
      })
      .filter(({ value }) => value > 0)
      .sort((a, b) => (a.order.createTime < b.order.createTime ? 1 : -1))
  }
}

/** Whether the customer has received the order and hasn't returned it. */
export const isCompletedOrder = (order: Store['orders']['rows'][number]): boolean =>
  isPaidAndKept(order) && (order.status === 3 || (order.status === 4 && order.orderType !== 3))
