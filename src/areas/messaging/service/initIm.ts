import { shallowReactive } from 'vue'
import { freshIdentity } from '@/api/messagingIdentity'
import { Refused } from '@/api/reply'
import { isQuiet, quietly } from '@/api/requestContext'
import { toast } from '@/platform/dialogs'
import { channel } from '@/platform/events'
import { told } from '@/platform/failure'
import { forgetMessagingIdentity } from '@/store/records'
import { currentLogin } from '@/store/service'
import { whenLeft } from '../api/session'
import type { ChatMessage, Conversation } from '../records/chat'
import { createMessenger } from './createMessenger'
import { inTime } from './inTime'
import type { Messenger } from './messenger'
import { syncUserInfo } from './syncUserInfo'

/** What the service tells by itself. */
export const talks = shallowReactive({
  /** Unknown until the user has signed in. */
  conversations: undefined as readonly Conversation[] | undefined,
})
/** A chat as it stands in the list. */
export const talkOf = (id: string) => talks.conversations?.find(({ conversationID }) => conversationID === id)
/** New messages of any chat, the user's own ones among them. */
export const arrived = channel<readonly ChatMessage[]>()
/** Emitted when what a page shows may lack something, or hold what has been taken back. */
export const resumed = channel()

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
  const login = currentLogin()
  if (session?.login !== login) {
    talks.conversations = undefined
    session = { login }
  }
  return (session.service ??= loginTIM(session))
}

/** The answer to what a page shows, for `useRecord`. */
export const asked = async <Data>(load: (service: Messenger) => Promise<Data>) => ({
  data: await load(await init()),
})

async function loginTIM(session: Session): Promise<Messenger> {
  const { login } = session
  const isAside = isQuiet()
  let service: Messenger | undefined
  try {
    service = await createMessenger()
    const { logout } = service
    whenLeft(logout)
    const identity = await freshIdentity()
    /** Somebody else may have signed in to the app since. */
    const mine =
      <Args extends unknown[]>(hear: (...args: Args) => void) =>
      (...args: Args) =>
        void (login === currentLogin() ? hear(...args) : logout())
    const signedIn = service.login(identity, {
      conversations: mine((list) => (talks.conversations = list)),
      messages: mine(arrived.emit),
      ready: mine(() => resumed.emit()),
      ended: mine((hasRunOut: boolean) => {
        session.service = undefined
        // Whoever has signed in elsewhere is not to be thrown out there: here the next tap brings him back.
        if (hasRunOut) void comeBack(login)
        else toast('消息已在其他设备登录，再次打开即可恢复')
      }),
    })
    await inTime(signedIn)
    void syncUserInfo(service)
    return service
  } catch (error) {
    void service?.logout()
    session.service = undefined
    const isOver = login !== currentLogin()
    if (!isOver) forgetMessagingIdentity()
    // That there is no connection is said in plain words by whatever has asked.
    if (!(error instanceof Refused)) throw error
    if (!isAside && !isOver) toast('消息服务登录失败，请联系管理员查看原因')
    throw told(error)
  }
}

/** Milliseconds between two tries. */
const PAUSE = 15_000

/** Nobody may touch the phone for hours, and still hears who writes: the service may be away for a while. */
async function comeBack(login: number): Promise<void> {
  while (login === currentLogin())
    try {
      return void (await quietly(init))
    } catch {
      await new Promise((resolve) => setTimeout(resolve, PAUSE))
    }
}
