/*
 * Fills a chat service with sample conversations and hands the same service back. Dialogs are
 * plain arrays of message contents without sender or time; `talk` adds both, taking the sender
 * from a message's position and counting the time back from now in seconds. Users and customers
 * must already be in the store when this runs.
 */
import { pickCyclic, samplePicturePath } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { evaluationChatCard, goodsChatCard, orderChatCard } from './cards.ts'
import type { MessageContent, ChatService } from './chatService.ts'

const MINUTE = 60

const textContent = (text: string): MessageContent => ({ type: 'text', payload: { text } })

/** Returns the messages of sample chats between a customer and a shop. The customer writes first, then both take turns. */
const sampleDialogs = ({ goods, orders }: Store, customer: string, shopId: string): MessageContent[][] => {
  // Orders without items are skipped. If no order is found, its card is left out, and because
  // `talk` alternates senders by position, the messages after it change sides.
  const order = orders.rows.find((one) => one.userId === customer && one.listOrderItem.length)
  const sold = goods.rows.find((one) => one.shopId === shopId)
  return [
    [
      textContent('请问今天还能送到吗？'),
      textContent('可以的，下午五点前下单当天送达。'),
      ...(order ? [orderChatCard(order)] : []),
      textContent('好的，我看一下 [微笑]'),
      evaluationChatCard(4, '送得很快，水果也新鲜'),
    ],
    [
      textContent('昨天买的草莓有几颗坏了。'),
      textContent('抱歉，麻烦您拍张照片给我们看一下。'),
      { type: 'image', payload: { url: samplePicturePath('apple'), width: 200, height: 200 } },
    ],
    [
      { type: 'audio', payload: { url: '/sandbox/sounds/notice.wav', second: 2 } },
      textContent('我们在观前街，从地铁口出来就到。'),
      { type: 'location', payload: { description: '观前街地铁站', longitude: 120.6285, latitude: 31.3139 } },
      ...(sold ? [goodsChatCard(sold)] : []),
      textContent('你们周末几点开门？'),
    ],
  ]
}

/** Messages for a very long sample chat, in which two colleagues repeat these sentences. */
const chatter = ['今天的货到了吗？', '到了，正在上架。', '好的，辛苦了。', '下午三点盘点，别忘了。']

/** Adds sample chats between each employee and three customers, and a very long chat between two colleagues. */
export function addSampleChats(rooms: ChatService, store: Store): ChatService {
  const { users, customers } = store
  const now = Math.floor(Date.now() / 1000)
  // Reuses the pair's room if there is one. `end` and `step` are in seconds: with 5 lines and both
  // set to 60, the first message is 360 seconds old and the last 120. `end` is also part of the
  // key, so dialogs of the same pair with different ends don't share keys.
  const talk = (
    first: string,
    second: string,
    lines: readonly MessageContent[],
    end: number,
    step = MINUTE,
  ) => {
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
  // Messages 0, 97, 194 and so on carry their number, which makes positions recognisable in a chat
  // that spans about 35 days.
  const long = Array.from({ length: 5000 }, (_, n) =>
    textContent(`${pickCyclic(chatter, n)}${n % 97 ? '' : `（第${n}条）`}`),
  )
  talk(admin!.id, owner!.id, long, 2 * 60 * MINUTE, 10 * MINUTE)
  for (const user of users.rows) {
    rooms.sendSystemMessage(
      user.id,
      '欢迎使用消息服务，请勿向他人透露您的登录密码。',
      now - 3 * 24 * 60 * MINUTE,
    )
    // Leaves out the customer whose id is the employee's own `userId`. If nobody remains, the
    // customers of all shops are used below.
    const own = customers.rows.filter(({ shopId, id }) => shopId === user.shopId && id !== user.userId)
    for (const place of [0, 1, 2]) {
      const customer = pickCyclic(own.length ? own : customers.rows, place).id
      talk(
        customer,
        user.id,
        sampleDialogs(store, customer, user.shopId)[place]!,
        60 * place * MINUTE + MINUTE,
      )
    }
  }
  return rooms
}
