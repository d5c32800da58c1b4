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

/** The SDK serves one user of an application at a time, and hands out the same instance until that has ended. */
let runningSdk: ChatSDK | undefined
let ending = Promise.resolve()

/** Without a connection it takes a while. */
export function signOut(chat: ChatSDK): Promise<void> {
  if (chat !== runningSdk) return ending
  runningSdk = undefined
  failPendingSdkReplies()
  ending = chat
    .destroy()
    // It was not signed in any more.
    .catch(() => undefined)
    // The last messages and who has written them.
    .then(() => clearStoredByPrefix(`TIM_${config.SDKAPPID}_`))
  return ending
}

/** Begins anew once nobody is signed in any more, unless it isn't wanted by then. */
export async function startChatSdk(isStillWanted: () => boolean): Promise<ChatSDK | undefined> {
  let end: Promise<void>
  do {
    end = runningSdk ? signOut(runningSdk) : ending
    await end
  } while (runningSdk || end !== ending)
  if (!isStillWanted()) return undefined
  runningSdk = TencentCloudChat.create({ SDKAppID: config.SDKAPPID })
  // It would write ids and texts into the phone's log.
  runningSdk.setLogLevel(4)
  runningSdk.registerPlugin({ 'tim-upload-plugin': TIMUploadPlugin })
  return runningSdk
}

/** What the SDK's events bring. */
interface SdkEvent<Data> {
  data: Data
  /** Of a list: whether it is whole. */
  isSyncCompleted?: boolean
}

/** Ends when the service can be asked. */
export async function signIn(
  chat: ChatSDK,
  identity: MessagingIdentity,
  listeners: MessengerListeners,
): Promise<void> {
  const on = <Data>(event: string, hear: (told: SdkEvent<Data>) => void) =>
    chat.on(event, (told: SdkEvent<Data>) => void (chat === runningSdk && hear(told)))
  const isListed = new Promise<void>((resolve) =>
    on<Conversation[]>(EVENT.CONVERSATION_LIST_UPDATED, ({ data, isSyncCompleted }) => {
      // It comes piece by piece, and none yet doesn't mean that there are none.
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
  // What was taken back is still shown.
  on(EVENT.MESSAGE_REVOKED, () => listeners.ready())
  on<{ state: string }>(EVENT.NET_STATE_CHANGE, ({ data }) => {
    if (data.state === String(TYPES.NET_STATE_CONNECTED)) listeners.ready()
  })
}
