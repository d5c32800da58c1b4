import { messagePreviewText } from '../../../src/areas/messaging/records/messagePreview.ts'
import { refuse } from '../../framework/refusal.ts'
import { newId } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Order } from '../orders/order.ts'

export interface Person {
  userID: string
  nick: string
  avatar: string
  gender: string
}

export interface MessageContent {
  type: string
  payload: Record<string, unknown>
}

interface StoredMessage extends MessageContent {
  ID: string
  /** Key that the sender's app gives to a message. A retry uses the same key, so that the message isn't stored twice. */
  key: string
  from: string
  time: number
}

/** Data of one member of a chat: the member's settings and the number of read messages. */
interface MemberState {
  /** Number of messages that the member has read. */
  seen: number
  isPinned: boolean
  isMuted: boolean
  /** Whether the member has deleted the chat from the list. The next message puts the chat back into the list. */
  isGone: boolean
}

/** Id of the conversation with notices from the chat service. Users can't reply there. */
const systemConversation = '@TIM#SYSTEM'

export interface Room {
  isSystem?: boolean
  /** Group details. Missing in a chat between two people. */
  group?: { groupID: string; name: string; notification: string }
  members: Map<string, MemberState>
  messages: StoredMessage[]
  byKey: Map<string, StoredMessage>
}

const newMemberState = (): MemberState => ({ seen: 0, isPinned: false, isMuted: false, isGone: false })

