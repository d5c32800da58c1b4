import { is } from '@/common/codes'
import { config } from '@/config'
import type { Answer } from '@/platform/http'
import { messagingIdentity as known, saveMessagingIdentity } from '@/store/records'
import type { MessagingIdentity } from '@/store/records'
import { currentLogin, getUser } from '@/store/service'
import { restRequest } from './clients/rest'
import { isSuccess, Refused, unwrap } from './reply'
import { quietly } from './requestContext'

/** Milliseconds for which nobody doubts a ticket: what is refused then is refused for another reason. */
const FRESH = 3_600_000

/** When the last ticket came. One that an earlier run of the app has kept may be of any age. */
let since = 0

/** The identity with a new ticket: one that the phone has kept may have run out. */
export async function freshIdentity(): Promise<MessagingIdentity> {
  const userID = getUser()?.id ?? ''
  const userSig = await unwrap(restRequest<string | null>({ url: config.endpoints.messagingTicket }))
  if (!userSig) throw new Refused('')
  saveMessagingIdentity({ userID, userSig })
  since = Date.now()
  return { userID, userSig }
}

const isRefused = ({ statusCode, data }: Answer) =>
  statusCode === 200 ? !isSuccess({ code: 0, ...Object(data) }) : is(statusCode, 401, 403)

/** What is worth another try after a refusal of this one; nothing where only another reason is left for it. */
async function renewed({ userSig }: MessagingIdentity): Promise<MessagingIdentity | undefined> {
  const now = known()
  // Another request may have had it renewed since.
  if (now && now.userSig !== userSig) return now
  return Date.now() - since < FRESH ? undefined : quietly(freshIdentity).catch(() => undefined)
}

/**
 * Sends a request in the user's messaging identity, by which deliveries know him. Whoever has not opened the messages yet gets
 * a ticket from the back end. What is refused with an old one is sent once more with a new one: then nothing is done yet.
 */
export async function withIdentity(send: (identity: MessagingIdentity) => Promise<Answer>): Promise<Answer> {
  const login = currentLogin()
  const kept = known()
  const identity = kept?.userID === getUser()?.id ? kept! : await freshIdentity()
  const answer = await send(identity)
  const next = isRefused(answer) && (await renewed(identity))
  // Whoever has signed in meanwhile must not do it in his name.
  return next && login === currentLogin() ? send(next) : answer
}
