import { refuse } from '../../frame/refusal.ts'
import { pick } from '../../frame/values.ts'
import type { Store } from '../../store.ts'

interface Application {
  from: string
  to: string
  wording: string
}

/** The staff know each other; some people ask to be known. */
export function createFriendships({ users, customers }: Pick<Store, 'users' | 'customers'>) {
  const pairs = new Set<string>()
  const nameOf = (a: string, b: string) => [a, b].sort().join()
  const staff = users.rows.map(({ id }) => id)
  const applications: Application[] = staff.map((to, n) => ({
    from: pick(customers.rows, n + 3).id,
    to,
    wording: n % 2 ? '' : '您好，我想咨询一下店里的商品。',
  }))
  for (const [n, id] of staff.entries())
    for (const step of [1, 2, 3]) pairs.add(nameOf(id, pick(staff, n + step)))

  return {
    friendsOf: (id: string) =>
      [...pairs]
        .map((pair) => pair.split(','))
        .flatMap((pair) => (pair.includes(id) ? pair.filter((one) => one !== id) : [])),
    applicationsTo: (id: string) => applications.filter(({ to }) => to === id),
    apply(from: string, to: string): void {
      if (pairs.has(nameOf(from, to))) refuse('你们已经是好友')
      if (!applications.some((one) => one.from === from && one.to === to))
        applications.push({ from, to, wording: '' })
    },
    accept(id: string, from: string): void {
      const at = applications.findIndex((one) => one.from === from && one.to === id)
      if (at < 0) refuse('好友申请不存在')
      applications.splice(at, 1)
      pairs.add(nameOf(id, from))
    },
  }
}
