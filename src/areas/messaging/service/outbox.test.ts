/*
 * Tests the outbox against mocks of the phone's storage and of the chat service. `start` loads new
 * copies of the app's modules, while `phone` and `service` live outside them, so a new copy finds
 * what an earlier one stored. Tests put functions into `service.next` to delay or fail replies,
 * then compare the attempts in `service.got` with the messages that `unsentMessagesIn` still
 * returns.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { ChatMessage, MessageContent } from '../records/chat'
import type { Messenger, OutgoingContent } from './messenger'

const phone = vi.hoisted(() => ({
  stored: new Map<string, unknown>(),
  files: new Map<string, readonly File[]>(),
}))
vi.mock('@/platform/storage', () => ({
  storedRecord: (key: string) => phone.stored.get(key),
  storedText: (key: string) => phone.stored.get(key),
  // Stores a copy, as real storage would, so that later changes to a message in memory don't reach
  // the stored one.
  storeValue: (key: string, value: unknown) => phone.stored.set(key, structuredClone(value)),
  clearStored: (key: string) => phone.stored.delete(key),
}))
vi.mock('@/platform/storedFiles', () => ({
  storeFiles: async (path: string, files: readonly File[]) => phone.files.set(path, files),
  storedFiles: async (path: string) => phone.files.get(path) ?? [],
  clearStoredFiles: async () => undefined,
  clearStoredFilesExcept: async () => undefined,
}))
const size = { width: 30, height: 40 }
vi.mock('@/platform/loadPictureSize', () => ({ loadPictureSize: async () => size }))
vi.mock('@/api/messagingIdentity', () => ({ renewMessagingIdentity: async () => ({}) }))
vi.mock('./syncUserInfo', () => ({ syncUserInfo: async () => undefined }))

type Sent = Parameters<Messenger['sendMessage']>[0]

/** Mock of the chat service. `got` holds the messages that the mock has received. */
const service = {
  got: [] as Sent[],
  /** Functions that run before the next responses, e.g. to delay or fail them. */
  next: [] as (() => Promise<unknown>)[],
}
vi.mock('./createSignedOutMessenger', () => ({
  createSignedOutMessenger: async (): Promise<Partial<Messenger>> => ({
    login: async () => undefined,
    logout: async () => undefined,
    async sendMessage(sent) {
      // Recorded before the reply, so that attempts that fail or never get an answer count, too.
      service.got.push(sent)
      // Each attempt uses up one function. When none is left, the message is accepted at once.
      await service.next.shift()?.()
      return stored(sent)
    },
  }),
}))

/**
 * Builds the service's copy of a message. It keeps the key, by which the outbox recognizes and
 * removes the delivered message.
 */
const stored = ({ key, conversationID, content }: Sent): ChatMessage => ({
  ...(content as MessageContent),
  ID: `stored ${key}`,
  key,
  conversationID,
  from: 'me',
  time: 1,
  isMine: true,
})

/**
 * Throws a connection error. Imports `Failure` on each call, because each simulated restart of the app loads its own copy of this
 * class.
 */
async function lost() {
  const { Failure } = await import('@/platform/failure')
  throw new Failure('request:fail')
}
const say = (text: string): OutgoingContent => ({ type: 'text', payload: { text } })
const said = ({ content }: Sent) =>
  'payload' in content && 'text' in content.payload ? content.payload.text : ''

/** Simulates a restart of the app. Stored data is kept. */
async function start() {
  vi.resetModules()
  // Imported after the reset, so that the store and the outbox below belong to the same new copy
  // of the app.
  const { storeNewLogin } = await import('@/store/service')
  return {
    ...(await import('./outbox')),
    ...(await import('./initIm')),
    // The outbox is stored under the user's id, so different ids here get separate outboxes.
    signIn: (user_id: string) =>
      storeNewLogin({
        user_id,
        username: user_id,
        access_token: user_id,
        refresh_token: '',
        expires_in: 1,
        tenant_id: '1',
      }),
  }
}

beforeEach(() => {
  phone.stored.clear()
  Object.assign(service, { got: [], next: [] })
})

