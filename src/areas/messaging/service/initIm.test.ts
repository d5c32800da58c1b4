/*
 * Checks how the app signs in to the chat service, renews the login and resends messages, using a
 * simulated chat service and back end. The tests share one set of loaded modules and one simulated
 * service, so the session that one test leaves behind is the next one's starting point. The last
 * test replaces the signed-in user and finally logs out.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'
import type { createCloudService } from '../../../../tests/messaging/cloudService'

/**
 * Vitest moves `vi.mock` above the imports, so the objects that its factories use are created with
 * `vi.hoisted`. This one stays empty until the mocked SDK is first imported.
 */
const cloud = vi.hoisted(() => ({}) as { service: ReturnType<typeof createCloudService> })
vi.mock('@tencentcloud/chat', async () => {
  const { createCloudService, loadSdkConstants } = await import('../../../../tests/messaging/cloudService')
  cloud.service = createCloudService()
  return { default: { ...(await loadSdkConstants()), create: cloud.service.create } }
})
vi.mock('@/platform/dialogs', async (original) => ({ ...(await original<object>()), toast }))
const toast = vi.hoisted(() => vi.fn())

const back = startBackEnd()
back.settings.SDKAPPID = 1400000001
/**
 * Counts login signature requests since the start of the file. It is never reset, so tests compare
 * it with an earlier count.
 */
const tickets = () => back.seen.filter(({ line }) => line.includes('userSig')).length

let im: typeof import('./initIm')
let outbox: typeof import('./outbox')
// The modules load only after the user has signed in. The cloud module is loaded here as well,
// because some tests read `cloud.service` before they call `init()`.
beforeAll(async () => {
  await back.signIn('owner')
  im = await import('./initIm')
  outbox = await import('./outbox')
  await import('./cloud/createCloudMessenger')
})
afterEach(() => void toast.mockClear())

const text = (said: string) => ({ type: 'text', payload: { text: said } }) as const

// The second call comes before the first login has finished. It gets the same service because
// `init` stores the promise, not the result.
test('signs in to the chat service once for simultaneous requests', async () => {
  const [one, other] = await Promise.all([im.init(), im.init()])
  expect(one).toBe(other)
  expect(cloud.service.running).toBe(1)
  expect(im.messagingState.conversations).toHaveLength(2)
})

// If only the answer is lost, the message is already in the chat, and the retry must find it by
// its key instead of sending it again.
test.each(['message', 'answer'] as const)(
  'shows a chat message only once if sending fails and is retried (lost part: %s)',
  async (lost) => {
    const conversationID = `C2C${cloud.service.ids.customer}`
    const said = `${lost}丢了`
    // Combines the service's messages with the unsent ones, because a duplicate could appear in
    // either place.
    const shown = async () => {
      const { messages } = await (await im.init()).getMessageList({ conversationID })
      return [...messages, ...outbox.unsentMessagesIn(conversationID)].filter(
        ({ payload }) => 'text' in payload && payload.text === said,
      )
    }
    cloud.service.lostPart = lost
    await outbox.sendMessage(conversationID, text(said))
    cloud.service.lostPart = undefined
    const [waiting, ...more] = outbox.unsentMessagesIn(conversationID)
    expect(waiting!.unsent!.failure).toContain('网络')
    expect(more).toEqual([])

    await outbox.resendMessage(waiting!.ID)
    expect(outbox.unsentMessagesIn(conversationID)).toEqual([])
    expect(await shown()).toHaveLength(1)
  },
)

test('marks a chat message as failed if the login expires while sending, and can resend it', async () => {
  const conversationID = `C2C${cloud.service.ids.customer}`
  await im.init()
  cloud.service.lostPart = 'session'
  const sent = outbox.sendMessage(conversationID, text('几点到？'))
  // Gives the message time to get under way before the login expires.
  await new Promise((resolve) => setTimeout(resolve, 10))
  // Reset before the event, because the event immediately starts a new login, which needs a
  // working service.
  cloud.service.lostPart = undefined
  cloud.service.emit('kickedOut', { type: 'userSigExpired' })
  await sent
  const [waiting] = outbox.unsentMessagesIn(conversationID)
  expect(waiting!.unsent!.failure).toContain('网络')
  await outbox.resendMessage(waiting!.ID)
  expect(outbox.unsentMessagesIn(conversationID)).toEqual([])
})

test('renews an expired chat login in the background', async () => {
  const before = await im.init()
  const asked = tickets()
  const resumed = new Promise<void>((resolve) => im.messagingResumed.on(resolve))
  cloud.service.emit('kickedOut', { type: 'userSigExpired' })
  // The list stays visible during the renewal, because `init` clears it only when the app's login
  // number changes.
  expect(im.messagingState.conversations).toHaveLength(2)
  await resumed
  expect(await im.init()).not.toBe(before)
  expect(tickets()).toBe(asked + 1)
  expect(cloud.service.running).toBe(1)
  expect(toast).not.toHaveBeenCalled()
})

test('retries until the expired chat login is renewed', async () => {
  await im.init()
  // Only `setTimeout` is faked, so the pause between two login attempts can be skipped.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  try {
    back.answer = ({ url }) => (url.includes('userSig') ? new Response(null, { status: 502 }) : undefined)
    const asked = tickets()
    cloud.service.emit('kickedOut', { type: 'userSigExpired' })
    await vi.waitFor(() => expect(tickets()).toBe(asked + 1))
    // Restored only after the first attempt has been counted, so that this attempt fails and the
    // second one succeeds.
    back.answer = undefined
    const resumed = new Promise<void>((resolve) => im.messagingResumed.on(resolve))
    await vi.waitFor(async () => {
      // Repeated inside `waitFor`, because `signInAgain` starts its 15-second pause only once the
      // first attempt has failed. A single advance could come too early.
      await vi.advanceTimersByTimeAsync(15_000)
      expect(tickets()).toBe(asked + 2)
    })
    await resumed
  } finally {
    // Later tests wait with `setTimeout` and would hang on fake timers, so this must run even
    // after a failure.
    vi.useRealTimers()
    back.answer = undefined
  }
})

test('tells the user about a chat login on another device, and signs in again on the next request', async () => {
  await im.init()
  const asked = tickets()
  cloud.service.emit('kickedOut', { type: 'multipleAccount' })
  expect(toast).toHaveBeenCalledOnce()
  // Leaves time for an unwanted automatic login to show up in the count.
  await new Promise((resolve) => setTimeout(resolve, 100))
  expect(tickets()).toBe(asked)
  await (await im.init()).getFriendList()
  expect(tickets()).toBe(asked + 1)
})

test('tells the user if the chat service refuses the login, and signs in again on the next request', async () => {
  const { messagingSession } = await import('../api/session')
  messagingSession.logout()
  await back.signIn('clerk')
  // The back end replies normally, but the chat service refuses the signature. That makes the
  // error a `ReplyError`, for which `loginTIM` shows a message, unlike a connection error.
  back.answer = (request) =>
    request.url.includes('userSig') ? Response.json({ code: 0, data: 'expired' }) : undefined
  await expect(im.init()).rejects.toMatchObject({ isShownToUser: true })
  expect(toast).toHaveBeenCalledExactlyOnceWith('消息服务登录失败，请联系管理员查看原因')
  expect(back.storage.get('token')).toBeUndefined()
  back.answer = undefined
  await im.init()
  expect(cloud.service.running).toBe(1)
  messagingSession.logout()
  // The SDK shuts down asynchronously, so the count drops to 0 only after a while.
  await vi.waitFor(() => expect(cloud.service.running).toBe(0))
})
