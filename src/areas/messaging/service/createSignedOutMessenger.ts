import { config } from '@/config'
import type { Messenger } from './messenger'

/**
 * Creates the chat client without signing in. Uses the cloud chat service if an account is configured, otherwise the app's own
 * back end.
 */
export async function createSignedOutMessenger(): Promise<Messenger> {
  if (config.SDKAPPID) return (await import('./cloud/createCloudMessenger')).createCloudMessenger()
  return (await import('./backEnd')).createRestBackEndMessenger()
}