test('sends chat messages in order and continues after a failed one', async () => {
  const app = await start()
  app.signIn('owner')
  // The reply to "a" takes 20 ms, "b" fails, and "c" is accepted because no function is left.
  service.next = [() => new Promise((done) => setTimeout(done, 20)), lost]
  await Promise.all(['a', 'b', 'c'].map((text) => app.sendMessage('C2C1', say(text))))
  expect(service.got.map(said)).toEqual(['a', 'b', 'c'])
  // `/./` matches any text that isn't empty. An empty `failure` would mean that the message is
  // still being sent.
  expect(app.unsentMessagesIn('C2C1')).toMatchObject([{ payload: { text: 'b' }, unsent: { failure: /./ } }])
})

test('sends a failed chat message again with the same key', async () => {
  const app = await start()
  app.signIn('owner')
  service.next = [lost, lost]
  await app.sendMessage('C2C1', say('a'))
  await app.sendMessage('C2C1', say('b'))
  const [a, b] = app.unsentMessagesIn('C2C1')
  // Simulates a double tap on the retry button, which must send the message only once.
  await Promise.all([app.resendMessage(a!.ID), app.resendMessage(a!.ID)])
  // `resendMessage` clears `failure` before it first waits, so the second tap finds nothing to
  // retry. That leaves two failed attempts and one retry, which has the key of the first attempt.
  expect(service.got.map(({ key }) => key)).toEqual([a!.ID, b!.ID, a!.ID])
  // Simulates a message from another person that happens to have the key of the user's unsent message. The unsent message must
  // stay.
  app.messagesReceived.emit([{ ...stored(service.got[1]!), isMine: false }])
  expect(app.unsentMessagesIn('C2C1')).toHaveLength(1)
  // The service reports the user's own message under the key of "b". It has therefore arrived
  // although its attempt failed, and must not be offered for sending again.
  app.messagesReceived.emit([stored(service.got[1]!)])
  expect(app.unsentMessagesIn('C2C1')).toEqual([])
})

test('restores unsent chat messages and their files after a restart of the app', async () => {
  const ended = await start()
  ended.signIn('owner')
  // A reply that never comes leaves both messages unsent when the app restarts.
  const never = () => new Promise(() => undefined)
  service.next = [never, never]
  const file = new File(['picture'], 'apple.jpg')
  void ended.sendMessage('C2C1', { type: 'image', file })
  void ended.sendMessage('C2C1', say('a'))

  // Nobody signs in again here, because the login is kept in the phone's storage like the
  // messages.
  const app = await start()
  await app.restoreFailedMessages()
  // A new message must not replace the restored messages.
  service.next = [lost]
  await app.sendMessage('C2C1', say('b'))
  // The first two are the restored messages, which are marked as failed on loading. The third is
  // "b", which has just failed.
  expect(app.unsentMessagesIn('C2C1').map(({ unsent }) => Boolean(unsent?.failure))).toEqual([
    true,
    true,
    true,
  ])
  const [picture, text] = app.unsentMessagesIn('C2C1')
  await app.resendMessage(picture!.ID)
  // The stored message doesn't contain the file, so it has to come from the file storage. The size
  // is added again before sending.
  expect(service.got.at(-1)).toMatchObject({ key: picture!.ID, content: { file, ...size } })
  // `discardDelivered` looks only at `isMine` and the key, so the other fields may come from any
  // attempt.
  app.discardDelivered([stored({ ...service.got[1]!, key: text!.ID })])
  expect(app.unsentMessagesIn('C2C1')).toMatchObject([{ payload: { text: 'b' } }])
})

test("doesn't show or send a user's unsent chat messages after another user has signed in", async () => {
  const app = await start()
  app.signIn('owner')
  // Will hold the function that releases the reply to "a".
  let answer = () => {}
  service.next = [() => new Promise<void>((done) => (answer = done))]
  void app.sendMessage('C2C1', say('a'))
  void app.sendMessage('C2C1', say('b'))
  // Only "a" has reached the service. "b" waits behind it in the queue of the same chat.
  await vi.waitFor(() => expect(service.got).toHaveLength(1))

  app.signIn('clerk')
  // Loads the clerk's own outbox and drops the owner's queues. Otherwise "c" would wait for the
  // reply to "a".
  await app.restoreFailedMessages()
  expect(app.unsentMessagesIn('C2C1')).toEqual([])
  await app.sendMessage('C2C1', say('c'))
  // Lets the owner's old queue continue with "b", which must notice the changed login and stop.
  answer()
  // Gives "b" time to reach the service, so that the check below would catch it.
  await new Promise((done) => setTimeout(done, 10))
  expect(service.got.map(said)).toEqual(['a', 'c'])
})
