import type { Part } from '../../app.ts'
import { paged } from '../../frame/rows.ts'
import { pick, picture, timeText } from '../../frame/values.ts'

const talk = ['今天的预约都确认了吗？', '确认了，下午三点那位改到四点。', '好的，我把房间留出来。']

/** What the back end tells its users, and what they once told each other. */
export const messages: Part = (api, { messages, users }) => {
  const read = new Set<string>()
  api.get('/message/message/page', ({ user, query }) => {
    const userRead = (message: string) => read.has(`${user.id} ${message}`)
    return paged(
      messages.rows.map((message) => ({ ...message, userRead: userRead(message.id) })),
      query,
    )
  })
  api.put('/message/message/read/:id', ({ user, params }) => {
    read.add(`${user.id} ${messages.get(params.id).id}`)
  })

  const categories = [{ code: 'order', name: '订单消息', icon: picture('tools/order') }]
  api.get('/message/message/messageBox', ({ user, query: { shopId } }) => {
    const box = categories.map((category) => {
      const all = messages.rows.filter(
        (one) => one.categoryCode === category.code && (!shopId || one.shopId === shopId),
      )
      const unreadCount = all.filter((one) => !read.has(`${user.id} ${one.id}`)).length
      const newest = all.reduce<(typeof all)[number] | undefined>(
        (found, one) => (found && found.createdTime >= one.createdTime ? found : one),
        undefined,
      )
      const firstMessage = newest && { ...newest, extras: { mp3_url: '/sandbox/sounds/notice.wav' } }
      return { ...category, unreadCount, firstMessage }
    })
    return { unreadCount: box.reduce((sum, one) => sum + one.unreadCount, 0), categories: box }
  })

  // No push leaves the sandbox.
  api.post('/message/jpush/pushSimpleAlert', () => null)

  /** Last year everybody talked to the next user. */
  const lastYear = Date.now() - 365 * 24 * 60 * 60_000
  const sent = users.rows.flatMap((user, place) => {
    const pair = [user.id, pick(users.rows, place + 1).id]
    return talk.map((text, index) => ({
      from_id: pick(pair, index),
      target_id: pick(pair, index + 1),
      msg_type: 'text',
      msg_body: { text },
      msg_ctime: lastYear + 60_000 * index,
    }))
  })
  api.get('/mall/jiguang/messages', ({ query: { userName = '', beginTime = '', endTime = '' } }) => {
    const isAsked = (time: string) => time >= beginTime && time <= endTime
    const found = sent.filter(
      ({ from_id, target_id, msg_ctime }) =>
        [from_id, target_id].includes(userName) && isAsked(timeText(msg_ctime)),
    )
    return JSON.stringify({ messages: found })
  })
}
