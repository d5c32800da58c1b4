import { forgetMessagingIdentity } from '@/store/records'

/** As long as nobody has opened the messages there is nothing to leave. */
let leave = async () => {}

export const whenLeft = (run: typeof leave) => void (leave = run)

/** Signs the app out of the messaging service. Without a connection that takes a while, and nobody waits for it. */
export function logout(): void {
  forgetMessagingIdentity()
  void leave()
}
