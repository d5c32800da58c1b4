import TencentCloudChat from '@tencentcloud/chat'
import type { ChatSDK, Conversation, Message } from '@tencentcloud/chat'
import TIMUploadPlugin from 'tim-upload-plugin'
import { config } from '@/config'
import { clearStoredByPrefix } from '@/platform/storage'
import type { MessagingIdentity } from '@/store/records'
import type { MessengerListeners } from '../messenger'
import { toConversation } from './conversations'
import { toChatMessage } from './messages'
import { awaitSdkReply, failPendingSdkReplies } from './sdkReplies'

const { EVENT, TYPES } = TencentCloudChat

/** The running SDK instance. Only one can run at a time, so it must shut down before another user signs in. */
let runningSdk: ChatSDK | undefined
let ending = Promise.resolve()

/** Signs out and shuts the SDK down. Without a connection, this takes a while. */
export function signOut(chat: ChatSDK): Promise<void> {
  if (chat !== runningSdk) return ending
  runningSdk = undefined
  failPendingSdkReplies()
  ending = chat
    .destroy()
    // The SDK throws if the user is already signed out. This error can be ignored.
    .catch(() => undefined)
    // Deletes the messages and profiles that the SDK has stored on the phone.
    .then(() => clearStoredByPrefix(`TIM_${config.SDKAPPID}_`))
  return ending
}

/**
 * Waits until the previous user is signed out and starts the SDK. Returns undefined if the chat isn't needed any more by then.
 */
export async function startChatSdk(isStillWanted: () => boolean): Promise<ChatSDK | undefined> {
  let end: Promise<void>
  do {
    end = runningSdk ? signOut(runningSdk) : ending
    await end
  } while (runningSdk || end !== ending)
  if (!isStillWanted()) return undefined
  runningSdk = TencentCloudChat.create({ SDKAppID: config.SDKAPPID })
  // Stops the SDK from writing ids and message texts to the log.
  runningSdk.setLogLevel(4)
  runningSdk.registerPlugin({ 'tim-upload-plugin': TIMUploadPlugin })
  return runningSdk
}

interface SdkEvent<Data> {
  data: Data
  /** Whether the list in this event is complete. The SDK delivers long lists in parts. */
  isSyncCompleted?: boolean
}

/** Signs the user in. Resolves when the service accepts requests. */
export async function signIn(
  chat: ChatSDK,
  identity: MessagingIdentity,
  listeners: MessengerListeners,
): Promise<void> {
  const on = <Data>(event: string, hear: (told: SdkEvent<Data>) => void) =>
    chat.on(event, (told: SdkEvent<Data>) => void (chat === runningSdk && hear(told)))
  const isListed = new Promise<void>((resolve) =>
    on<Conversation[]>(EVENT.CONVERSATION_LIST_UPDATED, ({ data, isSyncCompleted }) => {
      // The list of conversations arrives in parts, so an empty first part is ignored.
      if (!data.length && !isSyncCompleted) return
      listeners.conversations(data.map(toConversation))
      resolve()
    }),
  )
  on<Message[]>(EVENT.MESSAGE_RECEIVED, ({ data }) => listeners.messages(data.map(toChatMessage)))
  on<{ type: string }>(EVENT.KICKED_OUT, ({ data }) =>
    listeners.ended({ hasRunOut: data.type === String(TYPES.KICKED_OUT_USERSIG_EXPIRED) }),
  )
  const isReady = new Promise<void>((resolve) => on(EVENT.SDK_READY, () => resolve()))

  await awaitSdkReply(chat.login(identity))
  await Promise.all([isReady, isListed])
  listeners.ready()
  // When a sender recalls a message, the open pages must reload, because they still show the message.
  on(EVENT.MESSAGE_REVOKED, () => listeners.ready())
  on<{ state: string }>(EVENT.NET_STATE_CHANGE, ({ data }) => {
    if (data.state === String(TYPES.NET_STATE_CONNECTED)) listeners.ready()
  })
}
