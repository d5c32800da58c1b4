import { clearMessagingIdentity } from '@/store/records'

/** Function that signs out of the chat service. Does nothing until the chat is opened for the first time. */
let leaveMessaging = async () => {}

export const setMessagingLogout = (signOut: () => Promise<void>): void => void (leaveMessaging = signOut)

export const messagingSession = {
  /** Signs the user out of the chat service, but not out of the app. Doesn't wait for the response, which can take long. */
  logout(): void {
    clearMessagingIdentity()
    void leaveMessaging()
  },
}
