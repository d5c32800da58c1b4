import { shallowReactive } from 'vue'
import { renewMessagingIdentity } from '@/api/messagingIdentity'
import { ReplyError } from '@/api/reply'
import { isErrorMessageSuppressed, runWithoutErrorMessages } from '@/api/requestContext'
import { toast } from '@/platform/dialogs'
import { createEventChannel } from '@/platform/events'
import { markAsShown } from '@/platform/failure'
import { clearMessagingIdentity } from '@/store/records'
import { currentLoginNumber } from '@/store/service'
import { setMessagingLogout } from '../api/session'
import type { ChatMessage, Conversation } from '../records/chat'
import { createSignedOutMessenger } from './createSignedOutMessenger'
import type { Messenger } from './messenger'
import { syncUserInfo } from './syncUserInfo'
import { withTimeout } from './withTimeout'

/** Chat data that the chat service keeps up to date. */
export const messagingState = shallowReactive({
  /** Undefined until the user has signed in to the chat service. */
  conversations: undefined as readonly Conversation[] | undefined,
})
export const findConversation = (id: string): Conversation | undefined =>
  messagingState.conversations?.find(({ conversationID }) => conversationID === id)
/** Fires for new messages in any chat, including the user's own. */
export const messagesReceived = createEventChannel<readonly ChatMessage[]>()
/** Fires when shown chat data may be stale, e.g. after a lost connection or a recalled message. */
export const messagingResumed = createEventChannel()

interface Session {
  login: number
  service?: Promise<Messenger>
}

let session: Session | undefined

/**
 * Returns the chat service, and signs the user in on the first call. Simultaneous calls share one login. After a failure, the
 * next call tries again.
 */
export function init(): Promise<Messenger> {
  const login = currentLoginNumber()
  if (session?.login !== login) {
    messagingState.conversations = undefined
    session = { login }
  }
  return (session.service ??= loginTIM(session))
}

/** Loads data from the chat service and returns `{ data }`, as `useRecord` expects. */
export const loadFromMessenger = async <Data>(
  load: (service: Messenger) => Promise<Data>,
): Promise<{ data: Awaited<Data> }> => ({
  data: await load(await init()),
})

async function loginTIM(session: Session): Promise<Messenger> {
  const { login } = session
  const isAside = isErrorMessageSuppressed()
  let service: Messenger | undefined
  try {
    service = await createSignedOutMessenger()
    const { logout } = service
    setMessagingLogout(logout)
    const identity = await renewMessagingIdentity()
    /**
     * Wraps a listener for chat events. If another user has signed in to the app, signs the previous user out of the chat service
     * and ignores the event.
     */
    const mine =
      <Args extends unknown[]>(hear: (...args: Args) => void) =>
      (...args: Args) =>
        void (login === currentLoginNumber() ? hear(...args) : logout())
    const signedIn = service.login(identity, {
      conversations: mine((list) => (messagingState.conversations = list)),
      messages: mine(messagesReceived.emit),
      ready: mine(() => messagingResumed.emit()),
      ended: mine(({ hasRunOut }: { hasRunOut: boolean }) => {
        session.service = undefined
        // If the user has signed in on another device, a new login would sign out that device. So the app only signs in again if
        // the login has expired.
        if (hasRunOut) void signInAgain(login)
        else toast('消息已在其他设备登录，再次打开即可恢复')
      }),
    })
    await withTimeout(signedIn)
    void syncUserInfo(service)
    return service
  } catch (error) {
    void service?.logout()
    session.service = undefined
    const isOver = login !== currentLoginNumber()
    if (!isOver) clearMessagingIdentity()
    // Connection errors aren't shown here, because the page that made the request shows them.
    if (!(error instanceof ReplyError)) throw error
    if (!isAside && !isOver) toast('消息服务登录失败，请联系管理员查看原因')
    throw markAsShown(error)
  }
}

/** Milliseconds between two attempts to sign in. */
const RETRY_INTERVAL = 15_000

/** Retries until the user is signed in again, so that new messages arrive even if the phone isn't used for hours. */
async function signInAgain(login: number): Promise<void> {
  while (login === currentLoginNumber())
    try {
      return void (await runWithoutErrorMessages(init))
    } catch {
      await new Promise((resolve) => setTimeout(resolve, RETRY_INTERVAL))
    }
}
