import { shallowReactive } from 'vue'
import { isQuiet } from '@/api/ask'
import { freshIdentity } from '@/api/messagingIdentity'
import { told } from '@/api/reply'
import { toast } from '@/platform/dialogs'
import { channel } from '@/platform/events'
import { Failure } from '@/platform/failure'
import { forgetMessagingIdentity } from '@/store/records'
import { currentLogin } from '@/store/service'
import { whenLeft } from '../api/session'
import type { ChatMessage, Conversation } from '../records/chat'
import { createMessenger } from './createMessenger'
import type { Messenger } from './messenger'
import { syncUserInfo } from './syncUserInfo'

/** What the service tells by itself. */
export const talks = shallowReactive({
  /** Unknown until the user has signed in. */
  conversations: undefined as readonly Conversation[] | undefined,
})
/** New messages of any chat, the user's own ones among them. */
export const arrived = channel<readonly ChatMessage[]>()
/** Emitted when the service can be asked again after a gap: what a page shows may lack something. */
export const resumed = channel()

interface Session {
  login: number
  service: Promise<Messenger>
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
    session = { login, service: loginTIM(login) }
  }
  return session.service
}

/** The answer to what a page shows, for `useRecord`. */
export const asked = async <Data>(ask: (service: Messenger) => Promise<Data>) => ({
  data: await ask(await init()),
})

async function loginTIM(login: number): Promise<Messenger> {
  const isAside = isQuiet()
  try {
    const service = await createMessenger()
    const identity = await freshIdentity()
    /** Somebody else may have signed in to the app since. */
    const mine =
      <Args extends unknown[]>(hear: (...args: Args) => void) =>
      (...args: Args) =>
        void (login === currentLogin() ? hear(...args) : service.logout())
    await service.login(identity, {
      conversations: mine((list) => (talks.conversations = list)),
      messages: mine(arrived.emit),
      ready: mine(() => resumed.emit()),
    })
    whenLeft(service.logout)
    void syncUserInfo(service)
    return service
  } catch (error) {
    if (session?.login === login) session = undefined
    forgetMessagingIdentity()
    if (!(error instanceof Failure)) throw error
    if (!isAside) toast('im登录失败,请联系管理员查看原因')
    throw told(error)
  }
}
