import { refuse } from '../../framework/refusal.ts'
import type { Store } from '../../store.ts'
import { AGENTS, type Customer } from '../customers/customers.samples.ts'
import type { User } from '../shared/session.ts'

/** Index of the first sample customer who was referred by another customer instead of an agent. */
const FANS = 34
/** Number of customers in the sample data. Only these customers can have a referrer. */
const SAMPLES = 40

/** Returns the index of the person who referred a customer. The first customer has no referrer. */
function leaderIndex(index: number): number | undefined {
  if (!index || index >= SAMPLES) return undefined
  if (index < AGENTS) return Math.floor((index - 1) / 2)
  return index < FANS ? index % AGENTS : index - FANS + AGENTS
}

/** Creates queries for the customers and agents whom a customer has referred. */
export function createTeamQueries({ customers }: Pick<Store, 'customers'>) {
  const { rows } = customers
  const placeOf = (id: string) => rows.findIndex((one) => one.id === id)
  const isAgent = (person: Customer) => person.disLevelId > 10
  const team = {
    isAgent,
    levelOf: (person: Customer) => person.disLevelId,
    leaderOf(id: string): Customer | undefined {
      const leader = leaderIndex(placeOf(id))
      return leader === undefined ? undefined : rows[leader]
    },
    downlineOf: (id: string) => rows.filter((one) => team.leaderOf(one.id)?.id === id),
    downlineAgentsOf: (id: string) => team.downlineOf(id).filter(isAgent),
    fansOf: (id: string) => team.downlineOf(id).filter((one) => !isAgent(one)),
  }
  return team
}

/** Returns the customer with the given id. "me" stands for the consumer account of the signed-in user. */
export function requireCustomer({ customers }: Store, user: User | undefined, userId = 'me'): Customer {
  const id = userId === 'me' ? user?.userId : userId
  return customers.rows.find((one) => one.id === id) ?? refuse('用户不存在')
}
