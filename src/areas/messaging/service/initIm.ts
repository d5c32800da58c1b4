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

/** What the service tells by itself. */
export const messagingState = shallowReactive({
  /** Unknown until the user has signed in. */
  conversations: undefined as readonly Conversation[] | undefined,
})
/** A chat as it stands in the list. */
export const findConversation = (id: string): Conversation | undefined =>
  messagingState.conversations?.find(({ conversationID }) => conversationID === id)
/** New messages of any chat, the user's own ones among them. */
export const messagesReceived = createEventChannel<readonly ChatMessage[]>()
/** Emitted when what a page shows may lack something, or hold what has been taken back. */
export const messagingResumed = createEventChannel()

interface Session {
  login: number
  service?: Promise<Messenger>
}

let session: Session | undefined

/**
 * The messaging service, with the user signed in. Whoever asks meanwhile waits for the same log-in, and after a failure the next
 * one who asks tries again.
 */
export function init(): Promise<Messenger> {
  const login = currentLoginNumber()
  if (session?.login !== login) {
    messagingState.conversations = undefined
    session = { login }
  }
  return (session.service ??= loginTIM(session))
}

/** The answer to what a page shows, for `useRecord`. */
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
    /** Somebody else may have signed in to the app since. */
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
        // Whoever has signed in elsewhere is not to be thrown out there: here the next tap brings him back.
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
    // That there is no connection is said in plain words by whatever has asked.
    if (!(error instanceof ReplyError)) throw error
    if (!isAside && !isOver) toast('消息服务登录失败，请联系管理员查看原因')
    throw markAsShown(error)
  }
}

/** Milliseconds between two tries. */
const RETRY_INTERVAL = 15_000

/** Nobody may touch the phone for hours, and still hears who writes: the service may be away for a while. */
async function signInAgain(login: number): Promise<void> {
  while (login === currentLoginNumber())
    try {
      return void (await runWithoutErrorMessages(init))
    } catch {
      await new Promise((resolve) => setTimeout(resolve, RETRY_INTERVAL))
    }
}