/** Creates the local chat service without any chats. Staff and customers write to each other through this service. */
export function createEmptyChatService({
  users,
  customers,
  friendships,
}: Pick<Store, 'users' | 'customers' | 'friendships'>) {
  const rooms: Room[] = []
  /** Event listeners by user id. */
  const listeners = new Map<string, Set<(event: object) => void>>()

  /** Changed names and avatars by person id. Also holds the profiles of people without a user or customer record. */
  const profiles = new Map<string, Partial<Person>>()

  function personById(userID: string): Person | undefined {
    const known = { ...recordOf(userID), ...profiles.get(userID) }
    return known.userID ? (known as Person) : undefined
  }

  /** Finds a person by id or phone number. */
  const findPerson = (text: string): Person | undefined =>
    personById(text) ??
    personById([...users.rows, ...customers.rows].find(({ phone }) => phone && phone === text)?.id ?? '')

  function recordOf(userID: string): Person | undefined {
    const user = users.rows.find(({ id }) => id === userID)
    if (user) return { userID, nick: user.nickName || user.username, avatar: user.avatar, gender: '' }
    const customer = customers.rows.find(({ id }) => id === userID)
    if (!customer) return undefined
    const { nickName: nick, headimgUrl: avatar, sex } = customer
    return { userID, nick, avatar, gender: `Gender_Type_${sex === 1 ? 'Male' : 'Female'}` }
  }

  const memberState = (room: Room, userID: string) => room.members.get(userID) ?? refuse('你不在该会话中')

  function findRoom(userID: string, conversationID: string): Room | undefined {
    if (conversationID === systemConversation)
      return rooms.find((one) => one.isSystem && one.members.has(userID))
    const [, kind, id = ''] = /^(C2C|GROUP)(.*)$/s.exec(conversationID) ?? []
    if (kind === 'GROUP') return rooms.find(({ group }) => group?.groupID === id)
    return rooms.find((one) => !one.group && !one.isSystem && one.members.has(userID) && one.members.has(id))
  }

  /** Returns the group chat for an order. On first use, creates the group with the user, the customer and the shop's owners. */
  function openOrderRoom(userID: string, { id, orderNo, shopId, userId }: Order): Room {
    const known = findRoom(userID, `GROUP${id}`)
    if (known) return known
    const shopkeepers = users.rows.filter((one) => one.type === '2' && one.shopId === shopId)
    return createRoom([userID, userId, ...shopkeepers.map((one) => one.id)], {
      groupID: id,
      name: `订单${orderNo.slice(-4)}`,
      notification: '',
    })
  }

  function conversationIdFor(userID: string, { group, members, isSystem }: Room): string {
    if (isSystem) return systemConversation
    return group ? `GROUP${group.groupID}` : `C2C${[...members.keys()].find((id) => id !== userID)}`
  }

  /** Returns the profile of the other person in a chat, and the nickname that the user has given to this person. */
  const peerSeenBy = (userID: string, peer: string) => ({
    userProfile: personById(peer),
    remark: friendships.remarkOf(userID, peer),
  })

  const messageSeenBy = (userID: string, room: Room, message: StoredMessage) => ({
    ...message,
    ...personById(message.from),
    conversationID: conversationIdFor(userID, room),
    isMine: message.from === userID,
  })

  function conversation(userID: string, room: Room) {
    const { group, members, messages } = room
    const { seen, isPinned, isMuted } = memberState(room, userID)
    const last = messages.at(-1)
    const conversationID = conversationIdFor(userID, room)
    return {
      conversationID,
      type: room.isSystem ? systemConversation : group ? 'GROUP' : 'C2C',
      unreadCount: messages.slice(seen).filter(({ from }) => from !== userID).length,
      lastMessage: last && { text: messagePreviewText(last), time: last.time },
      ...(group ? undefined : peerSeenBy(userID, conversationID.slice(3))),
      groupProfile: group && { ...group, memberCount: members.size },
      isPinned,
      messageRemindType: isMuted ? 'AcceptNotNotify' : 'AcceptAndNotify',
    }
  }

  /** Returns the user's conversations: pinned ones first, then the newest. */
  const conversations = (userID: string) =>
    rooms
      .filter((room) => room.members.get(userID)?.isGone === false && room.messages.length)
      .map((room) => conversation(userID, room))
      .sort(
        (a, b) =>
          Number(b.isPinned) - Number(a.isPinned) || (b.lastMessage?.time ?? 0) - (a.lastMessage?.time ?? 0),
      )

  const notifyListeners = (userID: string, event: object) =>
    listeners.get(userID)?.forEach((hear) => hear({ ...event, conversations: conversations(userID) }))

  function createRoom(userIDs: string[], group?: Room['group']): Room {
    const members = new Map(userIDs.map((id) => [id, newMemberState()]))
    const room: Room = { group, members, messages: [], byKey: new Map() }
    rooms.push(room)
    return room
  }

  function addMembers(room: Room, userIDs: string[]): void {
    for (const id of userIDs)
      if (!room.members.has(id)) {
        room.members.set(id, { ...newMemberState(), seen: room.messages.length })
        sendSystemMessage(id, `您已加入群聊「${room.group?.name}」`)
      }
    for (const id of room.members.keys()) notifyListeners(id, {})
  }

  function sendMessage(
    from: string,
    conversationID: string,
    key: string,
    content: MessageContent,
    time = Date.now() / 1000,
  ) {
    const peer = conversationID.replace(/^C2C/, '')
    const room =
      findRoom(from, conversationID) ??
      (peer !== conversationID && personById(peer) ? createRoom([from, peer]) : refuse('会话不存在'))
    memberState(room, from)
    if (room.isSystem) refuse('系统通知不能回复')
    const known = room.byKey.get(key)
    return messageSeenBy(from, room, known ?? addMessage(room, from, key, content, time))
  }

  function addMessage(
    room: Room,
    from: string,
    key: string,
    content: MessageContent,
    time: number,
  ): StoredMessage {
    const message = { ID: newId(), key, from, time: Math.floor(time), ...content }
    room.messages.push(message)
    room.byKey.set(key, message)
    for (const [userID, view] of room.members) {
      view.isGone = false
      if (listeners.has(userID)) notifyListeners(userID, { messages: [messageSeenBy(userID, room, message)] })
    }
    return message
  }

  function sendSystemMessage(userID: string, text: string, time = Date.now() / 1000): void {
    const room =
      findRoom(userID, systemConversation) ?? Object.assign(createRoom([userID]), { isSystem: true })
    addMessage(room, systemConversation, newId(), { type: 'text', payload: { text } }, time)
  }

  function addListener(userID: string, hear: (event: object) => void): () => void {
    const all = listeners.get(userID) ?? new Set()
    listeners.set(userID, all.add(hear))
    return () => void all.delete(hear)
  }

  return {
    personById,
    peerSeenBy,
    findPerson,
    profiles,
    findRoom,
    openOrderRoom,
    memberState,
    messageSeenBy,
    conversation,
    conversations,
    notifyListeners,
    createRoom,
    addMembers,
    addMessage,
    sendMessage,
    sendSystemMessage,
    addListener,
  }
}

export type ChatService = ReturnType<typeof createEmptyChatService>
