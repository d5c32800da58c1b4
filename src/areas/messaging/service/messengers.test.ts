/*
 * Runs the same tests against two implementations of `Messenger`: one that talks to a simulated
 * back end, and one whose chat SDK is replaced by a mock. `atBackEnd` and `inCloud` each prepare a
 * client with sample ids, and `signIn` logs it in and collects its events in `heard`, which the
 * tests then check. Within the shared suite, the tests use one client and one login and run in
 * order, so some rely on messages that earlier ones have sent. The two tests at the end cover the
 * cloud client alone, each with a new client on the same mocked service.
 */
import { beforeAll, describe, expect, test, vi } from 'vitest'
import { startBackEnd, loadRecords } from '../../../../tests/backend'
import type { createCloudService } from '../../../../tests/messaging/cloudService'
import { EventSource } from '../../../../tests/messaging/eventSource'
import type { ChatMessage, Conversation } from '../records/chat'
import type { Messenger } from './messenger'

/**
 * Vitest moves `vi.mock` calls above the imports, so an object that their factories use has to be
 * hoisted as well. It stays empty until the factory below has run.
 */
const cloud = vi.hoisted(() => ({}) as { service: ReturnType<typeof createCloudService> })
// The factory runs when the SDK is first imported, not when the tests are collected. The real
// constants are kept, and only `create` is replaced.
vi.mock('@tencentcloud/chat', async () => {
  const { createCloudService, loadSdkConstants } = await import('../../../../tests/messaging/cloudService')
  cloud.service = createCloudService()
  return { default: { ...(await loadSdkConstants()), create: cloud.service.create } }
})

const back = startBackEnd()
back.settings.SDKAPPID = 1400000001
// Registered outside the suite, so it runs before the suite's own `beforeAll`, which logs in.
beforeAll(() => void vi.stubGlobal('EventSource', EventSource))

/** Chat client and sample ids for the tests of a chat service. */
interface Place {
  create: () => Messenger
  messenger: Messenger
  own: string
  /** Id of a customer who has a chat with the user. */
  customer: string
  customerWrites: (text: string) => Promise<unknown>
  /** Id of a group that contains the user but not the colleague. */
  group: string
  colleague: string
  /** Id of a person who has sent the user a friend request. */
  applicant: string
}

async function atBackEnd(): Promise<Place> {
  // Named `create` here, so that both places offer their factory under the same name.
  const { createRestBackEndMessenger: create } = await import('./backEnd')
  const { id: own, shopId } = await back.signIn('owner')
  const [order] = await loadRecords<{ id: string; userId: string }>('/mall/orderinfo/page', { shopId })
  // The group chat of an order has the order's id, which is why `group` below is `order!.id`.
  const { createIMGroup } = await import('@/areas/orders/api/orderChat')
  await createIMGroup({ orderId: order!.id, userId: order!.userId })
  const messenger = create()
  // These two requests come before `messenger.login`. They rely on the sign-in at the back end
  // above.
  const [applicant] = await messenger.getFriendApplicationList()
  const [colleague] = await messenger.getFriendList()
  const chats = await (await fetch(`${location.origin}/sandbox/customer/chats`)).text()
  // Finds the customer's id in the links of the sandbox page. If the user's id is 7, the link
  // `chats/15/C2C7"` gives 15. Without such a chat, `exec` returns null and the setup fails here.
  const [, customer] = new RegExp(`chats/(\\d+)/C2C${own}"`).exec(chats)!
  const address = `${location.origin}/sandbox/customer/chats/${customer}/C2C${own}`
  // With `redirect: 'manual'`, the request ends with the reply to the post and doesn't load a page
  // that it may redirect to.
  const customerWrites = (text: string) =>
    fetch(address, { method: 'POST', body: new URLSearchParams({ text }), redirect: 'manual' })
  return {
    create,
    messenger,
    own,
    customer: customer!,
    customerWrites,
    group: order!.id,
    colleague: colleague!.userID,
    applicant: applicant!.userID,
  }
}

async function inCloud(): Promise<Place> {
  const { createCloudMessenger: create } = await import('./cloud/createCloudMessenger')
  // Has to follow the import above, which loads the mocked SDK and thereby fills `cloud.service`.
  const { ids, customerWrites } = cloud.service
  return { create, messenger: create(), customerWrites, ...ids }
}

