import type { Messenger } from './messenger'

/** The messaging service of this deployment. */
export async function createMessenger(): Promise<Messenger> {
  const { createBackEndMessenger } = await import('./backEnd')
  return createBackEndMessenger()
}
