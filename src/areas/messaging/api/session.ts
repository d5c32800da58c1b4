import { clearMessagingIdentity } from '@/store/records'

/** As long as nobody has opened the messages there is nothing to leave. */
let leaveMessaging = async () => {}

export const setMessagingLogout = (signOut: () => Promise<void>): void => void (leaveMessaging = signOut)

export const messagingSession = {
  /** Signs the user out of the messaging service only. Doesn't wait for the service, which takes a while without a connection. */
  logout(): void {
    clearMessagingIdentity()
    void leaveMessaging()
  },
}
