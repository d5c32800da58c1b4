import { isNativeApp } from './system'

export interface Notice {
  /** Whether the user has tapped the notification. False if the notification has only just arrived. */
  opened: boolean
  title: string
  content: string
  /** Additional data from the sender, as JSON. */
  extras?: string
}

interface PushEvents {
  notice: Notice
  /** Emitted when the phone is connected to the push service. `id` identifies the phone at this service. */
  connected: { id: string }
  /** Result of `setAlias` or `removeAlias`. The code 0 means success. */
  alias: { code: number }
}

interface PushPlugin {
  start(): Promise<void>
  setAlias(options: { alias: string }): Promise<void>
  removeAlias(): Promise<void>
  isStopped(): Promise<{ stopped: boolean }>
  resume(): Promise<void>
  addListener<Name extends keyof PushEvents>(
    name: Name,
    hear: (event: PushEvents[Name]) => void,
  ): Promise<unknown>
}

export interface PushService {
  /** Registers this phone for the notifications of a user. */
  setAlias(userId: string): Promise<void>
  /** Stops the user's notifications on this phone. */
  removeAlias(): Promise<void>
  isStopped(): Promise<boolean>
  resume(): Promise<void>
}

/**
 * Starts the push service. Returns undefined in a browser, and in an installed app that was built without an account for the
 * service.
 */
export async function startPushService(listeners: {
  [Name in keyof PushEvents]: (event: PushEvents[Name]) => void
}): Promise<PushService | undefined> {
  if (!isNativeApp) return undefined
  const { Capacitor, registerPlugin } = await import('@capacitor/core')
  if (!Capacitor.isPluginAvailable('PushService')) return undefined
  const plugin = registerPlugin<PushPlugin>('PushService')
  // If the user has started the app by tapping a notification, the plug-in keeps the notification until this listener is added.
  await plugin.addListener('notice', listeners.notice)
  await plugin.addListener('connected', listeners.connected)
  await plugin.addListener('alias', listeners.alias)
  await plugin.start()
  return {
    setAlias: (alias) => plugin.setAlias({ alias }),
    removeAlias: () => plugin.removeAlias(),
    isStopped: async () => (await plugin.isStopped()).stopped,
    resume: () => plugin.resume(),
  }
}
