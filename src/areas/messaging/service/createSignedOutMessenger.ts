import { config } from '@/config'
import type { Messenger } from './messenger'

/** The messaging service of this deployment. */
export async function createSignedOutMessenger(): Promise<Messenger> {
  if (config.SDKAPPID) return (await import('./cloud/createCloudMessenger')).createCloudMessenger()
  return (await import('./backEnd')).createRestBackEndMessenger()
}
