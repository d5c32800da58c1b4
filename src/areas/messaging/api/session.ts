import { forgetMessagingIdentity } from '@/store/records'

/** As long as nobody has opened the messages there is nothing to leave. */
let leave = async () => {}

export const whenLeft = (signOut: () => Promise<void>) => void (leave = signOut)

/** Signs the app out of the messaging service. Without a connection that takes a while, and nobody waits for it. */
export function logout(): void {
  forgetMessagingIdentity()
  void leave()
}
