import { refuse } from '../../framework/refusal.ts'
import type { Store } from '../../store.ts'
import { AGENTS, type Customer } from '../customers/customers.samples.ts'
import type { User } from '../shared/session.ts'

/** The first agents were each brought by one before; all others are their fans, and a few have fans themselves. */
const FANS = 34
/** Who comes after the samples, as the one customer of a shop for all whom it does not know, has come by himself. */
const SAMPLES = 40

/** The place of who brought somebody; nobody brought the first one. */
function leaderIndex(index: number): number | undefined {
  if (!index || index >= SAMPLES) return undefined
  if (index < AGENTS) return Math.floor((index - 1) / 2)
  return index < FANS ? index % AGENTS : index - FANS + AGENTS
}

/** Who has brought whom. Accounts of the app are bound to customers, and those have a place here. */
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

/** Whom a path names: the user himself with "me", anybody else by his id. */
export function requireCustomer({ customers }: Store, user: User | undefined, userId = 'me'): Customer {
  const id = userId === 'me' ? user?.userId : userId
  return customers.rows.find((one) => one.id === id) ?? refuse('用户不存在')
}
