/*
 * Connects the app's chat requests to the chat service and the friendship service, which hold the
 * state. A client fetches a ticket, opens the event stream with it, and reads and writes through
 * the other endpoints. Changes such as reading, muting or leaving call `notifyListeners`, which
 * reaches the streams registered with `addListener`. Conversation ids consist of `C2C` and the
 * other person's id, or `GROUP` and the group's id.
 */
import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { withFullFileUrls } from '../../framework/replies.ts'
import type { MessageContent } from './chatService.ts'

const pageSize = 20

/** Returns the ticket with which a user signs in to the chat service. */
export const messagingTicketOf = (userID: string): string => `ticket-${userID}`

/** Endpoints of the local chat service, which replaces the cloud chat service during development. */
export const chatEndpoints: EndpointGroup = (
  api,
  { customerPhone, customers, friendships, orders, chatService },
) => {
  api.get('/message/tim/userSig', ({ user }) => messagingTicketOf(user.id))

  /** Event stream of a user's chats. The first event holds the current conversations. */
  api.public.get('/message/im/stream', ({ query: { userID = '', userSig }, request }) => {
    // The user id comes from the query here, so the ticket has to match it before a listener is
    // added.
    if (userSig !== messagingTicketOf(userID)) refuse('登录票据无效', 401)
    // Declared outside `start` because `cancel` needs it too. The stream's constructor runs
    // `start` at once, so `stop` is set before `cancel` can be called.
    let stop: () => void
    const stream = new ReadableStream<Uint8Array>({
      start(controller) {
        const send = (event: object) => {
          // JSON text contains no raw line breaks, so an event fits on one `data:` line, and the
          // empty line after it ends the event.
          const text = withFullFileUrls(JSON.stringify(event), request.url)
          controller.enqueue(new TextEncoder().encode(`data: ${text}\n\n`))
        }
        stop = chatService.addListener(userID, send)
        send({ ready: true, conversations: chatService.conversations(userID) })
      },
      // Without this, later events would still reach `send`, and `enqueue` throws once the stream
      // is closed.
      cancel: () => stop(),
    })
    return new Response(stream, {
      headers: { 'content-type': 'text/event-stream', 'cache-control': 'no-store' },
    })
  })

  api.post<{ userId: string; orderId: string }>('/message/tim/createGroup', ({ user, body }) => {
    const order = orders.get(body.orderId)
    if (order.userId !== body.userId) refuse('该用户不是此订单的顾客')
    // The caller joins before the message below is sent under their id. That message's key depends
    // on the order alone, so repeated requests for one order pass the same key.
    chatService.addMembers(chatService.openOrderRoom(user.id, order), [user.id])
    const payload = {
      data: 'group_create',
      description: '',
      extension: `${chatService.personById(user.id)?.nick}创建了群聊`,
    }
    chatService.sendMessage(user.id, `GROUP${order.id}`, `create ${order.id}`, { type: 'custom', payload })
  })

  // Finds a room together with the user's own state in it, and refuses if there is no such room.
  // Handlers that can do without a room call `findRoom` directly.
  const roomFor = (userID: string, conversationID = '') => {
    const room = chatService.findRoom(userID, conversationID) ?? refuse('会话不存在')
    return { room, view: chatService.memberState(room, userID) }
  }

  api.get('/message/im/conversation', ({ user, query: { conversationID = '' } }) => {
    const room = chatService.findRoom(user.id, conversationID)
    if (room) return chatService.conversation(user.id, room)
    // A chat without messages isn't stored yet. In this case, the conversation is built from the other person's profile.
    const peer = chatService.peerSeenBy(user.id, conversationID.replace(/^C2C/, ''))
    return peer.userProfile ? { conversationID, type: 'C2C', unreadCount: 0, ...peer } : null
  })
  api.put<{ conversationID: string; isPinned?: boolean; isMuted?: boolean }>(
    '/message/im/conversation',
    ({ user, body: { conversationID, ...flags } }) => {
      // Copies just the flags that were sent, so `{ isPinned: true }` leaves `isMuted` as it was.
      Object.assign(roomFor(user.id, conversationID).view, flags)
      chatService.notifyListeners(user.id, {})
    },
  )
  api.delete('/message/im/conversation', ({ user, query }) => {
    // Deleting affects the caller's view alone: the room and its messages stay for the other
    // members.
    const view = chatService.findRoom(user.id, query.conversationID ?? '')?.members.get(user.id)
    // `view` is undefined if the user has already left the group.
    if (view) view.isGone = true
    chatService.notifyListeners(user.id, {})
  })

  api.get('/message/im/messages', ({ user, query: { conversationID = '', next } }) => {
    const room = chatService.findRoom(user.id, conversationID)
    if (room) chatService.memberState(room, user.id)
    const all = room?.messages ?? []
    // Pages run from the newest messages to the oldest, and `next` is the ID of the oldest message
    // already delivered. With 45 messages, the first page holds indexes 25 to 44, the second 5 to
    // 24, and the third 0 to 4 with `next` null. A missing or empty room gives an empty page.
    const end = next ? all.findIndex(({ ID }) => ID === next) : all.length
    const start = Math.max(end - pageSize, 0)
    return {
      messages: all.slice(start, end).map((message) => chatService.messageSeenBy(user.id, room!, message)),
      next: start ? all[start]!.ID : null,
    }
  })
  api.post<MessageContent & { conversationID: string; key: string }>(
    '/message/im/messages',
    ({ user, body }) => {
      const { conversationID, key, type, payload } = body
      return chatService.sendMessage(user.id, conversationID, key, { type, payload })
    },
  )
  api.put<{ conversationID: string }>('/message/im/read', ({ user, body: { conversationID } }) => {
    const room = chatService.findRoom(user.id, conversationID)
    if (!room) return
    // `seen` is a number of messages counted from the start of the room, not an ID or a time.
    chatService.memberState(room, user.id).seen = room.messages.length
    chatService.notifyListeners(user.id, {})
  })

  // Returns at most 100 people, so larger groups are cut off in the order of the `members` map.
  api.get('/message/im/members', ({ user, query: { groupID } }) =>
    [...roomFor(user.id, `GROUP${groupID}`).room.members.keys()].slice(0, 100).map(chatService.personById),
  )
  api.post<{ groupID: string; userIDList: string[] }>('/message/im/members', ({ user, body }) => {
    chatService.addMembers(roomFor(user.id, `GROUP${body.groupID}`).room, body.userIDList)
  })
  api.delete('/message/im/members', ({ user, query: { groupID } }) => {
    const { room } = roomFor(user.id, `GROUP${groupID}`)
    room.members.delete(user.id)
    // The caller is no longer in `members` at this point and is therefore listed separately, so
    // that their own open streams hear of the change too.
    for (const id of [user.id, ...room.members.keys()]) chatService.notifyListeners(id, {})
  })

  api.put<{ nick: string; avatar: string }>('/message/im/person', ({ user, body: { nick, avatar } }) => {
    chatService.profiles.set(user.id, { nick, avatar })
  })
  api.get('/message/im/person', ({ query: { userID = '' } }) => chatService.findPerson(userID) ?? null)
  api.get('/message/im/friends', ({ user }) =>
    friendships.friendsOf(user.id).map((userID) => ({
      userID,
      remark: friendships.remarkOf(user.id, userID),
      profile: chatService.personById(userID),
    })),
  )
  api.post<{ userID: string }>('/message/im/friends', ({ user, body: { userID } }) => {
    if (!chatService.personById(userID)) refuse('该用户不存在')
    friendships.apply(user.id, userID)
    // A colleague answers through `/message/im/applications`. Customers don't use the app's
    // endpoints for this, so their answer is asked for on the customer phone.
    if (!customers.rows.some(({ id }) => id === userID)) return
    customerPhone.ask({
      id: `friend-${user.id}-${userID}`,
      // The accepting person comes first in `accept`, so the customer's id precedes the employee's
      // here, the reverse of `apply` above.
      about: () => ({
        title: '好友申请',
        note: `${user.nickName} 想加 ${chatService.personById(userID)?.nick} 为好友`,
      }),
      answers: {
        accept: { text: '同意', act: () => friendships.accept(userID, user.id) },
        refuse: { text: '忽略', act: () => undefined },
      },
    })
  })
  api.get('/message/im/applications', ({ user }) =>
    friendships
      .applicationsTo(user.id)
      .map(({ from, wording }) => ({ ...chatService.personById(from), wording })),
  )
  api.put<{ userID: string }>('/message/im/applications', ({ user, body: { userID } }) => {
    friendships.accept(user.id, userID)
  })
}