/** Signs in and records all events of the chat service. */
async function signIn({ messenger, own }: Pick<Place, 'messenger' | 'own'>, userSig = `ticket-${own}`) {
  // The listeners keep changing this object after `signIn` has returned, so tests can wait for
  // later events. The conversation list is replaced by each event, while messages, `ready` calls
  // and endings add up.
  const heard = { list: [] as Conversation[], messages: [] as ChatMessage[], gaps: 0, ends: [] as boolean[] }
  await messenger.login(
    { userID: own, userSig },
    {
      conversations: (list) => (heard.list = list),
      messages: (received) => heard.messages.push(...received),
      ready: () => heard.gaps++,
      ended: ({ hasRunOut }) => heard.ends.push(hasRunOut),
    },
  )
  return heard
}

const text = (said: string) => ({ type: 'text', payload: { text: said } }) as const

describe.each([
  ["the app's own back end", atBackEnd],
  ['the cloud service', inCloud],
])('chat client for %s', (_, at) => {
  let place: Place
  let heard: Awaited<ReturnType<typeof signIn>>
  beforeAll(async () => {
    place = await at()
    heard = await signIn(place)
  })
  // Functions rather than values, because `place` and `heard` are set only in `beforeAll`, after
  // this body has run, and because each event brings a new list.
  const chat = () => `C2C${place.customer}`
  const talk = () => heard.list.find(({ conversationID }) => conversationID === chat())

  test("receives and answers a customer's chat message", async () => {
    // The login itself has caused this one `ready` call.
    expect(heard.gaps).toBe(1)
    const { messenger, customerWrites, customer } = place
    await customerWrites('在吗？')
    // The message arrives as an event, which may come later than the reply to the customer's
    // request.
    await vi.waitFor(() => expect(heard.messages.at(-1)).toMatchObject(text('在吗？')))
    expect(heard.messages.at(-1)).toMatchObject({ isMine: false, from: customer, conversationID: chat() })
    expect(talk()).toMatchObject({ type: 'C2C', lastMessage: { text: '在吗？' } })
    expect(talk()!.unreadCount).toBeGreaterThan(0)

    await messenger.setMessageRead(chat())
    await vi.waitFor(() => expect(talk()!.unreadCount).toBe(0))
    const sent = await messenger.sendMessage({ conversationID: chat(), key: 'k1', content: text('在的') })
    expect(sent).toMatchObject({ ...text('在的'), key: 'k1', isMine: true, conversationID: chat() })
    const { messages } = await messenger.getMessageList({ conversationID: chat() })
    // The key has to come back with the loaded message, because the outbox recognizes its
    // delivered messages by it.
    expect(messages.at(-1)).toMatchObject({ ID: sent.ID, key: 'k1' })
    expect((await messenger.getConversationProfile(chat()))!.userProfile!.userID).toBe(customer)
  })

  test('previews an order card as "[订单]" (order) in the list of chats', async () => {
    const payload = { data: 'order', description: '', extension: '{}' }
    await place.messenger.sendMessage({
      conversationID: chat(),
      key: 'k0',
      content: { type: 'custom', payload },
    })
    await vi.waitFor(() => expect(talk()).toMatchObject({ lastMessage: { text: '[订单]' } }))
  })

  test('delivers a chat message only once if it is sent again', async () => {
    const { messenger, customerWrites } = place
    const triedAt = Date.now() / 1000
    const again = { conversationID: chat(), key: 'k2', content: text('五点送到'), triedAt }
    // A first attempt has no `triedAt`. Only the retry below passes it, with a time from before
    // the first attempt.
    const first = await messenger.sendMessage({ ...again, triedAt: undefined })
    // Puts 40 newer messages between the attempts, so that a comparison with just the latest
    // message wouldn't find the first one.
    for (let n = 1; n <= 40; n++) await customerWrites(`第${n}条`)
    // The same id shows that the retry returned the existing message instead of creating a second
    // one.
    expect((await messenger.sendMessage(again)).ID).toBe(first.ID)
  })

  test('loads a long chat page by page without duplicates', async () => {
    const read: ChatMessage[] = []
    let next: string | undefined
    do {
      const page = await place.messenger.getMessageList({ conversationID: chat(), next })
      // Pages come from new to old, but each is sorted from old to new, so a whole page goes in
      // front: [4, 5], then [2, 3] gives [2, 3, 4, 5].
      read.unshift(...page.messages)
      next = page.next
    } while (next)
    // The 41 messages are the one that the previous test sent twice and the customer's 40 after
    // it. Had the retry created a second copy, that copy would come last and the comparison would
    // fail.
    const said = read.slice(-41).map(({ payload }) => 'text' in payload && payload.text)
    expect(said).toEqual(['五点送到', ...Array.from({ length: 40 }, (_, n) => `第${n + 1}条`)])
    expect(new Set(read.map(({ ID }) => ID)).size).toBe(read.length)
  })

  test('mutes, pins and leaves a chat group', async () => {
    const { messenger, group, colleague, own } = place
    const conversationID = `GROUP${group}`
    await messenger.sendMessage({ conversationID, key: 'k3', content: text('大家好') })
    await messenger.setMessageRemindType(group, 'AcceptNotNotify')
    await messenger.pinConversation(conversationID, true)
    expect(await messenger.getConversationProfile(conversationID)).toMatchObject({
      type: 'GROUP',
      messageRemindType: 'AcceptNotNotify',
      isPinned: true,
    })
    // The colleague isn't in the group before this call, so the member list below shows its
    // effect.
    await messenger.addGroupMember(group, [colleague])
    const members = await messenger.getGroupMemberList(group)
    expect(members.map(({ userID }) => userID)).toEqual(expect.arrayContaining([own, colleague]))
    expect(await messenger.getGroupProfile(group)).toMatchObject({ memberCount: members.length })
    await messenger.quitGroup(group)
    // Leaving the group must also remove its chat from the list that the listener receives.
    await vi.waitFor(() => expect(heard.list.map((one) => one.conversationID)).not.toContain(conversationID))
  })

  test('accepts a friend request from another chat user', async () => {
    const { messenger, applicant } = place
    expect((await messenger.getFriendApplicationList()).map(({ userID }) => userID)).toEqual([applicant])
    await messenger.acceptFriendApplication(applicant)
    await messenger.setFriendApplicationRead()
    expect(await messenger.getFriendApplicationList()).toEqual([])
    const friend = (await messenger.getFriendList()).find(({ userID }) => userID === applicant)
    expect(friend!.profile!.nick).toBeTruthy()
    expect(await messenger.getFriendProfile(applicant)).toMatchObject({ userID: applicant })
    expect(await messenger.getUserProfile(applicant)).toMatchObject({ userID: applicant })
    // Unknown ids give `undefined` rather than an error, unlike sending a message to one in the
    // next test.
    expect(await messenger.getUserProfile('nobody')).toBeUndefined()
    expect(await messenger.getConversationProfile('C2Cnobody')).toBeUndefined()
  })

  test('passes on the error messages of the chat service', async () => {
    const { ReplyError } = await import('@/api/reply')
    const { messenger, create, own } = place
    const toNobody = { conversationID: 'C2Cnobody', key: 'k4', content: text('有人吗') }
    // Turns the rejection into a value. If the message were sent, `failed` would be a
    // `ChatMessage` and the next check would fail.
    const failed = await messenger.sendMessage(toNobody).catch((error) => error)
    expect(failed).toBeInstanceOf(ReplyError)
    expect(failed.message).toMatch(/不存在/)
    // Ends the login that the whole suite shares, so this test has to stay the last one in it.
    await messenger.logout()
    await expect(signIn({ messenger: create(), own }, 'expired')).rejects.toBeInstanceOf(ReplyError)
  })
})

