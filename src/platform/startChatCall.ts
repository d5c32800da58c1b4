/*
 * Starts a voice or video call through a native plug-in that is looked up for each call. Without
 * the plug-in the user sees a toast and the promise still resolves; a failed call is logged and
 * rejects with a `Failure`.
 */
import { toast } from './dialogs'
import { Failure } from './failure'
import { awaitSystemScreen } from './foreground'
import { log } from './log'
import { isNativeApp } from './system'

interface CallingPlugin {
  call(options: { userID: string; type: 1 | 2 }): Promise<void>
}

async function callingPlugin(): Promise<CallingPlugin | undefined> {
  if (!isNativeApp) return undefined
  const { Capacitor, registerPlugin } = await import('@capacitor/core')
  // `registerPlugin` returns a proxy even without a native implementation, so availability is
  // checked first.
  return Capacitor.isPluginAvailable('PeerCalling') ? registerPlugin<CallingPlugin>('PeerCalling') : undefined
}

/** Calls another user of the messaging service. Only works in the installed app, with the plug-in of that service. */
export async function startChatCall(userID: string, kind: 'voice' | 'video'): Promise<void> {
  const plugin = await callingPlugin()
  if (!plugin) return toast('请使用真机运行并且自定义基座调试，可能影响音视频功能～ ', { time: 3000 })
  try {
    await awaitSystemScreen(plugin.call({ userID, type: kind === 'voice' ? 1 : 2 }))
  } catch (error) {
    log('calls', (error as Error).message)
    throw new Failure('call:fail', { cause: error })
  }
}
