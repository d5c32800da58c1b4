/*
 * This code simulates a cloud chat service together with its client SDK, so that code using the
 * SDK can be tested without a network. The outer function holds the state of the service: people,
 * group members, friends, talks and flags of conversations. `Client` is the SDK's side and keeps
 * its own copy of contacts in `known`, which is filled only after the login or by certain calls.
 * Changes go to the shared state first and are then announced through `emit` to the clients, whose
 * listeners receive the event. A test drives the other side through the returned `service`, for
 * example with `customerWrites` or `lostPart`.
 */
import type TencentCloudChat from '@tencentcloud/chat'
import type {
  ChatSDK,
  Conversation,
  Friend,
  FriendApplication,
  Group,
  GroupMember,
  Message,
  Profile,
} from '@tencentcloud/chat'
import { vi } from 'vitest'

type Types = TencentCloudChat.TYPES
type Options = Parameters<ChatSDK['createTextMessage']>[0]
type Hear = (event: { data: unknown; isSyncCompleted: boolean }) => void

/**
 * Number of messages that `getMessageListHopping` returns at most per call.
 */
const PAGE = 15
const ids = { own: 'merchant', customer: 'customer', colleague: 'colleague', applicant: 'applicant' }

/** Returns a rejected promise with an error code, like the errors of the chat SDK. */
const rejectWithCode = (code: number, message: string) =>
  Promise.reject(Object.assign(new Error(message), { code }))
const resolveWithData = <Data>(data: Data) => Promise.resolve({ data })

/** Loads the SDK's constants for events and types. */
export async function loadSdkConstants() {
  // Silences `console.log` for the SDK's output. The spy stays active until the test restores its
  // mocks.
  vi.spyOn(console, 'log').mockImplementation(() => undefined)
  // Loads the real module even if a test has replaced it with a mock, so the constants are the
  // ones of the SDK.
  const { default: sdk } = await vi.importActual<typeof import('@tencentcloud/chat')>('@tencentcloud/chat')
  return { EVENT: sdk.EVENT, TYPES: sdk.TYPES }
}

/**
 * Creates a mock of the cloud chat service and its SDK for one user. Like the real SDK, the mock loads some lists only after the
 * login.
 */
