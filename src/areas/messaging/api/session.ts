import { clearMessagingIdentity } from '@/store/records'

/** As long as nobody has opened the messages there is nothing to leave. */
let leaveMessaging = async () => {}

export const setMessagingLogout = (signOut: () => Promise<void>): undefined => void (leaveMessaging = signOut)

/** Signs the app out of the messaging service. Without a connection that takes a while, and nobody waits for it. */
export function logout(): void {
  clearMessagingIdentity()
  void leaveMessaging()
}
