import { roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { isPaidAndKept, isPaidWithMemberCard, revenueAfterRefunds } from '../orders/order.ts'
import { createTeamQueries } from './team.ts'

/** Of what a customer pays, who brought him gets a part, and so does the agent above that one. */
const referral = { type: 0, share: 0.1, mark: '2' }
const management = { type: 12, share: 0.02, mark: '3' }

/** What somebody earns with the orders of those whom he has brought, newest first. It follows the orders as they are now. */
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

/** The customer has it, and keeps it. */
export const isCompletedOrder = (order: Store['orders']['rows'][number]): boolean =>
  isPaidAndKept(order) && (order.status === 3 || (order.status === 4 && order.orderType !== 3))
