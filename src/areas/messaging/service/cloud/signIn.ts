import TencentCloudChat from '@tencentcloud/chat'
import type { ChatSDK, Conversation, Message } from '@tencentcloud/chat'
import TIMUploadPlugin from 'tim-upload-plugin'
import { config } from '@/config'
import { removeAll } from '@/platform/storage'
import type { MessagingIdentity } from '@/store/records'
import type { Heard } from '../messenger'
import { answerOf } from './answers'
import { conversationOf } from './conversations'
import { messageOf } from './messages'

const { EVENT, TYPES } = TencentCloudChat

/** The SDK serves one user of an application at a time, and hands out the same instance until that has ended. */
let running: ChatSDK | undefined
let ending = Promise.resolve()

/** Without a connection it takes a while. */
export function signOut(chat: ChatSDK): Promise<void> {
  if (chat !== running) return ending
  running = undefined
  ending = chat
    .destroy()
    // It was not signed in any more.
    .catch(() => undefined)
    // The last messages and who has written them.
    .then(() => removeAll(`TIM_${config.SDKAPPID}_`))
  return ending
}

/** Begins anew once nobody is signed in any more, unless it isn't wanted by then. */
export async function open(isWanted: () => boolean): Promise<ChatSDK | undefined> {
  let end: Promise<void>
  do {
    end = running ? signOut(running) : ending
    await end
  } while (running || end !== ending)
  if (!isWanted()) return undefined
  running = TencentCloudChat.create({ SDKAppID: config.SDKAPPID })
  // It would write ids and texts into the phone's log.
  running.setLogLevel(4)
  running.registerPlugin({ 'tim-upload-plugin': TIMUploadPlugin })
  return running
}

/** Ends when the service can be asked. */
export async function signIn(chat: ChatSDK, identity: MessagingIdentity, heard: Heard): Promise<void> {
  const on = <Data>(event: string, hear: (data: Data) => void) =>
    chat.on(event, ({ data }: { data: Data }) => void (chat === running && hear(data)))
  on<Conversation[]>(EVENT.CONVERSATION_LIST_UPDATED, (list) => heard.conversations(list.map(conversationOf)))
  on<Message[]>(EVENT.MESSAGE_RECEIVED, (messages) => heard.messages(messages.map(messageOf)))
  on<{ type: string }>(EVENT.KICKED_OUT, ({ type }) =>
    heard.ended(type === String(TYPES.KICKED_OUT_USERSIG_EXPIRED)),
  )
  const isReady = new Promise<void>((resolve) => on(EVENT.SDK_READY, () => resolve()))

  await answerOf(chat.login(identity))
  await isReady
  const { conversationList } = await answerOf<{ conversationList: Conversation[] }>(
    chat.getConversationList(),
  )
  heard.conversations(conversationList.map(conversationOf))
  heard.ready()
  on<{ state: string }>(
    EVENT.NET_STATE_CHANGE,
    ({ state }) => void (state === String(TYPES.NET_STATE_CONNECTED) && heard.ready()),
  )
}
