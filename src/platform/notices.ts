import type { PermissionState } from '@capacitor/core'
import { log } from './log'

interface NoticesPlugin {
  checkPermissions(): Promise<{ notices: PermissionState }>
  requestPermissions(): Promise<unknown>
}

/** Has Android ask the user whether the app may show notices. It doesn't ask again after a refusal: `wasDenied`. */
export async function requestNotificationPermission(): Promise<{ wasDenied: boolean }> {
  const { registerPlugin } = await import('@capacitor/core')
  const plugin = registerPlugin<NoticesPlugin>('Notices')
  const { notices } = await plugin.checkPermissions()
  if (notices.startsWith('prompt')) await plugin.requestPermissions()
  return { wasDenied: notices === 'denied' }
}

/** Android's screen on which this app's notices are switched on. */
export async function openNotify(): Promise<void> {
  const { AndroidSettings, NativeSettings } = await import('capacitor-native-settings')
  await NativeSettings.openAndroid({ option: AndroidSettings.AppNotification }).catch((error: Error) =>
    log('notices', 'settings not opened', error.message),
  )
}