test("saves a shop's name and picture in its chat profile even if the chat service rejects the shop's id", async () => {
  const place = await inCloud()
  const heard = await signIn(place)
  const shop = { nick: '城南店', avatar: 'https://files.example.com/1.jpg' }
  const sent = place.messenger.updateMyProfile({ ...shop, location: '1700000000000000001' })
  // The call as a whole must still report the rejected id, although the name and picture have been
  // saved.
  await expect(sent).rejects.toThrow()
  expect(cloud.service.profile()).toMatchObject(shop)

  const message = await cloud.service.customerWrites('发错了')
  cloud.service.revokeMessage(message)
  // The login caused the first `ready` call and the recall the second, which tells open pages to
  // load the chat again.
  expect(heard.gaps).toBe(2)
  const { messages } = await place.messenger.getMessageList({ conversationID: message.conversationID })
  // A recalled message stays in its place in the chat but turns into a notice.
  expect(messages.at(-1)).toMatchObject({ type: 'tip', payload: { text: '消息已撤回' } })
})

test("recalls a cancelled message, because the cloud service can't cancel uploads", async () => {
  const { messenger, ...place } = await inCloud()
  await signIn({ messenger, ...place })
  const conversationID = `C2C${place.customer}`
  const content = text('发错了')
  // The signal is already aborted before sending starts. The call still resolves, and the message
  // then appears as recalled under its own key.
  await messenger.sendMessage({ conversationID, key: 'k5', content, signal: AbortSignal.abort() })
  const { messages } = await messenger.getMessageList({ conversationID })
  expect(messages.at(-1)).toMatchObject({ key: 'k5', type: 'tip' })
})
