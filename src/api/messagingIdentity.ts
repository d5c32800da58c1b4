import { is } from '@/common/codes'
import { config } from '@/config'
import type { HttpResponse } from '@/platform/http'
import { messagingIdentity as known, saveMessagingIdentity } from '@/store/records'
import type { MessagingIdentity } from '@/store/records'
import { currentLoginNumber, getUser } from '@/store/service'
import { restRequest } from './clients/rest'
import { isSuccess, ReplyError, unwrap } from './reply'
import { runWithoutErrorMessages } from './requestContext'

/**
 * Milliseconds for which a new login ticket of the messaging service is valid. If a request is refused in this time, the ticket
 * can't be the reason.
 */
const TICKET_LIFETIME = 3_600_000

/**
 * Time at which the last login ticket of the messaging service was loaded, in epoch milliseconds. 0 after a restart of the app,
 * because the age of a stored ticket is unknown.
 */
let lastTicketTime = 0

/** Loads a new login ticket for the messaging service, and stores it. */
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

/**
 * Returns a newer login ticket after a request was refused. Returns undefined if the old ticket is still valid, because then the
 * request was refused for another reason.
 */
async function renewRefusedIdentity({ userSig }: MessagingIdentity): Promise<MessagingIdentity | undefined> {
  const now = known()
  // Another request may have renewed the ticket meanwhile.
  if (now && now.userSig !== userSig) return now
  return Date.now() - lastTicketTime < TICKET_LIFETIME
    ? undefined
    : runWithoutErrorMessages(renewMessagingIdentity).catch(() => undefined)
}

/**
 * Sends a request to the delivery service, which identifies users by their login ticket of the messaging service. If the back end
 * refuses an old ticket, sends the request again with a new one.
 */
export async function sendWithMessagingIdentity(
  send: (identity: MessagingIdentity) => Promise<HttpResponse>,
): Promise<HttpResponse> {
  const login = currentLoginNumber()
  const kept = known()
  const identity = kept?.userID === getUser()?.id ? kept! : await renewMessagingIdentity()
  const answer = await send(identity)
  const next = isRefusedAnswer(answer) && (await renewRefusedIdentity(identity))
  // If another user has signed in meanwhile, the request must not be sent in the name of that user.
  return next && login === currentLoginNumber() ? send(next) : answer
}
