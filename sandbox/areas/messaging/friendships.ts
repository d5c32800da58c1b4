/*
 * Keeps friendships, requests and remarks in memory, seeded from the users and customers. A
 * request enters through `apply` and leaves through `accept`, which turns it into a friendship.
 * Friendships apply in both directions, whereas remarks belong to the person who gave them.
 */
import { refuse } from '../../framework/refusal.ts'
import { pickCyclic } from '../../framework/values.ts'
import type { Store } from '../../store.ts'

interface Application {
  from: string
  to: string
  wording: string
}

/** Manages friendships and friend requests. At first, each employee has some colleagues and one customer as friends. */
export function createFriendshipService({ users, customers }: Pick<Store, 'users' | 'customers'>) {
  const pairs = new Set<string>()
  // Sorting gives both directions one key: `b, a` and `a, b` become `a,b`. Ids must not contain
  // commas, because `friendsOf` splits the key there.
  const pairKey = (a: string, b: string) => [a, b].sort().join()
  const staff = users.rows.map(({ id }) => id)
  const applications: Application[] = staff.map((to, n) => ({
    from: pickCyclic(customers.rows, n + 3).id,
    to,
    wording: n % 2 ? '' : '您好，我想咨询一下店里的商品。',
  }))
  /** Names that users have given to their friends. Key: `userId friendId`. */
  const remarks = new Map<string, string>()
  for (const [n, id] of staff.entries()) {
    // With four employees or fewer, a step can lead back to the same person. `friendsOf` drops
    // such a pair.
    for (const step of [2, 3, 4]) pairs.add(pairKey(id, pickCyclic(staff, n + step)))
    const customer = pickCyclic(customers.rows, n + 7)
    pairs.add(pairKey(id, customer.id))
    remarks.set(`${id} ${customer.id}`, `老客户 ${customer.nickName}`)
  }

  return {
    friendsOf: (id: string) =>
      [...pairs]
        .map((pair) => pair.split(','))
        .flatMap((pair) => (pair.includes(id) ? pair.filter((one) => one !== id) : [])),
    remarkOf: (id: string, friend: string) => remarks.get(`${id} ${friend}`) ?? '',
    applicationsTo: (id: string) => applications.filter(({ to }) => to === id),
    apply(from: string, to: string): void {
      if (from === to) refuse('不能添加自己')
      if (pairs.has(pairKey(from, to))) refuse('你们已经是好友')
      // A repeated request changes nothing, so the first wording is kept.
      if (!applications.some((one) => one.from === from && one.to === to))
        applications.push({ from, to, wording: '' })
    },
    accept(id: string, from: string): void {
      const at = applications.findIndex((one) => one.from === from && one.to === id)
      // Has to come before `splice`, which would remove the last request if given -1.
      if (at < 0) refuse('好友申请不存在')
      applications.splice(at, 1)
      pairs.add(pairKey(id, from))
    },
  }
}