export function createCloudService() {
  const people = new Map<string, Partial<Profile>>(
    Object.values(ids).map((userID) => [userID, { userID, nick: `${userID}'s name` }]),
  )
  const group = { groupID: 'GROUP7', name: '订单7', notification: '' }
  const members = new Set([ids.own, ids.customer])
  const friends = new Set([ids.colleague])
  // The first application was received by the user, the second one was sent by the user.
  const applications: Partial<FriendApplication>[] = [
    { userID: ids.applicant, wording: '您好', type: 'Pendency_Type_ComeIn' as Types },
    { userID: ids.customer, wording: '', type: 'Pendency_Type_SendOut' as Types },
  ]
  // The messages of each conversation, oldest first. A conversation exists as long as it has a key
  // here, even with no messages. Without the key, `sendMessage` is rejected.
  const talks = new Map<string, Message[]>([
    [`C2C${ids.customer}`, []],
    [`GROUP${group.groupID}`, []],
  ])
  // Values that override the defaults in `conversation`, such as the unread count or the pinned
  // state. Writers must spread the old entry, or they would lose the other flags.
  const flags = new Map<string, Partial<Conversation>>()
  const clients = new Set<Client>()
  let number = 0

  const service = {
    ids: { ...ids, group: group.groupID },
    /**
     * Simulates a failure while a message is sent. message: the request gets lost, answer: the response gets lost, session: the
     * SDK shuts down.
     */
    lostPart: undefined as 'message' | 'answer' | 'session' | undefined,
    /** Number of running SDK instances. */
    get running() {
      return clients.size
    },
    emit: (event: `${TencentCloudChat.EVENT}`, data?: unknown) =>
      clients.forEach((client) => client.emit(event, data)),
    async customerWrites(text: string) {
      const conversationID = `C2C${ids.customer}`
      const message = written({ to: ids.own, payload: { text } }, 'TIMTextElem', ids.customer)
      // `written` got no conversation type and would leave the id "undefinedmerchant". It must be
      // replaced before `arrive`, which looks up the talk by this id and counts only incoming
      // messages as unread.
      Object.assign(message, { conversationID, flow: 'in' })
      arrive(message)
      service.emit('onMessageReceived', [message])
      return message
    },
    revokeMessage(message: Message) {
      // `arrive` stores a copy of each message, so the stored one has to be found by its ID. The
      // message must already have arrived, otherwise this line throws.
      talks.get(message.conversationID)!.find(({ ID }) => ID === message.ID)!.isRevoked = true
      service.emit('onMessageRevoked', [message])
    },
    profile: () => people.get(ids.own),
    create: ({ SDKAppID }: { SDKAppID: number }) => {
      if (!SDKAppID) throw new Error('No application')
      // Creates a client only if none is running. A second call without `destroy` returns the same
      // instance with its listeners and its login.
      const [client = new Client()] = clients
      clients.add(client)
      return client as Partial<ChatSDK>
    },
  }

  // Only builds a message and doesn't store it. The conversation's id is the type followed by the
  // receiver, as in "C2C" and "customer", and the time is in seconds.
  function written(options: Pick<Options, 'to' | 'payload'> & Partial<Options>, type: string, from: string) {
    const { to, payload, conversationType, cloudCustomData = '' } = options
    const message: Partial<Message> = {
      ID: `ID${++number}`,
      type: type as Types,
      payload,
      conversationID: `${String(conversationType)}${to}`,
      cloudCustomData,
      from,
      to,
      flow: 'out',
      time: Math.floor(Date.now() / 1000),
      status: 'unSend',
    }
    return message as Message
  }

  // Stores the message on the service's side. The copy is marked as successful, while the sender's
  // object stays "unSend" until `sendMessage` gets its answer. An incoming message raises an
  // unread count of 1 to 2, an outgoing one leaves it at 1.
  function arrive(message: Message) {
    talks.get(message.conversationID)!.push({ ...message, status: 'success' })
    const before = flags.get(message.conversationID)
    const unreadCount = (before?.unreadCount ?? 0) + Number(message.flow === 'in')
    flags.set(message.conversationID, { ...before, unreadCount })
    tellList()
  }

  const tellList = () => service.emit('onConversationListUpdated', conversations())

  // Builds the conversation anew from the shared state on each call. The flags are spread last, so
  // that a stored unread count replaces the 0. An empty talk has no `lastMessage`. `slice(3)`
  // removes "C2C" to get the person's id.
  function conversation(conversationID: string): Partial<Conversation> {
    const last = talks.get(conversationID)?.at(-1)
    const isGroup = conversationID.startsWith('GROUP')
    return {
      conversationID,
      type: (isGroup ? 'GROUP' : 'C2C') as Types,
      unreadCount: 0,
      lastMessage: last && {
        type: last.type,
        payload: last.payload,
        lastTime: last.time,
        messageForShow: '[自定义消息]',
      },
      ...(isGroup
        ? { groupProfile: { ...group, memberCount: members.size } as Group }
        : { userProfile: people.get(conversationID.slice(3)) as Profile }),
      ...flags.get(conversationID),
    }
  }
  const conversations = () => [...talks.keys()].map(conversation)

  class Client implements Partial<ChatSDK> {
    private hearers = new Map<string, Hear[]>()
    private isSignedIn = false
    /**
     * What this client has loaded so far. It lags behind the service on purpose: friends and
     * applications are empty until `readContacts` runs, and members stay hidden until the group's
     * profile was requested.
     */
    private known = {
      groups: new Set<string>(),
      friends: new Set<string>(),
      applications: applications.slice(0, 0),
    }

    /**
     * Events sent before the login carry `isSyncCompleted: false`, so a listener can tell an
     * incomplete list from a real one.
     */
    emit = (event: string, data?: unknown) =>
      this.hearers.get(event)?.forEach((hear) => hear({ data, isSyncCompleted: this.isSignedIn }))
    on(event: string, hear: Parameters<ChatSDK['on']>[1]) {
      // Builds a new array instead of changing the old one, so a listener added during an event
      // isn't called for that same event.
      this.hearers.set(event, [...(this.hearers.get(event) ?? []), hear as Hear])
    }
    setLogLevel() {}
    registerPlugin() {}
    getServerTime = () => Date.now()

    async login({ userID, userSig }: Parameters<ChatSDK['login']>[0]) {
      if (userSig !== `ticket-${userID}`) return rejectWithCode(70003, '票据非法')
      // The order matters: first comes an empty list marked as not synchronized, then the ready
      // event, after 5 ms the real list and after 20 ms the contacts. Code that takes the first
      // list as final would show no chats.
      this.emit('onConversationListUpdated', [])
      this.isSignedIn = true
      setTimeout(() => this.emit('sdkStateReady'))
      setTimeout(() => this.emit('onConversationListUpdated', conversations()), 5)
      setTimeout(() => this.readContacts(), 20)
      return resolveWithData({})
    }
    private readContacts() {
      this.known.friends = new Set(friends)
      this.known.applications = [...applications]
      this.emit('onFriendListUpdated')
      this.emit('onFriendApplicationListUpdated')
    }
    async destroy() {
      // The client is removed even if the next line rejects, so `running` drops in both cases.
      clients.delete(this)
      if (!this.isSignedIn) throw new Error('Not signed in')
    }

    /**
     * Returns a function that creates messages of one type from the user. It must be declared
     * above the fields that call it, because class fields are initialized in order.
     */
    private create = (type: string) => (options: Options) => written(options, type, ids.own)
    createTextMessage = this.create('TIMTextElem')
    createCustomMessage = this.create('TIMCustomElem')
    createLocationMessage = this.create('TIMLocationElem')
    async sendMessage(message: Message) {
      // The order decides what the service knows. A lost message is rejected before it is stored,
      // whereas a lost answer is rejected with the same code after `arrive`, so the other side has
      // it. With "session", the promise never settles and nothing is stored.
      if (service.lostPart === 'message') return rejectWithCode(2801, 'timeout')
      if (!talks.has(message.conversationID)) return rejectWithCode(20003, '接收方不存在')
      if (service.lostPart === 'session') return new Promise<never>(() => undefined)
      arrive(message)
      if (service.lostPart === 'answer') return rejectWithCode(2801, 'timeout')
      message.status = 'success'
      return resolveWithData({ message })
    }

    async revokeMessage(message: Message) {
      service.revokeMessage(message)
      return resolveWithData({})
    }

    async getMessageListHopping(options: Parameters<ChatSDK['getMessageListHopping']>[0]) {
      // Older messages are requested by time or sequence number. This mock uses the position in the list for both.
      const all = talks.get(options.conversationID) ?? []
      // Pages go backwards from the end. Of 40 messages, the first call returns 25 to 39 and the
      // next start 25. The second returns 10 to 24, and the third 0 to 9 with `isCompleted`. `??`
      // is needed so that a position of 0 isn't taken for a missing one.
      const end = options.time ?? options.sequence ?? all.length
      const start = Math.max(end - PAGE, 0)
      const messageList = all.slice(start, end)
      return resolveWithData({
        messageList,
        isCompleted: !start,
        nextMessageTime: start,
        nextMessageSeq: start,
      })
    }
    async setMessageRead({ conversationID }: Parameters<ChatSDK['setMessageRead']>[0]) {
      // Keeps the other flags and resets the count. The updated list is then sent to the clients.
      flags.set(conversationID, { ...flags.get(conversationID), unreadCount: 0 })
      tellList()
      return resolveWithData({})
    }

    getConversationProfile = (conversationID: string) =>
      talks.has(conversationID)
        ? resolveWithData({ conversation: conversation(conversationID) })
        : rejectWithCode(2501, '用户或群组不存在')
    async pinConversation({ conversationID, isPinned }: Parameters<ChatSDK['pinConversation']>[0]) {
      flags.set(conversationID, { ...flags.get(conversationID), isPinned })
      return resolveWithData({})
    }
    async deleteConversation(options: Parameters<ChatSDK['deleteConversation']>[0]) {
      const { conversationIDList } = options as Exclude<typeof options, string>
      if (!conversationIDList.some((one) => talks.delete(one))) return rejectWithCode(2500, '会话不存在')
      tellList()
      return resolveWithData({ conversationIDList })
    }
    async setMessageRemindType(options: Parameters<ChatSDK['setMessageRemindType']>[0]) {
      const { groupID, messageRemindType } = options
      flags.set(`GROUP${groupID}`, { ...flags.get(`GROUP${groupID}`), messageRemindType })
      return resolveWithData({})
    }

    async getGroupProfile({ groupID }: Parameters<ChatSDK['getGroupProfile']>[0]) {
      if (groupID !== group.groupID) return rejectWithCode(10010, '群组不存在')
      // Remembers that the profile was loaded. `getGroupMemberList` returns an empty list for this
      // group before that.
      this.known.groups.add(groupID)
      return resolveWithData({ group: { ...group, memberCount: members.size } as Partial<Group> })
    }
    async getGroupMemberList({ groupID }: Parameters<ChatSDK['getGroupMemberList']>[0]) {
      const found = this.known.groups.has(groupID) ? [...members] : []
      return resolveWithData({ memberList: found.map((id) => people.get(id) as Partial<GroupMember>) })
    }
    async addGroupMember({ userIDList }: Parameters<ChatSDK['addGroupMember']>[0]) {
      // Unknown people and those who are members already are left out of the successful ids.
      const successUserIDList = userIDList.filter((id) => people.has(id) && !members.has(id))
      successUserIDList.forEach((id) => members.add(id))
      const existedUserIDList: string[] = []
      return resolveWithData({ successUserIDList, existedUserIDList })
    }
    async quitGroup(groupID: string) {
      members.delete(ids.own)
      // Without its talk, the group disappears from the list, and further messages to it are
      // rejected.
      talks.delete(`GROUP${groupID}`)
      tellList()
      return resolveWithData({ groupID })
    }

    private friend = (userID: string): Partial<Friend> => ({
      userID,
      remark: '',
      profile: people.get(userID) as Profile,
    })
    getFriendList = () => resolveWithData([...this.known.friends].map(this.friend))
    getFriendProfile = async ({ userIDList }: Parameters<ChatSDK['getFriendProfile']>[0]) =>
      resolveWithData({ friendList: userIDList.filter((id) => this.known.friends.has(id)).map(this.friend) })
    getUserProfile = async ({ userIDList }: Parameters<ChatSDK['getUserProfile']>[0]) =>
      resolveWithData(userIDList.flatMap((id) => people.get(id) ?? []))
    async addFriend({ to }: Parameters<ChatSDK['addFriend']>[0]) {
      // A request to an existing person is resolved with a code in its data, and neither the
      // friends nor the applications change. Callers must look at the code and not just at the
      // promise.
      return people.has(to) ? resolveWithData({ code: 30539 }) : rejectWithCode(30003, '该用户不存在')
    }
    getFriendApplicationList = () => resolveWithData({ friendApplicationList: this.known.applications })
    async acceptFriendApplication({ userID }: Parameters<ChatSDK['acceptFriendApplication']>[0]) {
      const at = applications.findIndex((one) => one.userID === userID)
      if (at < 0) return rejectWithCode(30515, '好友申请不存在')
      applications.splice(at, 1)
      friends.add(userID)
      // `known.friends` is a copy, so the new friend has to be added here as well to appear in
      // this client's list at once.
      this.known.friends.add(userID)
      return undefined
    }
    setFriendApplicationRead = async () => undefined
    async updateMyProfile(profile: Parameters<ChatSDK['updateMyProfile']>[0]) {
      // The limit applies to UTF-8 bytes, not characters. Five Chinese characters take 15 bytes
      // and pass, six take 18 and are rejected.
      if (new Blob([profile.location ?? '']).size > 16) return rejectWithCode(40006, '资料字段过长')
      // Stores a merged object instead of changing the old one, so fields that aren't given keep
      // their values and profiles returned earlier stay as they were.
      people.set(ids.own, { ...people.get(ids.own), ...profile })
      return resolveWithData({})
    }
  }

  return service
}
