import { messagingIdentity as known, saveMessagingIdentity } from '@/store/records'
import { getUser } from '@/store/service'
import { request } from './layers'
import { Refused } from './reply'

/** The identity that deliveries are signed with. Whoever has not opened the messages yet gets a ticket from the back end. */
export async function messagingIdentity() {
  const identity = known()
  const userID = getUser()?.id ?? ''
  if (identity?.userID === userID) return identity
  const { data: userSig, msg } = await request<string | null>({ url: '/message/tim/userSig' })
  if (!userSig) throw new Refused(msg)
  saveMessagingIdentity({ userID, userSig })
  return { userID, userSig }
}
