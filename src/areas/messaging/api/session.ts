import { forgetMessagingIdentity } from '@/store/records'

/** Signs the app out of the messaging service. */
export async function logout(): Promise<void> {
  forgetMessagingIdentity()
}
