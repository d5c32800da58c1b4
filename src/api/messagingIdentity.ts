import { config } from '@/config'
import { messagingIdentity as known, saveMessagingIdentity } from '@/store/records'
import { getUser } from '@/store/service'
import { restRequest } from './roads/rest'
import { Refused, taken } from './reply'

/** The identity that deliveries are signed with. Whoever has not opened the messages yet gets a ticket from the back end. */
export async function messagingIdentity() {
  const identity = known()
  return identity?.userID === getUser()?.id ? identity! : freshIdentity()
}

/** The same with a new ticket: one that the phone has kept may have run out. */
export async function freshIdentity() {
  const userID = getUser()?.id ?? ''
  const userSig = await taken(restRequest<string | null>({ url: config.endpoints.messagingTicket }))
  if (!userSig) throw new Refused('')
  saveMessagingIdentity({ userID, userSig })
  return { userID, userSig }
}
