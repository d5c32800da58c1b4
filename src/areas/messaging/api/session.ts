import { forgetMessagingIdentity } from '@/store/records'

/** As long as nobody has opened the messages there is nothing to leave. */
let leave = async () => {}

export const whenLeft = (run: typeof leave) => void (leave = run)

/** Signs the app out of the messaging service. */
export async function logout(): Promise<void> {
  forgetMessagingIdentity()
  await leave()
}
