import { pick } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import type { Rooms } from './rooms.ts'

const MINUTE = 60

const talks = [
  ['请问今天还能送到吗？', '可以的，下午五点前下单当天送达。', '好的，那我现在下单。'],
  ['昨天买的草莓有几颗坏了。'],
  ['你们周末几点开门？', '周末早上九点到晚上九点都在。'],
]

/** Three customers have written to each of the staff. */
export function sampleTalks(rooms: Rooms, { users, customers }: Pick<Store, 'users' | 'customers'>): Rooms {
  const now = Math.floor(Date.now() / 1000)
  for (const user of users.rows) {
    const own = customers.rows.filter(({ shopId, id }) => shopId === user.shopId && id !== user.userId)
    for (const [place, lines] of talks.entries()) {
      const customer = pick(own.length ? own : customers.rows, place).id
      for (const [n, text] of lines.entries()) {
        const pair = n % 2 ? [user.id, customer] : [customer, user.id]
        const time = now - (60 * place + 30 - n) * MINUTE
        rooms.write(pair[0]!, `C2C${pair[1]}`, `${place}-${n}`, { type: 'text', payload: { text } }, time)
      }
    }
  }
  return rooms
}
