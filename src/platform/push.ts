import { isNativeApp } from './system'

export interface Notice {
  /** Whether the user has tapped it; else it has just arrived. */
  opened: boolean
  title: string
  content: string
  /** What the sender has added, as JSON text. */
  extras?: string
}

interface PushEvents {
  notice: Notice
  /** The phone has reached the service, which knows it by this id. */
  connected: { id: string }
  /** 0 says that notices for this user arrive here, or no longer. */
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
  /** Names the user whose notices come to this phone. */
  setAlias(userId: string): Promise<void>
  /** His notices no longer come here. */
  removeAlias(): Promise<void>
  isStopped(): Promise<boolean>
  resume(): Promise<void>
}

/** Starts the push service; there is none in a browser, and in a phone app that was built without an account of it. */
export async function startPushService(listeners: {
  [Name in keyof PushEvents]: (event: PushEvents[Name]) => void
}): Promise<PushService | undefined> {
  if (!isNativeApp) return undefined
  const { Capacitor, registerPlugin } = await import('@capacitor/core')
  if (!Capacitor.isPluginAvailable('PushService')) return undefined
  const plugin = registerPlugin<PushPlugin>('PushService')
  // A tapped notice that has started the app waits for its listener.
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
