/*
 * Fills chat rooms with sample conversations. `talk` finds or creates the room of two people and
 * writes an alternating list of lines into it, dated backwards from now. `sampleTalks` uses it for
 * one very long chat between two users and for three customer talks per user, then returns the
 * same `rooms` it was given.
 */
import { pick, picture } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { evaluationCard, goodsCard, orderCard } from './cards.ts'
import type { Content, Rooms } from './rooms.ts'

const MINUTE = 60

const say = (text: string): Content => ({ type: 'text', payload: { text } })

/** What customers and their shop say in turn, the customers first. */
const talks = ({ goods, orders }: Store, customer: string, shopId: string): Content[][] => {
  const order = orders.rows.find((one) => one.userId === customer && one.listOrderItem.length)
  const sold = goods.rows.find((one) => one.shopId === shopId)
  return [
    [
      say('请问今天还能送到吗？'),
      say('可以的，下午五点前下单当天送达。'),
      ...(order ? [orderCard(order)] : []),
      say('好的，我看一下 [微笑]'),
      evaluationCard(4, '送得很快，水果也新鲜'),
    ],
    [
      say('昨天买的草莓有几颗坏了。'),
      say('抱歉，麻烦您拍张照片给我们看一下。'),
      { type: 'image', payload: { url: picture('apple'), width: 200, height: 200 } },
    ],
    [
      { type: 'audio', payload: { url: '/sandbox/sounds/notice.wav', second: 2 } },
      say('我们在观前街，从地铁口出来就到。'),
      { type: 'location', payload: { description: '观前街地铁站', longitude: 120.6285, latitude: 31.3139 } },
      ...(sold ? [goodsCard(sold)] : []),
      say('你们周末几点开门？'),
    ],
  ]
}

/** Two colleagues write to each other all day long. */
const chatter = ['今天的货到了吗？', '到了，正在上架。', '好的，辛苦了。', '下午三点盘点，别忘了。']

/** Three customers have written to each of the staff. */
export function sampleTalks(rooms: Rooms, store: Store): Rooms {
  const { users, customers } = store
  const now = Math.floor(Date.now() / 1000)
  // The last line is `end` plus one `step` old in seconds, e.g. 60 + 60 = 120. `end` also prefixes
  // the message ids, so two talks in the same room need different values.
  const talk = (first: string, second: string, lines: readonly Content[], end: number, step = MINUTE) => {
    const room = rooms.findRoom(first, `C2C${second}`) ?? rooms.createRoom([first, second])
    for (const [n, content] of lines.entries())
      rooms.addMessage(
        room,
        n % 2 ? second : first,
        `${end}-${n}`,
        content,
        now - end - (lines.length - n) * step,
      )
  }
  const [admin, owner] = users.rows
  const long = Array.from({ length: 5000 }, (_, n) =>
    say(`${pick(chatter, n)}${n % 97 ? '' : `（第${n}条）`}`),
  )
  talk(admin!.id, owner!.id, long, 2 * 60 * MINUTE, 10 * MINUTE)
  for (const user of users.rows) {
    rooms.sendSystemMessage(
      user.id,
      '欢迎使用消息服务，请勿向他人透露您的登录密码。',
      now - 3 * 24 * 60 * MINUTE,
    )
    // Leaves out the customer record linked to this user, so that nobody from this list writes to
    // themselves. If nobody is left, all customers are used.
    const own = customers.rows.filter(({ shopId, id }) => shopId === user.shopId && id !== user.userId)
    for (const place of [0, 1, 2]) {
      const customer = pick(own.length ? own : customers.rows, place).id
      talk(customer, user.id, talks(store, customer, user.shopId)[place]!, 60 * place * MINUTE + MINUTE)
    }
  }
  return rooms
}
