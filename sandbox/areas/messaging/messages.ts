import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { timeDaysAgo, pickCyclic, samplePicturePath, timeText } from '../../framework/values.ts'

const talk = ['今天的预约都确认了吗？', '确认了，下午三点那位改到四点。', '好的，我把房间留出来。']

/** Returns the URL of a tool's icon. The added margin makes the icon fit into a round frame. */
const iconAddress = (tool: string) => `${samplePicturePath(`tools/${tool}`)}#svgView(viewBox(-10,-10,44,44))`

const categories = [
  { code: 'order', name: '订单消息', icon: iconAddress('order') },
  { code: 'refund', name: '售后消息', icon: iconAddress('refund') },
  { code: 'appointment', name: '预约消息', icon: iconAddress('appointment') },
  { code: 'work', name: '工单消息', icon: iconAddress('repair') },
  { code: 'health', name: '检测报告', icon: iconAddress('figures') },
  { code: 'system', name: '系统消息', icon: '' },
]

/** Endpoints for users' notices, and for old messages from the app's former chat service. */
export const noticeEndpoints: EndpointGroup = (api, { messages, users }) => {
  const read = new Set<string>()
  /** Notices from before this time count as read. */
  const known = timeDaysAgo(2, 0)
  const isRead = ({ id: userId }: { id: string }, { id, createdTime }: (typeof messages.rows)[number]) =>
    createdTime < known || read.has(`${userId} ${id}`)
  api.get('/message/message/page', ({ user, query }) => {
    const shown = messages.rows.map((message) => ({ ...message, userRead: isRead(user, message) }))
    return paginate(shown, { ...query, descs: 'create_time' })
  })
  api.put('/message/message/read/:id', ({ user, params }) => {
    read.add(`${user.id} ${messages.get(params.id).id}`)
  })

  api.get('/message/message/messageBox', ({ user, query: { shopId } }) => {
    const box = categories.map((category) => {
      const all = messages.rows.filter(
        (one) => one.categoryCode === category.code && (!shopId || one.shopId === shopId),
      )
      const unreadCount = all.filter((one) => !isRead(user, one)).length
      const newest = all.reduce<(typeof all)[number] | undefined>(
        (found, one) => (found && found.createdTime >= one.createdTime ? found : one),
        undefined,
      )
      const firstMessage = newest && { ...newest, extras: { mp3_url: '/sandbox/sounds/notice.wav' } }
      return { ...category, unreadCount, firstMessage }
    })
    return { unreadCount: box.reduce((sum, one) => sum + one.unreadCount, 0), categories: box }
  })

  // Does nothing, because the local back end can't send push notifications.
  api.post('/message/jpush/pushSimpleAlert', () => null)

  /** Sending time of the sample messages in the app's former chat service, in epoch milliseconds. */
  const lastYear = Date.now() - 365 * 24 * 60 * 60_000
  const sent = users.rows.flatMap((user, place) => {
    const pair = [user.id, pickCyclic(users.rows, place + 1).id]
    return talk.map((text, index) => ({
      from_id: pickCyclic(pair, index),
      target_id: pickCyclic(pair, index + 1),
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
