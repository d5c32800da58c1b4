import { is } from '@/common/codes'
import { config } from '@/config'
import type { HttpResponse } from '@/platform/http'
import { messagingIdentity as known, saveMessagingIdentity } from '@/store/records'
import type { MessagingIdentity } from '@/store/records'
import { currentLoginNumber, getUser } from '@/store/service'
import { restRequest } from './clients/rest'
import { isSuccess, ReplyError, unwrap } from './reply'
import { runWithoutErrorMessages } from './requestContext'

/** Milliseconds for which nobody doubts a ticket: what is refused then is refused for another reason. */
const TICKET_LIFETIME = 3_600_000

/** When the last ticket came. One that an earlier run of the app has kept may be of any age. */
let lastTicketTime = 0

/** The identity with a new ticket: one that the phone has kept may have run out. */
export async function renewMessagingIdentity(): Promise<MessagingIdentity> {
  const userID = getUser()?.id ?? ''
  const userSig = await unwrap(restRequest<string | null>({ url: config.endpoints.messagingTicket }))
  if (!userSig) throw new ReplyError('')
  saveMessagingIdentity({ userID, userSig })
  lastTicketTime = Date.now()
  return { userID, userSig }
}

const isRefusedAnswer = ({ statusCode, data }: HttpResponse) =>
  statusCode === 200 ? !isSuccess({ code: 0, ...Object(data) }) : is(statusCode, 401, 403)

/** What is worth another try after a refusal of this one; nothing where only another reason is left for it. */
async function renewRefusedIdentity({ userSig }: MessagingIdentity): Promise<MessagingIdentity | undefined> {
  const now = known()
  // Another request may have had it renewed since.
  if (now && now.userSig !== userSig) return now
  return Date.now() - lastTicketTime < TICKET_LIFETIME
    ? undefined
    : runWithoutErrorMessages(renewMessagingIdentity).catch(() => undefined)
}

/**
 * Sends a request in the user's messaging identity, by which deliveries know him. Whoever has not opened the messages yet gets
 * a ticket from the back end. What is refused with an old one is sent once more with a new one: then nothing is done yet.
 */
export async function sendWithMessagingIdentity(
  send: (identity: MessagingIdentity) => Promise<HttpResponse>,
): Promise<HttpResponse> {
  const login = currentLoginNumber()
  const kept = known()
  const identity = kept?.userID === getUser()?.id ? kept! : await renewMessagingIdentity()
  const answer = await send(identity)
  const next = isRefusedAnswer(answer) && (await renewRefusedIdentity(identity))
  // Whoever has signed in meanwhile must not do it in his name.
  return next && login === currentLoginNumber() ? send(next) : answer
}
